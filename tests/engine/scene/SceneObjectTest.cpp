/*
 * Checks when the hooks of components run and that objects may be created, moved or destroyed
 * inside them. A Probe writes the names of its hooks to the static Probe::log, behind its label if
 * it has one, and On hangs a function on a hook. A test typically sets off a change through
 * SetActive, DestroyNow or engine.Step and compares the text from TakeLog, which also empties the
 * log. Destroy waits for its place in a frame while DestroyNow acts within the call, and a Ref
 * turns to none once its target is gone. The tests under EngineTest make their own engine and look
 * at whole frames, their order and their length.
 */
#include "engine/scene/SceneObject.h"

#include <gtest/gtest.h>

#include "engine/Probe.h"
#include "engine/canvas/CanvasGroup.h"
#include "engine/canvas/Image.h"
#include "engine/canvas/RectTransform.h"
#include "engine/routines/Routines.h"
#include "engine/scene/ComponentLists.h"
#include "engine/scene/Scene.h"
#include "engine/scene/TreeCopy.h"
#include "engine/tweens/Tweens.h"

namespace engine {
namespace {

struct SceneObjectTest : testing::Test {
    Engine engine;

    // The log is static and outlives the engine, so what an earlier test left in it is dropped
    // here.
    SceneObjectTest() { Probe::TakeLog(); }
    // Other probes on an active object go through disabled and enabled during this call. A test
    // that compares the log therefore empties it after the last AddProbe.
    Probe& AddProbe(SceneObject& object, std::string label = "") {
        // No hook runs while the object is inactive, so the label is set before the first one.
        const bool wasActive = object.IsActive();
        object.SetActive(false);
        auto& probe = object.AddComponent<Probe>();
        probe.label = std::move(label);
        object.SetActive(wasActive);
        return probe;
    }
};

TEST_F(SceneObjectTest, CreatesParentsBeforeChildrenAndOnlyOnce) {
    auto& parent = SceneObject::Create("parent");
    parent.SetActive(false);
    auto& child = SceneObject::Create("child", &parent);
    AddProbe(parent, "p");
    AddProbe(child, "c");
    Probe::TakeLog();
    parent.SetActive(true);
    EXPECT_EQ(Probe::TakeLog(),
              "p.created p.canvasGroupChanged p.enabled c.created c.canvasGroupChanged c.enabled ");
    engine.Step(0.04f);
    EXPECT_EQ(Probe::TakeLog(), "p.start c.start p.update c.update p.lateUpdate c.lateUpdate ");
    engine.Step(0.04f);
    EXPECT_EQ(Probe::TakeLog(), "p.fixedUpdate c.fixedUpdate p.update c.update p.lateUpdate c.lateUpdate ");
    // The child is off by its own flag, so the parent's changes don't reach its hooks: it is
    // neither disabled twice nor enabled with the parent. The parent isn't created a second time
    // either.
    child.SetActive(false);
    parent.SetActive(false);
    parent.SetActive(true);
    EXPECT_EQ(Probe::TakeLog(), "c.disabled p.disabled p.enabled ");
    // The parent is disabled before it is destroyed. The child was off already and gets just the
    // second hook.
    DestroyNow(&parent);
    EXPECT_EQ(Probe::TakeLog(), "p.disabled p.destroyed c.destroyed ");
}

TEST_F(SceneObjectTest, WhatSubscribesWhenEnabledHearsTheEventThatFollowsTheActivation) {
    auto& object = SceneObject::Create("dialog");
    object.SetActive(false);
    Event<> shown;
    AddProbe(object).On("enabled", [&](Probe& self) { shown.Add(&self, [] { Probe::log += "heard "; }); });
    Probe::TakeLog();
    // The enabled hook runs inside this call and not in the next frame. Otherwise the event fired
    // on the next line would find no subscriber.
    object.SetActive(true);
    shown();
    EXPECT_EQ(Probe::TakeLog(), "created canvasGroupChanged enabled heard ");
}

// The destroyed child stays in the list of its parent, which is destroyed as well. This must not hang.
TEST_F(SceneObjectTest, AHookMayEndWhatLiesAboveWhileAnotherAddsBelow) {
    auto& top = SceneObject::Create("top");
    auto& middle = SceneObject::Create("middle", &top);
    // The hook runs while middle is being destroyed. It gives middle a new child and then destroys
    // top, which leads back down to middle.
    AddProbe(middle).On("destroyed", [&](Probe& self) {
        SceneObject::Create("late", &self.GetSceneObject());
        DestroyNow(&top);
    });
    DestroyNow(&middle);
    EXPECT_EQ(engine.components.FindObjects("late", Loaded::TemplatesToo).size(), 0u);
    EXPECT_EQ(engine.components.FindObjects("top", Loaded::TemplatesToo).size(), 0u);
}

TEST_F(SceneObjectTest, UsingALinkThatLeadsToNoneIsOneLineInTheLog) {
    const ErrorLog log;
    int updates = 0;
    auto& object = SceneObject::Create("object");
    // Using the empty Ref throws a std::logic_error, which the engine logs with the names of
    // object and component. The second probe still gets its update in both frames.
    AddProbe(object).On("update", [](Probe&) { Ref<Probe>()->GetSceneObject(); });
    AddProbe(object).On("update", [&](Probe&) { ++updates; });
    engine.Step(0.01f);
    engine.Step(0.01f);
    EXPECT_EQ(updates, 2);
    // An assertion that ends the test, since the next line reads the first entry.
    ASSERT_FALSE(log.errors.empty());
    EXPECT_EQ(log.errors[0], "object, Probe: A Ref to a Probe is null");
    EXPECT_THROW(*Ref<const Probe>(), std::logic_error);
}

TEST_F(SceneObjectTest, AComponentSwitchedOffGetsNoUpdate) {
    auto& probe = AddProbe(SceneObject::Create("object"));
    engine.Step(0.01f);
    Probe::TakeLog();
    probe.SetEnabled(false);
    // This frame would add update and lateUpdate to the log if the component were still on.
    engine.Step(0.01f);
    probe.SetEnabled(true);
    EXPECT_EQ(Probe::TakeLog(), "disabled enabled ");
}

TEST_F(SceneObjectTest, ActivationInsideADisabledHookOnlyStoresTheFlag) {
    auto& object = SceneObject::Create("object");
    auto& probe = AddProbe(object);
    // The object is still being switched off when the hook asks for the opposite. The wish changes
    // its own flag, but no enabled hook runs and the object stays inactive in the hierarchy.
    probe.On("disabled", [](Probe& self) { self.GetSceneObject().SetActive(true); });
    Probe::TakeLog();
    object.SetActive(false);
    EXPECT_EQ(Probe::TakeLog(), "disabled ");
    EXPECT_TRUE(object.IsActive());
    EXPECT_FALSE(object.IsActiveInHierarchy());
    // The flag is true already, so SetActive can't return early just because the flag has the
    // wanted value. It also has to see that the object isn't active in fact.
    object.SetActive(true);
    EXPECT_TRUE(object.IsActiveInHierarchy());
}

TEST_F(SceneObjectTest, SwitchingTheObjectOffInTheHookOfASwitchedOffComponentRunsItOnce) {
    auto& object = SceneObject::Create("object");
    auto& probe = AddProbe(object);
    // The component is already on its way off when its object follows, so the object's change must
    // not run the disabled hook again.
    probe.On("disabled", [](Probe& self) { self.GetSceneObject().SetActive(false); });
    Probe::TakeLog();
    probe.SetEnabled(false);
    EXPECT_EQ(Probe::TakeLog(), "disabled ");
    EXPECT_FALSE(object.IsActiveInHierarchy());
}

TEST_F(SceneObjectTest, DestructionWaitsForItsPlaceInTheFrameAndMakesEveryReferenceNone) {
    auto& object = SceneObject::Create("object");
    const Ref<SceneObject> ref = &object;
    const Ref<Probe> probe = &AddProbe(object);
    const Ref<SceneObject> child = &SceneObject::Create("child", &object);
    bool isDrawn = false;
    // The two handlers enclose the moment of destruction: the object still exists in the Animators
    // phase and is gone by the Canvas phase, so it isn't drawn once more. They have no owner and
    // thus don't depend on the object.
    engine.At(Phase::Animators).Add(nullptr, [&] { EXPECT_TRUE(ref); });
    engine.At(Phase::Canvas).Add(nullptr, [&] { isDrawn = ref || probe || child; });
    Destroy(&object);
    EXPECT_TRUE(ref && probe && child);
    engine.Step(0.1f);
    EXPECT_FALSE(ref || probe || child || isDrawn);
}

TEST_F(SceneObjectTest, DelaysDestructionByScaledSeconds) {
    engine.time.scale = 2;
    const Ref<SceneObject> object = &SceneObject::Create("object");
    Destroy(object.Get(), 1);
    // At the scale 2 a step of 0.25 counts as 0.5 seconds. The delay of 1 is half over after this
    // one and ends with the next.
    engine.Step(0.25f);
    EXPECT_TRUE(object);
    engine.Step(0.25f);
    EXPECT_FALSE(object);
}

// Each hook destroys something while it runs. The sanitizers report any use of freed memory.
struct End {
    const char* name;
    void (*end)(Probe&);
};
// The test below expects each of these hooks to run at least once. A name added here therefore
// needs a step there that sets the hook off.
constexpr const char* hooks[] = {
    "created",    "enabled",  "start",     "fixedUpdate",     "update",
    "lateUpdate", "disabled", "destroyed", "parentChanged",   "childrenChanged",
    "paused",     "loaded",   "unfocused", "rectSizeChanged", "canvasGroupChanged"};
// These lambdas capture nothing, so they convert to plain function pointers. What they need
// besides the probe they look up through Engine::Get.
constexpr End ends[] = {
    {"object now", [](Probe& self) { DestroyNow(&self.GetSceneObject()); }},
    {"object", [](Probe& self) { Destroy(&self.GetSceneObject()); }},
    {"parent now", [](Probe& self) { DestroyNow(self.GetSceneObject().GetParent()); }},
    {"component now", [](Probe& self) { DestroyNow(&self); }},
    {"neighbour now",
     [](Probe&) {
         // The neighbour is found by its name, and inactive objects are included because some
         // hooks run while it is off.
         for (SceneObject* next : Engine::Get().components.FindObjects("next", Loaded::InactiveToo))
             DestroyNow(next);
     }},
    {"scene", [](Probe&) { Engine::Get().scenes.Unload(Engine::Get().scenes.GetLast()); }},
};

// Runs 15 hooks with 6 ways to end something, 90 rounds on one engine. Each round builds a small
// tree, then walks through the changes that set off the hooks.
TEST_F(SceneObjectTest, SurvivesDestructionInsideEveryHook) {
    for (const char* hook : hooks) {
        for (const auto& [name, end] : ends) {
            SCOPED_TRACE(std::string(name) + " in " + hook);
            auto& parent = SceneObject::Create("parent");
            // The tree is built inactive, so the first hooks wait for the activation below, when
            // the ending function is in place.
            parent.SetActive(false);
            auto& object = SceneObject::Create("object", &parent);
            const Ref<SceneObject> next = &SceneObject::Create("next", &parent);
            AddProbe(*next);
            const Ref<Probe> probe = &AddProbe(object);
            AddProbe(object);
            AddProbe(SceneObject::Create("child", &object));
            int count = 0;
            probe->On(hook, [&count, end = end](Probe& self) {
                // Only the first run destroys, while later ones are just counted. The write to the
                // label afterwards touches the probe once more, so its memory has to last until
                // the hook returns.
                if (count++ == 0) end(self);
                self.label = "still there";
            });

            const Ref<SceneObject> kept = &object;
            parent.SetActive(true);
            // The first frame brings start but no fixedUpdate, which comes with the second frame
            // of 0.04 seconds further down.
            engine.Step(0.04f);
            engine.SetPaused(true);
            engine.SetPaused(false);
            engine.SetFocused(false);
            engine.SetFocused(true);
            // The object may be gone after any step, so kept is asked again before each one. These
            // lines set off hooks that a plain frame leaves out, such as those for a new size, a
            // new child or a new parent.
            if (kept) kept->AddComponent<RectTransform>().SetSizeDelta({9, 9});
            if (kept) kept->AddComponent<CanvasGroup>().SetAlpha(0);
            if (kept) SceneObject::Create("late", kept.Get());
            // From here on the object has no parent. In hooks that first run later, such as
            // destroyed, "parent now" passes null to DestroyNow, which has to accept it.
            if (kept) kept->SetParent(nullptr);
            if (kept) kept->FieldsSet();
            if (probe) probe->FieldsSet();
            engine.Step(0.04f);
            if (kept) kept->SetActive(false);
            if (kept) DestroyNow(kept.Get());
            // A Destroy asked for in the disabled hook comes due here, when DestroyNow has already
            // ended the object.
            engine.Step(0.04f);
            EXPECT_GT(count, 0);
            // The probe is gone in every round, if not through the hook then through the
            // DestroyNow above.
            EXPECT_FALSE(probe);
            // The neighbour has to be gone just in the case that destroys it. The std::string
            // makes this a comparison of text instead of pointers.
            EXPECT_TRUE(name != std::string("neighbour now") || !next);
        }
    }
}

TEST_F(SceneObjectTest, ObjectsMadeByTheHooksOfADyingParentDieWithIt) {
    auto& object = SceneObject::Create("object");
    Ref<SceneObject> late;
    // The child is added after the destruction of its parent has begun, so the destruction has to
    // look for children again after the hooks.
    AddProbe(object).On("destroyed",
                        [&](Probe& self) { late = &SceneObject::Create("late", &self.GetSceneObject()); });
    DestroyNow(&object);
    EXPECT_FALSE(late);
    EXPECT_TRUE(engine.components.FindObjects("late", Loaded::TemplatesToo).empty());
}

// In each case begin starts a change of activity and action cuts into it from a hook of the first
// child. Whatever the order, a component has to be disabled before it is destroyed and must not be
// enabled again on its way out.
TEST_F(SceneObjectTest, DisablesBeforeItDestroysInsideEveryChangeOfActivity) {
    struct Case {
        const char* name;
        const char* hook;  // the first child's hook, which runs "action"
        void (*action)(SceneObject& parent, SceneObject& first);
        void (*begin)(SceneObject& parent, SceneObject& first);
    };
    const auto end = [](SceneObject& parent, SceneObject&) { DestroyNow(&parent); };
    const Case cases[] = {
        {"going off", "disabled", end, [](SceneObject& parent, SceneObject&) { parent.SetActive(false); }},
        {"moved to an inactive one", "childrenChanged",
         [](SceneObject&, SceneObject& first) { DestroyNow(&first); },
         [](SceneObject& parent, SceneObject& first) {
             first.SetActive(false);
             parent.FindChild("second")->SetParent(&first);
         }},
        {"switched on above", "disabled",
         [](SceneObject& parent, SceneObject&) {
             parent.SetActive(false);
             parent.SetActive(true);
         },
         [](SceneObject&, SceneObject& first) { DestroyNow(&first); }},
    };
    for (const auto& [name, hook, action, begin] : cases) {
        auto& parent = SceneObject::Create("parent");
        auto& first = SceneObject::Create("first", &parent);
        auto& second = SceneObject::Create("second", &parent);
        // Both probes are enabled before their counting functions are attached, so the count
        // starts at 2.
        int enabled = 2;
        bool isWrong = false;
        for (SceneObject* child : {&first, &second}) {
            Probe& probe = AddProbe(*child);
            probe.On("enabled", [&](Probe&) { ++enabled; });
            probe.On("disabled", [&](Probe&) { --enabled; });
            probe.On("destroyed", [&](Probe& ended) { isWrong |= ended.IsActive(); });
        }
        // On adds to the functions a hook already has, so the counting one for "disabled" keeps
        // working. The action can set off the same hook again, and isDone keeps it from running
        // twice.
        first.FindComponent<Probe>()->On(hook, [&, action = action, isDone = false](Probe&) mutable {
            if (!std::exchange(isDone, true)) action(parent, first);
        });
        begin(parent, first);
        // In the first case the hook has already destroyed the parent, so DestroyNow has to bear a
        // second call for the same object.
        DestroyNow(&parent);
        // In the last case first goes off (1), then the parent takes second off (0) and on again
        // (1), and its end takes second off for good (0). If the dying first were enabled again,
        // the count would not come out even.
        EXPECT_EQ(enabled, 0) << name;
        EXPECT_FALSE(isWrong) << name;
        engine.Step(0.01f);
    }
}

TEST_F(SceneObjectTest, BecomesARectangleOnceAndForAll) {
    auto& object = SceneObject::Create("object");
    object.GetTransform().SetLocalPosition({5, 6, 7});
    // The object's transform becomes a rectangle with a default size of 100 by 100. It keeps x and
    // y of the local position as its anchored position.
    auto& rect = object.AddComponent<RectTransform>();
    EXPECT_EQ(rect.GetSize(), glm::vec2(100));
    EXPECT_EQ(rect.GetAnchoredPosition(), glm::vec2(5, 6));
    // An object has one transform. Asking for the base type or for the same type again gives back
    // the existing rectangle.
    EXPECT_EQ(&object.AddComponent<Transform>(), &rect);
    EXPECT_EQ(&object.AddComponent<RectTransform>(), &rect);

    // A RectTransform that another component brings along gets its hooks, too.
    auto& other = SceneObject::Create("other");
    other.AddComponent<Image>();
    EXPECT_TRUE(other.GetTransform().IsCreated());
}

TEST_F(SceneObjectTest, MayEndWhileItBecomesARectangle) {
    auto& object = SceneObject::Create("object");
    auto& child = SceneObject::Create("child", &object);
    // The anchor ties the child's size to its parent's. The child's hook therefore runs inside the
    // AddComponent below and destroys the object that is just being changed.
    child.AddComponent<RectTransform>().SetAnchorMax({1, 1});
    AddProbe(child).On("rectSizeChanged", [&](Probe&) { DestroyNow(&object); });
    object.AddComponent<RectTransform>();
    engine.Step(0.01f);
    EXPECT_TRUE(engine.components.Find<RectTransform>(Loaded::TemplatesToo).empty());
}

TEST_F(SceneObjectTest, ACopyThatTakesLongOutlivesPartsOfItsOriginal) {
    auto& original = SceneObject::Create("original");
    auto& child = SceneObject::Create("child", &original);
    AddProbe(original, "kept");
    AddProbe(child, "ended");
    TreeCopy copy;
    // Add makes the new objects and CopyFields fills them later. In between a part of the original
    // ends and a frame passes, so CopyFields has to pass over what is gone.
    const auto made = copy.Add(original);
    DestroyNow(&child);
    engine.Step(0.01f);
    copy.CopyFields();
    EXPECT_EQ(made->FindComponent<Probe>()->label, "kept");
}

TEST_F(SceneObjectTest, LogsWhatHooksThrowAndGoesOn) {
    const ErrorLog log;
    auto& object = SceneObject::Create("object");
    AddProbe(object).On("update", [](Probe&) { throw std::runtime_error("no luck"); });
    AddProbe(object, "next");
    engine.Step(0.01f);
    // The second probe on the same object gets its update although the first one threw.
    EXPECT_NE(Probe::TakeLog().find("next.update"), std::string::npos);
    ASSERT_EQ(log.errors.size(), 1u);
    EXPECT_EQ(log.errors[0], "object, Probe: no luck");
}

TEST_F(SceneObjectTest, FindsComponentsByBaseAroundTheObject) {
    auto& top = SceneObject::Create("top");
    auto& middle = SceneObject::Create("middle", &top);
    auto& leaf = SceneObject::Create("leaf", &middle);
    auto& off = SceneObject::Create("off", &middle);
    Probe* inTop = &AddProbe(top);
    Probe* inLeaf = &AddProbe(leaf);
    Probe* inOff = &AddProbe(off);
    off.SetActive(false);

    EXPECT_EQ(middle.FindComponent<Probe>(), nullptr);
    EXPECT_EQ(middle.FindComponentAbove<Probe>(), inTop);
    // The search begins at the object itself. The probe of the inactive object counts only with
    // InactiveToo, and middle has none, so the plain search ends at top.
    EXPECT_EQ(off.FindComponentAbove<Probe>(), inTop);
    EXPECT_EQ(off.FindComponentAbove<Probe>(Look::InactiveToo), inOff);
    EXPECT_EQ(leaf.FindComponentsAbove<Probe>(), (std::vector{inLeaf, inTop}));
    // Searches downwards also begin at the object itself and list parents before children, while
    // searches upwards list the nearest first.
    EXPECT_EQ(top.FindComponentsBelow<Probe>(), (std::vector{inTop, inLeaf}));
    EXPECT_EQ(top.FindComponentsBelow<Probe>(Look::InactiveToo), (std::vector{inTop, inLeaf, inOff}));
    EXPECT_EQ(leaf.FindComponentsBelow<Component>().size(), 2u) << "its transform, too";
    EXPECT_EQ(engine.components.Find<Probe>(), (std::vector{inTop, inLeaf}));
    EXPECT_EQ(engine.components.Find<Probe>(Loaded::InactiveToo).size(), 3u);
    EXPECT_EQ(engine.components.FindObjects("leaf"), std::vector{&leaf});
}

TEST_F(SceneObjectTest, MovesBetweenParentsAndSiblings) {
    auto& left = SceneObject::Create("left");
    auto& right = SceneObject::Create("right");
    left.GetTransform().SetLocalPosition({1, 2, 3});
    left.GetTransform().SetLocalScale({2, 2, 2});
    right.GetTransform().SetLocalRotation(RotationFromAngles({0, 90, 0}));
    auto& a = SceneObject::Create("a", &left);
    auto& b = SceneObject::Create("b", &left);
    auto& c = SceneObject::Create("c", &left);
    a.GetTransform().SetLocalPosition({1, 0, 0});

    // The order becomes c, a, b, which puts b at index 2. An index past the end, such as 99, means
    // the last place.
    c.SetSiblingIndex(0);
    EXPECT_EQ(b.GetSiblingIndex(), 2u);
    c.SetSiblingIndex(99);
    EXPECT_EQ(c.GetSiblingIndex(), 2u);

    // The world position is kept: 1 + 2 * 1 = 3 on x, and 2 and 3 on the other axes. The rotated
    // new parent changes just the local values.
    a.SetParent(&right);
    EXPECT_LT(glm::distance(a.GetTransform().GetPosition(), glm::vec3(3, 2, 3)), 1e-5f);
    EXPECT_LT(glm::distance(a.GetTransform().GetScale(), glm::vec3(2, 2, 2)), 1e-5f);
    // With false the local values are kept instead, so b stays at zero below its new parent.
    b.SetParent(&right, false);
    EXPECT_EQ(b.GetTransform().GetLocalPosition(), glm::vec3(0));
    // a already lies below right, so this would close a circle. The call is refused and right
    // stays without a parent.
    right.SetParent(&a);
    EXPECT_EQ(right.GetParent(), nullptr) << "an object can't go below itself";
    SceneObject::Create("deep", &a);
    // FindChild takes a path below the object, without the object's own name, while GetPath begins
    // with the topmost name.
    EXPECT_EQ(right.FindChild("a/deep")->GetPath(), "right/a/deep");
    EXPECT_EQ(right.FindChild("a/none"), nullptr);
}

TEST_F(SceneObjectTest, TellsTheApplicationsPauseToActiveObjects) {
    AddProbe(SceneObject::Create("on"), "on");
    auto& off = SceneObject::Create("off");
    AddProbe(off, "off");
    off.SetActive(false);
    Probe::TakeLog();
    engine.SetPaused(true);
    // The repeated call changes nothing and so isn't passed on. The inactive object hears of
    // neither pause nor return.
    engine.SetPaused(true);
    engine.SetPaused(false);
    EXPECT_EQ(Probe::TakeLog(), "on.paused on.resumed ");
}

TEST(EngineTest, RunsAFrameInOrder) {
    Engine engine;
    constexpr std::pair<Phase, const char*> phases[] = {
        {Phase::Input, "input "},         {Phase::FixedStep, "fixed "}, {Phase::Events, "events "},
        {Phase::Animators, "animators "}, {Phase::Canvas, "canvas "},   {Phase::Cameras, "cameras "},
    };
    for (const auto& [phase, name] : phases)
        engine.At(phase).Add(nullptr, [name = name] { Probe::log += name; });
    auto& probe = SceneObject::Create("object").AddComponent<Probe>();
    // The tween takes ten seconds, so it still runs in the frame that is compared.
    engine.tweens.Value(nullptr, 0.0f, 1.0f, 10, [](float) { Probe::log += "tweens "; });
    // Gets the start hook out of the way, so the compared frame shows just what recurs.
    engine.Step(0.01f);
    // The delay of 0.02 ends within the next frame of 0.03 seconds. The probe still gets its
    // update and lateUpdate there and ends before the Canvas phase.
    Destroy(&probe, 0.02f);
    StartRoutine(probe, []() -> Routine {
        co_await NextFrame();
        Probe::log += "routine ";
    });
    // The host owns this routine because the probe is already gone when the frame ends.
    StartRoutine(engine.routines.GetHost(), []() -> Routine {
        co_await EndOfFrame();
        Probe::log += "end ";
    });
    Probe::TakeLog();
    engine.Step(0.03f);
    EXPECT_EQ(Probe::TakeLog(),
              "input fixedUpdate fixed events update routine tweens animators lateUpdate disabled destroyed "
              "canvas cameras end ");
}

TEST(EngineTest, SkipsHandlersOfAPhaseWhoseOwnerHasDiedInIt) {
    Engine engine;
    const Ref<Probe> probe = &SceneObject::Create("object").AddComponent<Probe>();
    int calls = 0;
    // The first handler destroys the owner of both. If the second still ran, it would use a Ref
    // that has turned to none, and calls would be 2.
    const auto end = [&] {
        ++calls;
        DestroyNow(&probe->GetSceneObject());
    };
    engine.At(Phase::Events).Add(probe.Get(), end);
    engine.At(Phase::Events).Add(probe.Get(), end);
    engine.Step(0.01f);
    engine.Step(0.01f);
    EXPECT_EQ(calls, 1);
}

TEST(EngineTest, RunsTheLastHooksWhenItEnds) {
    {
        Engine engine;
        SceneObject::Create("kept").AddComponent<Probe>().label = "kept";
        // Kept objects end after those of the scenes, although this one was created first.
        engine.scenes.Keep(*engine.components.FindObjects("kept").front());
        SceneObject::Create("object").AddComponent<Probe>();
        Probe::TakeLog();
    }
    EXPECT_EQ(Probe::TakeLog(), "disabled destroyed kept.disabled kept.destroyed ");
}

TEST(EngineTest, CutsLongFramesButNotRealTime) {
    Engine engine;
    // A frame that took two seconds moves the scaled time by a third of a second at most, while
    // the real time gets the full two.
    engine.Run(2);
    EXPECT_FLOAT_EQ(engine.time.frame, 1.0f / 3);
    EXPECT_NEAR(engine.time.realSeconds, 2, 1e-6);
    engine.time.utcClock = [] { return int64_t{5}; };
    EXPECT_EQ(engine.time.utcClock(), 5);
    // 2020-01-01
    EXPECT_GT(ReadSystemClock(), 637'134'336'000'000'000);
}

TEST_F(SceneObjectTest, AnErrorOfEveryFrameIsToldOnceUntilItHasStayedAway) {
    Probe& probe = SceneObject::Create("object").AddComponent<Probe>();
    bool fails = true;
    probe.On("update", [&fails](Probe&) {
        if (fails) throw std::runtime_error("no luck");
    });
    const ErrorLog log;
    // The hook reads fails by reference, so setting wish changes what it does in the frames that
    // follow. A hundred frames of 0.01 make one second.
    const auto run = [this](bool value, bool& wish) {
        wish = value;
        for (int i = 0; i < 100; ++i) engine.Step(0.01f);
    };
    run(true, fails);
    EXPECT_EQ(log.errors, std::vector<std::string>{"object, Probe: no luck"});
    // A second without the error is enough for the next one to be logged again as new.
    run(false, fails);
    run(true, fails);
    EXPECT_EQ(log.errors.size(), 2u);
}

TEST_F(SceneObjectTest, WhatFailsToFollowTheScreenDoesntReachTheMainLoop) {
    int followed = 0;
    // The first handler's error must neither keep the second from running nor leave SetScreen. It
    // has no owner, so the log shows the bare message.
    engine.screenChanged.Add(nullptr, [] { throw std::runtime_error("too small"); });
    engine.screenChanged.Add(nullptr, [&followed] { ++followed; });
    const ErrorLog log;
    engine.SetScreen({10, 10});
    EXPECT_EQ(log.errors, std::vector<std::string>{"too small"});
    EXPECT_EQ(followed, 1);
}

TEST_F(SceneObjectTest, AComponentThatEndsItselfAtOnceHearsNothingMore) {
    SceneObject& object = SceneObject::Create("object");
    object.SetActive(false);
    // The object is inactive, so the function is in place before the created hook runs. The
    // component ends before it was ever enabled and therefore gets no disabled hook either.
    object.AddComponent<Probe>().On("created", [](Probe& probe) { DestroyNow(&probe); });
    Probe::TakeLog();
    object.SetActive(true);
    engine.Step(0.01f);
    EXPECT_EQ(Probe::TakeLog(), "created destroyed ");
}

TEST_F(SceneObjectTest, FindsAtAnyDepthChildAfterChild) {
    SceneObject& root = SceneObject::Create("root");
    SceneObject& first = SceneObject::Create("first", &root);
    SceneObject& deep = SceneObject::Create("Label", &SceneObject::Create("deep", &first));
    SceneObject::Create("Label", &SceneObject::Create("second", &root));
    // An object's own children are compared first, then the search goes down into one child after
    // the other. The label three levels down in first therefore comes before the one two levels
    // down in second.
    EXPECT_EQ(root.FindDeepChild("Label"), &deep);
    EXPECT_EQ(root.FindDeepChild("deep/Label"), &deep);
    SceneObject& own = SceneObject::Create("Label", &root);
    // The new label is the last child of root, yet it wins because it lies directly below.
    EXPECT_EQ(root.FindDeepChild("Label"), &own);
}

}  // namespace
}  // namespace engine
