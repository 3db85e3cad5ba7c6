/*
 * Checks how EcsSystems orders its systems, links them to each other, finds them by type and
 * stores their state. Small systems stand in for real ones: each adds a letter to a shared string
 * when it is initialized, which makes the order visible. Systems are added first, and Init then
 * injects the links and initializes them.
 */
#include "battle/stepping/EcsSystems.h"

#include <gtest/gtest.h>

#include <string>

#include "base/serialization/Archive.h"
#include "base/serialization/BitStreamReader.h"
#include "base/serialization/BitStreamWriter.h"

namespace battle {
namespace {

// Shared by all tests and extended by each Init, so a test that compares it has to clear it first.
std::string initialized;

struct Common : IEcsSystem, IEcsInitializeSystem {
    void Initialize() override { initialized += Name(); }
    virtual char Name() const = 0;
};

struct Second;
struct Absent : IEcsSystem {};

struct First : Common {
    char Name() const override { return '1'; }
    int32_t GetPriority() const override { return Priority(SystemPriority::Normal, 1); }
    // Asks for a system, a registered value and a system that no test adds. The last one has to
    // stay empty without making Init fail.
    void Inject(Injector& inject) override { inject(second, number, absent); }

    Ptr<Second> second;
    Ptr<int32_t> number;
    Ptr<Absent> absent;
};

struct Second : Common, base::SerializableState {
    char Name() const override { return '2'; }
    void Inject(Injector& inject) override { inject(first); }
    // The one state among these systems, so the bytes written can be attributed to it.
    void State(base::Archive& ar) override { ar(state); }

    Ptr<First> first;
    int32_t state = 0;
};

// Inherits the priority of First, but isn't injected into a Ptr<First>, which takes only the exact class.
struct Derived : First {
    char Name() const override { return 'd'; }
};

struct Late : Common {
    char Name() const override { return 'l'; }
    int32_t GetPriority() const override { return Priority(SystemPriority::Low); }
};

struct Early : Common {
    char Name() const override { return 'e'; }
    int32_t GetPriority() const override { return Priority(SystemPriority::High, 7); }
};

TEST(EcsSystemsTest, OrdersByPriorityThenByAddition) {
    EcsSystems systems;
    initialized.clear();
    systems.Add(std::make_shared<Late>())
        .Add(std::make_shared<Derived>())
        .Add(std::make_shared<First>())
        .Add(std::make_shared<Second>())
        .Add(std::make_shared<Early>())
        .Add(std::make_shared<First>());
    systems.Init();
    // Early is first through its high priority and Late last, though it was added first. Second,
    // which sets no priority, comes before those at Normal with 1. Derived and First share a
    // priority and keep the order in which they were added. The second First leaves no trace,
    // since its class is already there.
    EXPECT_EQ(initialized, "e2d1l");

    std::string order;
    systems.ForEach<IEcsInitializeSystem>(
        [&](auto& system) { order += dynamic_cast<Common&>(system).Name(); });
    EXPECT_EQ(order, initialized);
}

TEST(EcsSystemsTest, LinksByExactClassAndFindsSubclasses) {
    const auto second = std::make_shared<Second>();
    const auto derived = std::make_shared<Derived>();
    int32_t number = 5;
    {
        EcsSystems systems;
        systems.Register(number);
        systems.Add(second).Add(derived);
        systems.Init();
        EXPECT_EQ(derived->second, second.get());
        EXPECT_EQ(derived->number, &number);
        EXPECT_FALSE(derived->absent);
        // Just a Derived was added, and a link takes only the exact class. GetSystem is more
        // generous and returns the Derived for First.
        EXPECT_FALSE(second->first);
        // Following an empty link throws instead of dereferencing null.
        EXPECT_THROW(*second->first, std::logic_error);
        EXPECT_EQ(systems.GetSystem<First>(), derived.get());
        // Both systems derive from Common, and the first in order is returned.
        EXPECT_EQ(systems.GetSystem<Common>().get(), second.get());
        EXPECT_FALSE(systems.GetSystem<Absent>());
        // A type can be registered once; a second value would make the link ambiguous.
        EXPECT_THROW(systems.Register(number), std::logic_error);
    }
    // The block above has destroyed the EcsSystems, while the shared pointers of the test keep
    // both systems alive.
    EXPECT_FALSE(derived->second) << "a system that outlives its battle keeps no link into it";

    EcsSystems systems;
    const auto first = std::make_shared<First>();
    systems.Add(derived).Add(first);
    EXPECT_EQ(systems.GetSystem<First>(), first.get())
        << "the exact class is preferred to a subclass that was added before";
}

TEST(EcsSystemsTest, StoresTheSystemsThatHaveAState) {
    const auto source = std::make_shared<Second>(), target = std::make_shared<Second>();
    source->state = 42;
    base::BitStreamWriter writer;
    for (const auto& second : {source, target}) {
        EcsSystems systems;
        systems.Add(std::make_shared<Late>()).Add(second);
        systems.Init();
        if (second == source) {
            systems.Write(writer);
            // Four bytes are the one int32_t of Second: Late adds nothing, and no names or counts
            // are written. The reading side must therefore have the same stateful systems in the
            // same order.
            EXPECT_EQ(writer.GetSerializedData().size(), 4u);
        } else {
            base::BitStreamReader reader(writer.GetSerializedData());
            systems.Read(reader);
        }
    }
    EXPECT_EQ(target->state, 42);
}

}  // namespace
}  // namespace battle
