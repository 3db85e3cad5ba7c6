/*
 * Tests the stack that holds the open dialogs: which one has focus, what is drawn, how dark the
 * back screen is, and when the interface is locked. The fixture opens small dialogs in a stack
 * built from the real template, and a root screen records whether it is covered. Single tests fix
 * one rule each, such as closing in any order or recovering from an exception. The long random
 * test then checks these rules together, by computing the expected state from the list of open
 * dialogs.
 */
#include <random>
#include <ranges>

#include "engine/core/Log.h"
#include "engine/types/DefineType.h"
#include "ui/UiTest.h"
#include "ui/controls/KeyController.h"
#include "ui/dialogs/AndroidEscapeKeyHandler.h"
#include "ui/dialogs/ManagerScreenback.h"
#include "ui/dialogs/UIControlStack.h"

#include <Paths.h>

namespace ui {
namespace {

// A dialog whose two hooks let a test act, or fail, in the middle of its start or show. The hooks
// are static, so SecondDialog shares them.
class FirstDialog : public UIControl {
public:
    // These two are called once, by the next dialog that is shown or started.
    static inline std::function<void()> whenShown, whenStarted;

    void OnStart() override {
        // The hook is emptied before it is called. An action that opens another dialog would
        // otherwise run again for that one, and so on without end, and one that throws would stay
        // behind for the next dialog.
        if (const auto action = std::exchange(whenStarted, {})) action();
    }

protected:
    void OnShow(bool animated) override {
        UIControl::OnShow(animated);
        if (const auto action = std::exchange(whenShown, {})) action();
    }

    ENGINE_CLASS(FirstDialog, (UIControl))
};
// Derives from FirstDialog, so a search for FirstDialog finds it too, while the stack can still
// remove it by its own type.
class SecondDialog : public FirstDialog {
    ENGINE_CLASS(SecondDialog, (FirstDialog))
};
// No template is added for this one, so opening it fails.
class MissingDialog : public UIControl {
    ENGINE_CLASS(MissingDialog, (UIControl))
};

// Lies under all dialogs and notes whether the stack has it enabled, that is, not fully covered.
class RootScreen : public UIControlStackBaseItem {
public:
    bool isSeen = true;
    void OnEnableInStack() override { isSeen = true; }
    void OnDisableInStack() override { isSeen = false; }

    ENGINE_CLASS(RootScreen, (UIControlStackBaseItem))
};

ENGINE_TYPE(FirstDialog);
ENGINE_TYPE(SecondDialog);
ENGINE_TYPE(MissingDialog);
ENGINE_TYPE(RootScreen);

// The game's own stack, with dialogs of 200 x 200 units in the middle.
struct DialogStackTest : UiTest {
    // The folder comes first, since "Screen" extends a template from it. The dialogs are stored as
    // "UIControls/" plus the name of their class, which is where the stack looks for them.
    DialogStackTest() {
        engine.resources.AddFolder(paths::Templates());
        for (const char* name : {"FirstDialog", "SecondDialog"}) {
            const std::string component = std::string(R"({ ")") + name;
            Add("UIControls/" + std::string(name),
                component + R"(": {}, "rect": "center 200 200", "UIHitBox": {}, "UIControlFader": {},
                "AndroidEscapeKeyHandler": {} })");
        }
        Add("Screen", R"({ "extends": "Dialogs/Stack", "KeyController": {}, "RootScreen": {},
            "UIControlStack": { "rootItem": "." } })");
        stack = &engine::Instantiate(engine.resources.Load<UIControlStack>("Screen"));
        UIControlStack::ChangeActive(stack, false);
        root = stack->GetSceneObject().FindComponent<RootScreen>();
    }

    template <class T>
    T& Open(DialogMode mode, bool isAnimation = false) {
        return stack->Create<T>(mode, true, isAnimation);
    }
    // Returns the opacity of both back screens together, outside of all dialogs.
    float GetDarkness() const {
        // Light passes both screens in turn, so the remainders are multiplied. With opacities of
        // 0.4 and 0.5 the result is 1 - 0.6 * 0.5 = 0.7, the same as for a single screen of 0.7.
        float light = 1;
        for (const auto* back : stack->GetSceneObject().FindComponentsBelow<BackWithHole>())
            light *= 1 - back->GetColor().a;
        return 1 - light;
    }

