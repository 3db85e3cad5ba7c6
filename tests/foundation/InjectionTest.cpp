/*
 * Checks how the container finds services by type and key, and how injection fills the fields that
 * a class names. The small structs up front are the services and their users, and ErrorOf turns a
 * failed call into its message so that the wording can be compared. Three tests keep a container
 * of their own. The injection test goes through the process-wide active container instead, and has
 * to clear it at the end.
 */
#include <gtest/gtest.h>

#include "foundation/injection/IoCContainer.h"

namespace foundation {
namespace {

struct IVoice {
    virtual ~IVoice() = default;
    virtual std::string Speak() = 0;
};

struct Lion : IVoice {
    std::string Speak() override { return "roar"; }
};

struct Mouse : IVoice {
    std::string Speak() override { return "peep"; }
};

struct Cage {
    std::shared_ptr<IVoice> animal;
    INJECTED(animal)
};

struct LockedCage : Cage {
    std::shared_ptr<Mouse> key;
    INJECTED(key)
};

// Left and Right point at each other, so Right has to be declared before Left can name it. The
// pair forms the smallest cycle between two types.
struct Right;
struct Left {
    std::shared_ptr<Right> other;
    INJECTED(other)
};
struct Right {
    std::shared_ptr<Left> other;
    INJECTED(other)
};

// Catches just IoCContainerException; another type of exception passes through and fails the test.
// A call that succeeds gives "none".
template <class Call>
std::string ErrorOf(const Call& call) {
    try {
        call();
    } catch (const IoCContainerException& error) {
        return error.what();
    }
    return "none";
}

TEST(InjectionTest, ServicesAreFoundByTypeAndKey) {
    IoCContainer container;
    container.RegisterSingleton<IVoice, Lion>();
    container.Register<IVoice, Mouse>("small");
    EXPECT_EQ(container.Resolve<IVoice>()->Speak(), "roar");
    EXPECT_EQ(container.Resolve<IVoice>(), container.Resolve<IVoice>());
    EXPECT_EQ(container.Resolve<IVoice>("small")->Speak(), "peep");
    // Both temporaries live until the comparison is over, so a second object can't reuse the
    // address of the first.
    EXPECT_NE(container.Resolve<IVoice>("small"), container.Resolve<IVoice>("small"));
    EXPECT_EQ(container.Resolve<IServiceLocator>().get(), &container);

    EXPECT_EQ(ErrorOf([&] { container.Resolve<Cage>(); }), "The type Cage is not registered.");
    EXPECT_EQ(ErrorOf([&] { container.Resolve<IVoice>("big"); }),
              "There is no implementation registered with the key big for the type IVoice.");

    container.Delete<IVoice>("small");
    EXPECT_FALSE(container.Has<IVoice>("small"));
    container.Delete<IVoice>();
    EXPECT_FALSE(container.Has<IVoice>());
}

TEST(InjectionTest, NothingIsRegisteredTwice) {
    IoCContainer container;
    // The mice live on the stack and are registered by reference, so Resolve has to hand out these
    // very objects, not copies.
    Mouse first, second;
    container.RegisterSingleton(first);
    EXPECT_EQ(ErrorOf([&] { container.RegisterSingleton(second); }), "Register type failed.");
    container.Delete<Mouse>();
    container.RegisterSingleton(second);
    EXPECT_EQ(container.Resolve<Mouse>().get(), &second);
    // The failed call still binds IVoice to the Mouse that exists.
    EXPECT_EQ(ErrorOf([&] { container.RegisterSingleton<IVoice, Mouse>(); }), "Register type failed.");
    EXPECT_EQ(container.Resolve<IVoice>().get(), &second);
}

TEST(InjectionTest, AClassIsFilledWithWhatItNames) {
    LockedCage cage;
    ObjectExtensions::Inject(cage);  // without a container nothing happens
    ObjectExtensions::SetActive(std::make_shared<IoCContainer>());
    ObjectExtensions::GetIoC()->RegisterSingleton<IVoice, Lion>();
    ObjectExtensions::GetIoC()->RegisterSingleton<Mouse, Mouse>();
    // The explicit Cage limits the filling to what Cage names, so key stays empty. The later call
    // deduces LockedCage and reaches key.
    ObjectExtensions::Inject<Cage>(cage);
    EXPECT_TRUE(cage.animal);
    EXPECT_FALSE(cage.key);
    ObjectExtensions::Inject(cage);
    EXPECT_TRUE(cage.key);
    ObjectExtensions::SetActive(nullptr);
}

TEST(InjectionTest, ServicesThatNeedEachOtherAreNamed) {
    IoCContainer container;
    container.RegisterSingleton<Left, Left>();
    container.RegisterSingleton<Right, Right>();
    EXPECT_EQ(ErrorOf([&] { container.Resolve<Left>(); }), "Left needs Right needs Left.");
    // The chain starts with Right this time, so nothing of the failed attempt for Left may linger
    // in the container.
    EXPECT_EQ(ErrorOf([&] { container.Resolve<Right>(); }), "Right needs Left needs Right.");
}

}  // namespace
}  // namespace foundation
