#include "core/di/ContextBase.h"

#include "core/di/ContextExceptions.h"
#include "core/di/GlobalContext.h"
#include "core/di/VInitializeBase.h"
#include "engine/TestHost.h"

namespace core
{

namespace
{

std::string ContextTestOrder;

std::string TakeContextTestOrder()
{
    return std::exchange(ContextTestOrder, {});
}

struct IContextTestClock : virtual IVInitialize
{
    virtual int Hour() const = 0;
};

class ContextTestClock : public VInitializeBase, public IContextTestClock, public IVUnload
{
public:
    int Hour() const override { return 12; }
    using VInitializeBase::SetInitialized;
    bool IsUnloaded() const override { return m_isUnloaded; }
    void Unload() override
    {
        m_isUnloaded = true;
        ContextTestOrder += "clock unloaded ";
    }

protected:
    void OnInitialize() override { ContextTestOrder += "clock started "; }

private:
    bool m_isUnloaded = false;
};

struct ContextTestBell : VInitializeBase
{
    ~ContextTestBell() override { ContextTestOrder += "bell freed "; }
    std::vector<TypeId> WaitsFor() const override { return TypesOf<IContextTestClock>(); }
    void OnInitialize() override
    {
        ContextTestOrder += "bell started ";
        SetInitialized();
    }
};

struct IContextTestTower
{
    virtual ~IContextTestTower() = default;
};

struct ContextTestTower : IContextTestTower
{
    ContextTestTower(const IContextTestClock& clock, ContextTestBell&) : Hour(clock.Hour())
    {
        ContextTestOrder += "tower built ";
    }
    ~ContextTestTower() override { ContextTestOrder += "tower freed "; }

    int Hour;
};

struct ContextTestRegistered
{
    ContextTestRegistered() { GlobalContext::Current().RegisterContext(Context); }
    ~ContextTestRegistered() { GlobalContext::Current().UnregisterContext(Context); }