    UIControlStack* stack;
    RootScreen* root;
};

TEST_F(DialogStackTest, DialogsLieOverEachOther) {
    EXPECT_TRUE(stack->IsEmpty());
    auto& first = Open<FirstDialog>(DialogMode::Popup);
    // The depth grows by two with each open dialog, from 12 to 14.
    EXPECT_EQ(stack->GetLastCanvasDepth(), 12);
    auto& second = Open<SecondDialog>(DialogMode::Popup);
    EXPECT_EQ(stack->GetLastCanvasDepth(), 14);
    EXPECT_FALSE(first.IsFocus());
    EXPECT_TRUE(second.IsFocus());
    // The search goes from the top, and the upper dialog matches as a derived class.
    EXPECT_EQ(stack->GetControl<FirstDialog>(), &second);
    EXPECT_TRUE(stack->HasControl<FirstDialog>());
    second.Hide(false);
    EXPECT_TRUE(first.IsFocus());
    EXPECT_EQ(stack->GetControl<FirstDialog>(), &first);
    EXPECT_THROW(Open<MissingDialog>(DialogMode::Popup), std::runtime_error);
    // The failed attempt must not leave an entry behind.
    EXPECT_EQ(stack->GetStack(true).size(), 1);
    stack->HideAll(false);
    // Closed dialogs leave the hierarchy a frame later, so the children are counted after a wait.
    Wait(0.02f);
    EXPECT_TRUE(stack->IsEmpty());
    EXPECT_EQ(stack->GetSceneObject().GetChildren().size(), 1);
}

TEST_F(DialogStackTest, TheScreenNeverFlickersBetweenThem) {
    Open<FirstDialog>(DialogMode::Popup, true);
    Wait(0.5f);
    EXPECT_FLOAT_EQ(GetDarkness(), 0.7f);
    auto& second = Open<SecondDialog>(DialogMode::Popup, true);
    // Follows 30 frames of 0.02 seconds, longer than a transition takes. While one back screen
    // replaces the other, both are partly visible, and their joint darkness must stay at 0.7
    // throughout.
    const auto watch = [&] {
        for (int frame = 0; frame < 30; ++frame) {
            EXPECT_NEAR(GetDarkness(), 0.7f, 0.004f) << "in frame " << frame;
            Wait(0.02f);
        }
    };
    watch();
    second.Hide();
    watch();
    stack->GetControl<FirstDialog>()->Hide();
    Wait(0.5f);
    EXPECT_EQ(GetDarkness(), 0);
}

TEST_F(DialogStackTest, TheDarkClosesAPopupAlone) {
    for (const auto& [mode, isClosed] : {std::pair(DialogMode::Tutorial, false), {DialogMode::Popup, true}}) {
        Open<FirstDialog>(mode);
        Wait(0.02f);
        // The dialog covers 100 to 300 by 200 to 400, so this tap hits it and the one at 10, 10
        // hits the dark around it.
        Tap({200, 300});
        EXPECT_FALSE(stack->IsEmpty());
        Tap({10, 10});
        EXPECT_EQ(stack->IsEmpty(), isClosed);
        // Clears away the tutorial that the tap couldn't close, so that the next pass starts
        // empty.
        stack->HideAll(false);
    }
}

// The second of two quick taps was meant for what lies below the new dialog.
TEST_F(DialogStackTest, NothingAnswersBeforeItIsShown) {
    Add("Button", R"({ "rect": "center 100 100", "UIHitBox": {}, "UIButton": {} })");
    auto& dialog = Open<FirstDialog>(DialogMode::Popup, true);
    int clicks = 0;
    engine::Instantiate(engine.resources.Load<UIButton>("Button"), &dialog)
        .eventClick.Add(nullptr, [&](UIButton&) { clicks++; });
    // During the fade-in neither the button nor the back screen may react. The same two taps work
    // after the wait.
    Tap({200, 300});
    Tap({10, 10});
    EXPECT_EQ(clicks, 0);
    EXPECT_FALSE(dialog.IsHidden());
    Wait(0.5f);
    Tap({200, 300});
    EXPECT_EQ(clicks, 1);
    Tap({10, 10});
    EXPECT_TRUE(dialog.IsHidden());
}

