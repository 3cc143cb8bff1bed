#pragma once

#include "engine/TypeName.h"

#include <atomic>
#include <functional>
#include <memory>
#include <mutex>
#include <string_view>
#include <utility>
#include <vector>

namespace engine
{

namespace detail
{

/// Inside a catch block.
void LogFailedListener(std::string_view owner);

struct Handler
{
    virtual ~Handler() = default;

    std::atomic<bool> HolderDestroyed = false;
    // A holder that took another subscription while a raise was under way still stands for this one.
    std::shared_ptr<Handler> Earlier;
};

struct HandlerListBase
{
    virtual ~HandlerListBase() = default;
    virtual void Remove(const Handler& handler) = 0;

    std::atomic<int> RaisesUnderWay = 0;
};

template <class... Args>
struct HandlerOf final : Handler
{
    explicit HandlerOf(std::function<void(Args...)> call) : Call(std::move(call)) {}

    std::function<void(Args...)> Call;
};

template <class... Args>
struct HandlerList final : HandlerListBase
{
    using Handlers = std::vector<std::shared_ptr<HandlerOf<Args...>>>;

    void Add(std::shared_ptr<HandlerOf<Args...>> handler)
    {
        std::lock_guard lock(Mutex);
        auto changed = Current ? std::make_shared<Handlers>(*Current) : std::make_shared<Handlers>();
        changed->push_back(std::move(handler));
        Current = std::move(changed);
    }

    void Remove(const Handler& handler) override
    {
        std::lock_guard lock(Mutex);
        if (!Current) return;

        auto changed = std::make_shared<Handlers>();
        for (const auto& other : *Current)
            if (other.get() != &handler) changed->push_back(other);
        Current = changed->empty() ? nullptr : std::move(changed);
    }

    std::shared_ptr<const Handlers> Snapshot()
    {
        std::lock_guard lock(Mutex);
        return Current;
    }

    std::mutex Mutex;
    std::shared_ptr<const Handlers> Current;
};

} // namespace detail

/// A handler's place in an event; it ends with its holder. Ending and taking another are safe at any time,
/// also from inside the event and from any thread.
class [[nodiscard]] Subscription
{
public:
    Subscription() = default;
    Subscription(std::shared_ptr<detail::HandlerListBase> list, std::shared_ptr<detail::Handler> handler)
        : m_list(std::move(list)), m_handler(std::move(handler))
    {
    }
    Subscription(Subscription&&) noexcept = default;
    Subscription& operator=(Subscription&& other) noexcept
    {
        if (this == &other) return *this;
        if (!other.m_handler)
        {
            const Subscription destroyed = std::move(*this);
            return *this;
        }

        End();
        auto ended = m_list && m_list->RaisesUnderWay > 0 ? std::move(m_handler) : nullptr;
        m_list = std::move(other.m_list);
        m_handler = std::move(other.m_handler);
        m_isEnded = other.m_isEnded;
        if (ended) m_handler->Earlier = std::move(ended);
        return *this;
    }
    ~Subscription()
    {
        for (auto* handler = m_handler.get(); handler; handler = handler->Earlier.get())
            handler->HolderDestroyed = true;
        End();
    }

    /// No later raise calls the handler; one that is under way still does, as long as this object lives.
    void End()
    {
        if (m_handler && !m_isEnded) m_list->Remove(*m_handler);
        m_isEnded = true;
    }

    explicit operator bool() const { return m_handler && !m_isEnded; }

private:
    std::shared_ptr<detail::HandlerListBase> m_list;
    std::shared_ptr<detail::Handler> m_handler;
    bool m_isEnded = false;
};

/// The listening half of an event.
template <class... Args>
class EventSource
{
public:
    EventSource() = default;
    EventSource(const EventSource&) = delete;
    EventSource& operator=(const EventSource&) = delete;

    Subscription Subscribe(std::function<void(Args...)> call)
    {
        auto handler = std::make_shared<detail::HandlerOf<Args...>>(std::move(call));
        m_handlers->Add(handler);
        return Subscription(m_handlers, std::move(handler));
    }

    bool HasSubscribers() const { return m_handlers->Snapshot() != nullptr; }
    std::size_t SubscriberCount() const
    {
        const auto handlers = m_handlers->Snapshot();
        return handlers ? handlers->size() : 0;
    }

protected:
    ~EventSource() = default;

    std::shared_ptr<detail::HandlerList<Args...>> m_handlers =
        std::make_shared<detail::HandlerList<Args...>>();
};

/// An event that only its owner raises. A raise calls the handlers that were there when it began, in the
/// order in which they subscribed. One that throws is logged, and the next one is called all the same.
template <class Owner, class... Args>
class Event final : public EventSource<Args...>
{
private:
    friend Owner;

    void Raise(Args... args)
    {
        CallAll(
            [&](const auto& handler)
            {
                try
                {
                    handler.Call(args...);
                }
                catch (...)
                {
                    detail::LogFailedListener(ShortTypeName<Owner>());
                }
            });
    }

    /// The first error ends the raise, and reaches the caller.
    void RaiseOrThrow(Args... args)
    {
        CallAll([&](const auto& handler) { handler.Call(args...); });
    }

    void CallAll(const auto& call)
    {
        const auto list = this->m_handlers; // the event may be gone before its last handler returns
        const auto handlers = list->Snapshot();
        if (!handlers) return;

        struct UnderWay
        {
            explicit UnderWay(std::atomic<int>& count) : Count(count) { ++Count; }
            ~UnderWay() { --Count; }
            std::atomic<int>& Count;
        } underWay(list->RaisesUnderWay);
        for (const auto& handler : *handlers)
            if (!handler->HolderDestroyed) call(*handler);
    }
};

} // namespace engine
