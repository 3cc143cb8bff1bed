#pragma once

#include "platform/JavaValue.h"

#include <functional>
#include <string_view>

namespace platform
{

/// An object that can be called across the bridge.
class IJavaObject
{
public:
    virtual ~IJavaObject() = default;

    virtual JavaValue Call(std::string_view method, const JavaArguments& arguments = {}) = 0;
    virtual JavaValue Get(std::string_view field);
    virtual void Set(std::string_view field, const JavaValue& value);
};

/// A Java class with its static methods and fields.
class IJavaClass : public IJavaObject
{
public:
    virtual JavaObject Make(const JavaArguments& arguments = {}) = 0;
};

/// Whoever answers for Java: the phone, or what stands in for it.
class IJavaHost
{
public:
    virtual ~IJavaHost() = default;

    /// Null when there is none.
    virtual std::shared_ptr<IJavaClass> FindClass(std::string_view name) = 0;
};

/// One of our objects, which Java calls through an interface of its own, on the thread that it chooses.
class JavaProxy final : public IJavaObject
{
public:
    using Handler = std::function<void(std::string_view method, const JavaArguments& arguments)>;

    JavaProxy(std::string interface, Handler handler)
        : m_interface(std::move(interface)), m_handler(std::move(handler))
    {
    }

    const std::string& Interface() const { return m_interface; }
    JavaValue Call(std::string_view method, const JavaArguments& arguments) override
    {
        m_handler(method, arguments);
        return {};
    }

private:
    std::string m_interface;
    Handler m_handler;
};

/// The way to Java. All errors of the Java side reach the caller as `JavaException`.
class JavaBridge
{
public:
    /// For the running host. Without one there is no class at all.
    static void Connect(std::unique_ptr<IJavaHost> host);

    static std::shared_ptr<IJavaClass> FindClass(std::string_view name);
    /// Phones differ in what they can do.
    static bool HasClass(std::string_view name);
    /// What the phone shows the program in.
    static JavaObject CurrentActivity();
};

} // namespace platform