TEST_F(DialogStackTest, OneEscapeClosesTheTopAlone) {
    auto& first = Open<FirstDialog>(DialogMode::Popup);
    Open<FirstDialog>(DialogMode::Popup);
    Open<FirstDialog>(DialogMode::Popup);
    Wait(0.02f);
    Key(KeyController::escape);
    EXPECT_EQ(stack->GetStack(true).size(), 2);
    stack->LockInterface();
    // Locks of this kind aren't counted: the single unlock below lifts both.
    stack->LockInterface();
    Key(KeyController::escape);
    EXPECT_EQ(stack->GetStack(true).size(), 2);
    stack->UnlockInterface();
    Key(KeyController::escape);
    EXPECT_EQ(stack->GetControl<FirstDialog>(), &first);
}

TEST_F(DialogStackTest, WhatIsCoveredIsNotDrawn) {
    Open<FirstDialog>(DialogMode::Popup);
    const auto below = engine::Ref(stack->GetLastItem());
    auto& full = Open<FirstDialog>(DialogMode::Fullscreen, true);
    // The new dialog is still partly transparent, so what lies below has to be drawn until the
    // fade is over.
    EXPECT_TRUE(below->GetCanvas()->IsEnabled());
    Wait(0.5f);
    EXPECT_FALSE(below->GetCanvas()->IsEnabled());
    EXPECT_FALSE(root->isSeen);
    // This is true for the dialog that is covered, not for the one that covers it.
    EXPECT_TRUE(below->Owner->IsCoverOtherScreen());
    full.Hide();
    // The lower dialog returns as soon as the hiding begins, because it shows through the fade.
    EXPECT_TRUE(below->GetCanvas()->IsEnabled());
    EXPECT_TRUE(root->isSeen);
    EXPECT_FALSE(below->Owner->IsCoverOtherScreen());

    // The screen below also returns if the covering dialog is removed without being hidden.
    Open<SecondDialog>(DialogMode::Fullscreen);
    EXPECT_FALSE(root->isSeen);
    // The type is matched exactly enough to leave the FirstDialog below alone.
    stack->RemoveFromHierarchy(true, {&SecondDialog::StaticType()});
    EXPECT_TRUE(root->isSeen);
    EXPECT_TRUE(below->GetCanvas()->IsEnabled());
    stack->RemoveFromHierarchy(true, {&FirstDialog::StaticType()});
    EXPECT_EQ(GetDarkness(), 0);
    EXPECT_TRUE(stack->IsEmpty());
}

// Dialogs may open in this stack while that of a battle is the active one.
TEST_F(DialogStackTest, WhatIsShownMeanwhileCoversTheRestAfterwards) {
    // A second stack of the same kind becomes the active one, while Open keeps using the first.
    UIControlStack::ChangeActive(&engine::Instantiate(engine.resources.Load<UIControlStack>("Screen")),
                                 false);
    Open<FirstDialog>(DialogMode::Fullscreen);
    UIControlStack::ChangeActive(stack, false);
    // After the switch the stack must take account of the dialog it received while it was
    // inactive.
    Wait(0.02f);
    EXPECT_FALSE(root->isSeen);
    stack->HideAll(false);
    EXPECT_TRUE(root->isSeen);
}

TEST_F(DialogStackTest, WhatLiesOverAClosedOneGoesOn) {
    auto& lower = Open<FirstDialog>(DialogMode::Fullscreen);
    auto& upper = Open<SecondDialog>(DialogMode::Popup);
    Wait(0.02f);
    // With the fullscreen dialog gone from the middle, a popup alone remains, which doesn't hide
    // the root. The popup must keep its focus and its dark back screen.
    lower.Hide(false);
    Wait(0.02f);
    EXPECT_TRUE(root->isSeen);
    EXPECT_TRUE(upper.IsFocus());
    EXPECT_FLOAT_EQ(GetDarkness(), 0.7f);
    Key(KeyController::escape);
    Wait(0.5f);
    EXPECT_TRUE(stack->IsEmpty());
    EXPECT_EQ(GetDarkness(), 0);
}