    ContextBase Context;
    engine::Subscription Bound = Context.TypeBound().Subscribe([](TypeId type)
        { ContextTestOrder += type.Name().substr(type.Name().find("Test") + 4) + " bound "; });
};

} // namespace

TEST_CASE("ContextBase: one object a type, found under each of its types")
{
    engine::TestHost test;
    ContextBase context;
    ContextTestClock clock, other;
    context.BindWithImplementation<IContextTestClock>(clock);
    CHECK(context.GetInstance<IContextTestClock>() == static_cast<IContextTestClock*>(&clock));
    CHECK(context.GetInstance<ContextTestClock>() == &clock);
    CHECK(context.GetInstance<ContextTestBell>() == nullptr);
    CHECK_THROWS_WITH_AS(context.Bind<IContextTestClock>(other), doctest::Contains("IContextTestClock"),
        VMultipleInstanceException);
    CHECK(context.GetInstance<IContextTestClock>() == &clock);
    CHECK(context.GetBoundTypes() == TypesOf<IContextTestClock, ContextTestClock>());
}

TEST_CASE("ContextBase: several of a type are found together, as long as their container is there")
{
    engine::TestHost test;
    ContextTestClock first, second, third;
    ContextTestRegistered owner;
    owner.Context.BindOneOf<IContextTestClock>(first);
    owner.Context.BindOneOf<IContextTestClock>(second);
    {
        ContextTestRegistered other;
        other.Context.BindOneOf<IContextTestClock>(third);
        CHECK(GlobalContext::Current().GetAll<IContextTestClock>() ==
              std::vector<IContextTestClock*>{&first, &second, &third});
    }
    CHECK(GlobalContext::Current().GetAll<IContextTestClock>().size() == 2);
    CHECK(owner.Context.GetInstance<IContextTestClock>() == nullptr);
}

TEST_CASE("ContextBase: services start in the order of their binding, once, and when theirs are ready")
{
    engine::TestHost test;
    TakeContextTestOrder();
    ContextTestRegistered owner;
    ContextBase& context = owner.Context;
    ContextTestClock clock;
    ContextTestBell bell;
    std::vector<IVInitialize*> ready;
    const auto heard =
        context.ObjectInitialized().Subscribe([&](IVInitialize& object) { ready.push_back(&object); });
    context.Bind<ContextTestBell>(bell);

    SUBCASE("bound before the container is initialised")
    {
        context.BindWithImplementation<IContextTestClock>(clock);
        CHECK(TakeContextTestOrder() == "Bell bound Clock bound Clock bound ");
        context.Initialize();
        context.Initialize();
        CHECK(TakeContextTestOrder() == "clock started ");
    }
    SUBCASE("bound later")
    {
        context.Initialize();
        TakeContextTestOrder();
        context.BindWithImplementation<IContextTestClock>(clock);
        CHECK(TakeContextTestOrder() == "Clock bound clock started Clock bound ");
    }
    clock.SetInitialized();
    CHECK(TakeContextTestOrder() == "bell started ");
    CHECK(ready == std::vector<IVInitialize*>{&bell, &clock}); // who waits heard of it first
    CHECK_THROWS_AS(clock.SetInitialized(), VMultipleInitializationException);
    CHECK_THROWS_AS(clock.Initialize(), VMultipleInitializationException);
}

TEST_CASE("ContextBase: a factory's object is made by the first request that gets one")
{
    engine::TestHost test;
    TakeContextTestOrder();
    ContextTestRegistered owner;
    bool hasClock = false;
    owner.Context.BindLazy<IContextTestClock>(
        [&]() -> std::unique_ptr<IContextTestClock>
        {
            ContextTestOrder += "asked ";
            return hasClock ? std::make_unique<ContextTestClock>() : nullptr;
        });
    owner.Context.BindLazy<ContextTestBell>();
    owner.Context.Initialize();
    CHECK(TakeContextTestOrder() == "Clock bound Bell bound ");
    CHECK(owner.Context.GetInstance<IContextTestClock>() == nullptr);
    hasClock = true;
    auto* clock = owner.Context.GetInstance<IContextTestClock>();
    CHECK(clock->Hour() == 12);
    CHECK(owner.Context.GetInstance<IContextTestClock>() == clock);
    CHECK(TakeContextTestOrder() == "asked asked clock started ");
    CHECK(owner.Context.GetBoundTypes() == TypesOf<IContextTestClock, IContextTestClock, ContextTestBell>());
    CHECK_THROWS_AS(owner.Context.BindLazy<ContextTestBell>(), VMultipleInstanceException);
}

TEST_CASE("ContextBase: an object is built when the last argument of its constructor is bound anywhere")
{
    engine::TestHost test;
    ContextTestClock clock;
    ContextTestRegistered other;
    {
        ContextTestRegistered owner;
        other.Context.Bind<IContextTestClock>(clock);
        auto& binding = owner.Context.Bind<ContextTestTower(const IContextTestClock&, ContextTestBell&)>();
        binding.As<IContextTestTower>();
        CHECK(owner.Context.GetInstance<ContextTestTower>() == nullptr);
        TakeContextTestOrder();

        SUBCASE("then it is bound, under its own class last")
        {
            other.Context.Bind<ContextTestBell>(owner.Context.Own(std::make_unique<ContextTestBell>()));
            CHECK(TakeContextTestOrder() == "Bell bound tower built Tower bound Tower bound ");
            CHECK(owner.Context.GetBoundTypes() == TypesOf<IContextTestTower, ContextTestTower>());
            CHECK(owner.Context.GetInstance<ContextTestTower>()->Hour == 12);
        }
        SUBCASE("at once where all are there")
        {
            binding.Stop();
            other.Context.Bind<ContextTestBell>(owner.Context.Own(std::make_unique<ContextTestBell>()));
            CHECK(TakeContextTestOrder() == "Bell bound ");
            owner.Context.Bind<ContextTestTower(IContextTestClock&, ContextTestBell&)>()
                .As<IContextTestTower>();
            CHECK(TakeContextTestOrder() == "tower built Tower bound Tower bound ");
            CHECK(owner.Context.GetBoundTypes() == TypesOf<ContextTestTower, IContextTestTower>());
        }
    }
    CHECK(TakeContextTestOrder() == "tower freed bell freed ");
}

TEST_CASE("ContextBase: unloaded, it ends its services once, and finds and binds nothing any more")
{
    engine::TestHost test;
    ContextTestRegistered owner;
    ContextBase& context = owner.Context;
    ContextTestClock clock;
    ContextTestBell bell;
    context.BindWithImplementation<IContextTestClock>(clock);
    context.Bind<ContextTestTower(IContextTestClock&, ContextTestBell&)>();
    context.Unload();
    CHECK(context.GetInstance<ContextTestClock>() == &clock);

    context.Initialize();
    TakeContextTestOrder();
    context.Unload();
    context.Unload();
    CHECK(TakeContextTestOrder() == "clock unloaded ");
    CHECK(context.GetInstance<ContextTestClock>() == nullptr);
    context.Bind<ContextTestBell>(bell);
    CHECK(TakeContextTestOrder().empty());
}

TEST_CASE("ContextBase: a service that can't unload doesn't keep the others from it")
{
    struct Broken final : IVUnload
    {
        bool IsUnloaded() const override { return false; }
        void Unload() override { throw std::runtime_error("out of order"); }
    } broken;
    engine::TestHost host;
    ContextBase context;
    ContextTestClock clock;
    context.Bind<Broken>(broken);
    context.Bind<ContextTestClock>(clock);
    context.Initialize();
    context.Unload();
    CHECK(clock.IsUnloaded());
    CHECK(context.IsUnloaded());
    CHECK(host.TakeErrors().size() == 1);
}

TEST_CASE("ContextBase: a service that can't start counts as ready, and the others start")
{
    struct Broken final : VInitializeBase
    {
        void OnInitialize() override { throw std::runtime_error("out of order"); }
    } broken;
    struct Patient final : VInitializeBase
    {
        std::vector<TypeId> WaitsFor() const override { return TypesOf<Broken>(); }
        void OnInitialize() override { SetInitialized(); }
    } patient;

    engine::TestHost host;
    ContextBase context;
    GlobalContext::Current().RegisterContext(context);
    context.Bind<Patient>(patient);
    context.Bind<Broken>(broken);
    context.Initialize();
    CHECK(patient.IsInitialized());
    CHECK(host.TakeErrors().size() == 1);
    GlobalContext::Current().UnregisterContext(context);
}

} // namespace core