TEST_F(DialogStackTest, DialogsMayCloseInAnyOrder) {
    auto& lowest = Open<FirstDialog>(DialogMode::Popup);
    auto& lower = Open<FirstDialog>(DialogMode::Popup);
    auto& upper = Open<FirstDialog>(DialogMode::Popup);
    // Removes the middle one first, so closing the upper one has to find the lowest as its
    // successor, not the entry that was directly below it at the start.
    lower.Hide(false);
    Wait(0.04f);
    upper.Hide(false);
    EXPECT_EQ(stack->GetControl<FirstDialog>(), &lowest);
    EXPECT_TRUE(lowest.IsFocus());
    EXPECT_FLOAT_EQ(GetDarkness(), 0.7f);
    // The lowest dialog still has the depth 12, so a new one has to lie above that even after
    // others have gone.
    EXPECT_GT(Open<FirstDialog>(DialogMode::Popup)
                  .GetSceneObject()
                  .FindComponentAbove<UIControlStackItem>()
                  ->GetUiCamera()
                  ->depth,
              12);
    // A dialog that closes while the next one opens leaves nothing behind.
    stack->HideAll(false);
    auto& old = Open<FirstDialog>(DialogMode::Popup);
    auto& fresh = Open<FirstDialog>(DialogMode::Popup, true);
    Wait(0.1f);
    // Both back screens are in use at this moment, and each has to be cleared although the dialogs
    // close in the middle of their exchange.
    old.Hide();
    fresh.Hide();
    Wait(0.6f);
    EXPECT_EQ(GetDarkness(), 0);
    EXPECT_TRUE(stack->IsEmpty());
}

TEST_F(DialogStackTest, TheDarkComesBackUnderADialogWithoutIt) {
    auto& card = Open<FirstDialog>(DialogMode::Popup);
    auto& shop = Open<FirstDialog>(DialogMode::FullscreenTransparentCustom);
    // Opening and closing a popup over the shop moves the back screen away from the card. It must
    // find its way back when the shop closes, and react to taps again.
    Open<SecondDialog>(DialogMode::Popup).Hide(false);
    shop.Hide(false);
    Wait(0.5f);
    EXPECT_FLOAT_EQ(GetDarkness(), 0.7f);
    Tap({10, 10});
    EXPECT_TRUE(card.IsHidden());
}

TEST_F(DialogStackTest, WhatADialogOpensAtItsEndComesBeforeTheNext) {
    auto& question = Open<FirstDialog>(DialogMode::Popup);
    question.HideCompleteEvent.Add(stack, [&](UIControl&) { Open<FirstDialog>(DialogMode::Popup); });
    // The hiding is still running when the next dialog opens, which completes it. The handler then
    // opens its own dialog, and this has to go below the SecondDialog: when that one closes, a
    // single dialog is left, and it has the focus.
    question.Hide();
    Open<SecondDialog>(DialogMode::Popup).Hide(false);
    ASSERT_EQ(stack->GetStack(true).size(), 1);
    EXPECT_TRUE(stack->GetLastItem()->Owner->IsFocus());
}

TEST_F(DialogStackTest, ADialogThatFailsLeavesNoTrace) {
    std::string errors;
    // The sink refers to the local string, so the former one has to be put back before the test
    // ends.
    const auto before = engine::SetLogSink(
        [&](engine::LogLevel, std::string_view text) { errors += std::string(text) + "\n"; });
    const auto fail = [] { throw std::runtime_error("no text"); };
    // Every failing dialog takes a lock first if it gets that far, to show that the lock goes with
    // it.
    const auto lock = [&](UIControl& dialog) { stack->LockInterfaceAuto(dialog); };
    auto& below = Open<FirstDialog>(DialogMode::Popup);
    Wait(0.02f);
    // The number of children with one dialog open is the measure for leftovers after each step.
    const size_t count = stack->GetSceneObject().GetChildren().size();
    // The steps fail at different points: 0 at the missing template, 1 in OnShow, 2 in OnStart, 3
    // in the callback that sets up the dialog, and 4 long after it was shown.
    for (int step = 0; step < 5; ++step) {
        SCOPED_TRACE(step);
        errors.clear();
        bool isThere = false;
        // Show returns a null pointer after a failure instead of throwing, which makes isThere
        // false.
        if (step == 0) isThere = stack->Show<MissingDialog>(DialogMode::Fullscreen, lock);
        if (step == 1) FirstDialog::whenShown = fail;
        if (step == 2) FirstDialog::whenStarted = fail;
        if (step > 0 && step < 4)
            isThere = stack->Show<SecondDialog>(DialogMode::Fullscreen, [&](SecondDialog& dialog) {
                lock(dialog);
                if (step == 3) fail();
            });
        // Here the dialog fails only after it was open for a while.
        if (step == 4) {
            auto* const dialog = stack->Show<SecondDialog>(DialogMode::Fullscreen, lock);
            Wait(0.5f);
            // Attempt runs an action on behalf of an open dialog, and removes the dialog if the
            // action throws.
            isThere = UIControlStack::Attempt(*dialog, fail);
        }
        EXPECT_FALSE(isThere);
        EXPECT_EQ(errors, step == 0 ? "The dialog MissingDialog has failed, and was removed: There is no "
                                      "template UIControls/MissingDialog\n"
                                    : "The dialog SecondDialog has failed, and was removed: no text\n");
        // The stack is usable again at once, without waiting for a frame.
        EXPECT_TRUE(below.IsFocus());
        EXPECT_FALSE(below.IsCoverOtherScreen());
        EXPECT_FALSE(stack->IsInterfaceLocked());
        // The failed dialog doesn't end the lock of the next one.
        auto* const next = stack->Show<SecondDialog>(DialogMode::Popup, lock);
        // Gives a belated cleanup of the failed dialog time to show itself by releasing the wrong
        // lock.
        Wait(0.5f);
        EXPECT_TRUE(stack->IsInterfaceLocked());
        next->Hide(false);
        Wait(0.02f);
        EXPECT_TRUE(root->isSeen);
        EXPECT_FLOAT_EQ(GetDarkness(), 0.7f);
        EXPECT_EQ(stack->GetSceneObject().GetChildren().size(), count);
    }
    // At the end the back key must still reach the dialog that was there from the beginning.
    Key(KeyController::escape);
    EXPECT_TRUE(below.IsHidden());
    engine::SetLogSink(before);
}

// Opening a dialog completes the hiding of the previous one, whose handlers may fail.
TEST_F(DialogStackTest, ADialogOpensWhateverFailsWhenThePreviousOneHides) {
    std::string errors;
    const auto before = engine::SetLogSink(
        [&](engine::LogLevel, std::string_view text) { errors += std::string(text) + "\n"; });
    auto& previous = Open<FirstDialog>(DialogMode::Popup);
    previous.HideCompleteEvent.Add(nullptr, [](UIControl&) { throw std::runtime_error("no text"); });
    stack->LockInterfaceAuto(previous);
    previous.Hide();
    // The exception of the old dialog's handler is logged on its own and doesn't count against the
    // new dialog. The old dialog's lock must be released in spite of it.
    EXPECT_TRUE(stack->Show<SecondDialog>(DialogMode::Popup, [](SecondDialog&) {}));
    EXPECT_FALSE(stack->IsInterfaceLocked());
    EXPECT_EQ(errors, "no text\n");
    engine::SetLogSink(before);
}

// After any sequence of random actions, visibility, focus and back screen must fit the dialogs that are open.
TEST_F(DialogStackTest, FitsTogetherAfterEverything) {
    auto& target = Make<UIButton>(R"({ "rect": "center 100 50 0 200", "UIHitBox": {}, "UIButton": {} })");
    const auto& lock = *stack->GetSceneObject().FindDeepChild("LockCanvas");
    auto& battle = engine::Instantiate(engine.resources.Load<UIControlStack>("Screen"));
    constexpr DialogMode modes[] = {DialogMode::Popup, DialogMode::FullscreenTransparentCustom,
                                    DialogMode::Fullscreen, DialogMode::PopupWithPanel};
    // The seed is fixed and the numbers are used directly, so a failing step can be repeated. An
    // additional draw anywhere changes all the steps after it.
    std::mt19937 random(1);
    // Is true once in "of" times on average.
    const auto chance = [&](size_t of) { return random() % of == 0; };
    const auto open = [&]() -> UIControl& {
        const DialogMode mode = modes[random() % std::size(modes)];
        const bool isAnimated = chance(2);
        return chance(2) ? Open<FirstDialog>(mode, isAnimated) : Open<SecondDialog>(mode, isAnimated);
    };
    // Carries out one of ten kinds of action. Opening has three numbers and hiding two, so that
    // the stack grows but is also emptied often. Some numbers do nothing at times, such as hiding
    // when no dialog is open.
    const auto act = [&](size_t what) {
        const auto items = stack->GetStack(true);
        if (what < 3) {
            // The hook opens a second dialog while the first is still being shown. It is used up
            // before it is called, so the chain ends there.
            if (chance(6)) FirstDialog::whenShown = [&] { open(); };
            auto& dialog = open();
            // Some dialogs open another one when they are shown or hidden.
            if (chance(4)) dialog.HideCompleteEvent.Add(stack, [&](UIControl&) { open(); });
        } else if (what < 5 && !items.empty()) {
            items[random() % items.size()]->Hide(chance(2));
        } else if (what == 5) {
            stack->RemoveFromHierarchy(true, {&SecondDialog::StaticType()});
        } else if (what == 6) {
            chance(2) ? stack->ShowHint(target.GetRect()) : stack->HideHint();
        } else if (what == 7 && chance(3)) {
            stack->HideAll(chance(2));
        } else if (what == 8) {
            // Leaves the stack inactive for a moment, perhaps in the middle of a transition, and
            // returns to it.
            UIControlStack::ChangeActive(&battle, false);
            Wait(0.1f);
            UIControlStack::ChangeActive(stack, false);
        } else if (what == 9) {
            const auto fail = [] { throw std::runtime_error("on purpose"); };
            FirstDialog::whenStarted = fail;
            stack->Show<FirstDialog>(modes[random() % std::size(modes)], [&](FirstDialog&) {
                if (chance(2)) fail();
            });
            // If the setup callback fails first, the hook may still be set. It would then throw in
            // a later dialog that is opened without the protection of Show.
            FirstDialog::whenStarted = {};
        }
    };
    // Compares the stack with what its open dialogs demand. It needs all transitions to be over.
    // The ASSERT macros leave only this lambda, so the loop below has to ask for HasFatalFailure
    // itself.
    const auto check = [&] {
        const auto items = stack->GetStack(true);
        const auto fromBelow = stack->GetStack(false);
        // With true the list starts at the top, with false at the bottom.
        ASSERT_TRUE(std::ranges::equal(items, fromBelow | std::views::reverse));
        // A control that was closed but not removed would make this number larger.
        ASSERT_EQ(stack->GetSceneObject().FindComponentsBelow<UIControl>(engine::Look::InactiveToo).size(),
                  items.size());
        float darkness = 0;
        bool isSeen = true;
        // Going down from the top, everything is seen up to and including the first dialog that
        // isn't transparent. The darkness is that of the uppermost dialog with a back screen: if
        // the top one has 0 and the next 0.7, 0.7 is expected.
        for (const auto& item : items) {
            ASSERT_EQ(item->Owner->IsFocus(), item == items.front());
            ASSERT_EQ(item->GetCanvas()->IsEnabled(), isSeen);
            isSeen = isSeen && item->Settings.IsTransparent();
            if (darkness == 0) darkness = item->Settings.BackAlpha;
        }
        ASSERT_EQ(root->isSeen, isSeen);
        ASSERT_FLOAT_EQ(GetDarkness(), darkness);
        const bool hasHint = stack->HasControl<BackscreenDialog>();
        ASSERT_EQ(stack->IsInterfaceLocked(), hasHint);
        ASSERT_EQ(lock.IsActive(), hasHint);
        // A hint locks the interface, so the back key isn't tried then.
        if (items.empty() || hasHint) return;
        // The check itself closes the top dialog, so the following steps continue without it.
        Key(KeyController::escape);
        // The item may already be gone after the key, which counts as closed.
        ASSERT_TRUE(!items.front() || items.front()->Owner->IsHidden()) << "the back key did nothing";
    };
    for (int step = 0; step < 2000 && !HasFatalFailure(); ++step) {
        SCOPED_TRACE(step);
        act(random() % 10);
        // Waits 0 to 0.22 seconds, less than a fade, so that many actions interrupt the ones
        // before.
        Wait(0.02f * static_cast<float>(random() % 12));
        if (!chance(4)) continue;
        // Leaves time for dialogs that open further dialogs when they close, until everything is
        // at rest.
        Wait(1.5f);
        check();
    }
}

TEST_F(DialogStackTest, AHintWaitsForItsTarget) {
    auto& button = Make<UIButton>(R"({ "rect": "center 100 50 0 200", "UIHitBox": {}, "UIButton": {} })");
    button.m_OnClick.Add(nullptr, [this] { log += "click "; });
    stack->ShowHint(button.GetRect());
    Wait(0.5f);
    EXPECT_TRUE(stack->IsInterfaceLocked());
    stack->ShowHint(button.GetRect());
    // Asking again for the same target doesn't stack a second hint.
    EXPECT_EQ(stack->GetStack(true).size(), 1);
    // This tap misses the target, which lies 200 above the middle. It must neither reach the
    // button nor end the hint.
    Tap({200, 300});
    EXPECT_EQ(TakeLog(), "");
    EXPECT_FALSE(stack->IsEmpty());
    // The tap on the target gets through in spite of the lock, and also ends the hint.
    Tap({200, 500});
    EXPECT_EQ(TakeLog(), "click ");
    Wait(0.5f);
    EXPECT_TRUE(stack->IsEmpty());
    EXPECT_FALSE(stack->IsInterfaceLocked());
    // The lock ends if its target is destroyed.
    stack->ShowHint(button.GetRect());
    engine::DestroyNow(&button.GetSceneObject());
    Wait(0.5f);
    Tap({10, 10});
    Wait(0.5f);
    EXPECT_FALSE(stack->IsInterfaceLocked());
}

TEST_F(DialogStackTest, ALockEndsWithItsDialog) {
    auto& removed = Open<SecondDialog>(DialogMode::Popup);
    stack->LockInterfaceAuto(removed, {nullptr, [this] { log += "before "; }},
                             {nullptr, [this] { log += "after "; }});
    // Removal skips the usual hiding, yet the lock has to end with the dialog.
    stack->RemoveFromHierarchy(true, {&SecondDialog::StaticType()});
    Wait(0.02f);
    EXPECT_FALSE(stack->IsInterfaceLocked());
    auto& hidden = Open<SecondDialog>(DialogMode::Popup);
    stack->LockInterfaceAuto(hidden, {nullptr, [this] { log += "before "; }},
                             {nullptr, [this] { log += "after "; }});
    hidden.Hide(false);
    EXPECT_FALSE(stack->IsInterfaceLocked());
    // Both locks have ended, but the log has one pair of callbacks, not two.
    EXPECT_EQ(TakeLog(), "before after ");
    // This lock belongs to no dialog. The frame that follows shows that the earlier ones don't
    // release it late.
    stack->LockInterface();
    Wait(0.02f);
    EXPECT_TRUE(stack->IsInterfaceLocked());
}

// The back key can't cut a celebration short, but it closes the dialogs that were opened over it.
TEST_F(DialogStackTest, TheBackKeyClosesWhatLiesOverALock) {
    auto& result = Open<FirstDialog>(DialogMode::Fullscreen);
    // The lock belongs to the lowest dialog, so the two opened over it can still be closed by the
    // back key, and it can't.
    stack->LockInterfaceAuto(result);
    auto& shop = Open<FirstDialog>(DialogMode::Fullscreen);
    auto& question = Open<FirstDialog>(DialogMode::Popup);
    Wait(0.02f);
    // Goes from the top down, with time in between for each to finish hiding.
    for (const UIControl* top : {&question, &shop}) {
        EXPECT_FALSE(top->IsHidden());
        Key(KeyController::escape);
        EXPECT_TRUE(top->IsHidden());
        Wait(1);
    }
    Key(KeyController::escape);
    EXPECT_FALSE(result.IsHidden());
    // A payment that holds a lock can't be left by the back key, either.
    auto& payment = Open<FirstDialog>(DialogMode::Popup);
    stack->LockInterfaceAuto(payment);
    Wait(0.02f);
    Key(KeyController::escape);
    EXPECT_FALSE(payment.IsHidden());
}

TEST_F(DialogStackTest, NothingPilesUp) {
    // Inactive components count too, since objects kept for reuse could pile up unseen.
    const auto count = [&] {
        return stack->GetSceneObject()
            .FindComponentsBelow<engine::Component>(engine::Look::InactiveToo)
            .size();
    };
    size_t before = 0;
    for (int i = 0; i < 200; ++i) {
        Open<FirstDialog>(DialogMode::Popup, i % 2 == 0);
        stack->HideAll(false);
        Wait(0.02f);
        // The measure is taken after eleven rounds, so that whatever is created once and kept is
        // included. The 189 rounds that follow, animated and not, may add nothing to it.
        if (i == 10) before = count();
    }
    EXPECT_EQ(count(), before);
}

}  // namespace
}  // namespace ui
