/*
 * Checks that a confirmation dialog gives exactly one answer, that a menu asks before it carries
 * out certain commands, and that bubbles go away when dialogs come or go. The fixture loads the
 * stack from the real templates, makes it the active one and supplies a small dialog template.
 * Answers are written to the log, and they are told when the dialog has been hidden, not when a
 * button is pressed.
 */
#include "engine/scene/ComponentLists.h"
#include "ui/UiTest.h"
#include "ui/dialogs/CustomHint.h"
#include "ui/dialogs/UIConfirmationDialog.h"
#include "ui/dialogs/UIControlStack.h"

#include <Paths.h>

namespace ui {
namespace {

using Button = CustomHint::TypeButton;

struct ConfirmationTest : UiTest {
    // The order matters: the stack's template can't be loaded before its folder is added. The
    // hider ends a transition within the call, so most tests can read the log without waiting.
    ConfirmationTest() {
        engine.resources.AddFolder(paths::Templates());
        AddDialog("UIControlHider");
        stack = &engine::Instantiate(engine.resources.Load<UIControlStack>("Dialogs/Stack"));
        UIControlStack::ChangeActive(stack, false);
    }
    // A test may call this again with another fader under the same path, as TheFirstAnswerCounts
    // does to get a dialog that takes time to close.
    void AddDialog(const std::string& fader) {
        Add("UIControls/UIConfirmationDialog", R"({ "rect": "center 300 200", ")" + fader + R"(": {},
            "UIConfirmationDialog": { "messageText": "Message", "titleText": "Title", "buttonText": "Label", "buttonImage": "Ok" },
            "children": { "Message": { "Text": "" }, "Title": { "Text": "Sure?" }, "Label": { "Text": "Yes" }, "Ok": { "Image": {} } } })");
    }
    UIConfirmationDialog& Ask() {
        auto& dialog = stack->Create<UIConfirmationDialog>(DialogMode::Popup);
        dialog.Init("Leave?", {nullptr, [this] { log += "yes "; }}, {nullptr, [this] { log += "no "; }}, {},
                    "Leave", static_cast<UIConfirmationDialog::ButtonColor>(9));
        return dialog;
    }

    UIControlStack* stack;
};

TEST_F(ConfirmationTest, TellsTheAnswerOnceItIsGone) {
    UIConfirmationDialog& first = Ask();
    const auto text = [&](const char* name) {
        return first.GetSceneObject().FindChild(name)->FindComponent<engine::Text>()->GetText();
    };
    // The message and the label come from Init, while the title keeps the template's "Sure?"
    // because Ask passes nothing for it.
    EXPECT_EQ(text("Message") + text("Title") + text("Label"), "Leave?Sure?Leave");
    first.Ok();
    EXPECT_EQ(TakeLog(), "yes ");
    Ask().Cancel();
    Ask();
    // A dialog that is closed from outside without an answer counts as declined, hence the second
    // "no ".
    stack->HideAll(false);
    EXPECT_EQ(TakeLog(), "no no ");
    UIConfirmationDialog& held = Ask();
    // This handler replaces what Ok does by default, so the dialog stays open. The answer is still
    // remembered: the later Hide tells "yes ", not "no ".
    held.okClicked.Set(nullptr, [this] { log += "held "; });
    held.Ok();
    EXPECT_EQ(TakeLog(), "held ");
    held.Hide();
    EXPECT_EQ(TakeLog(), "yes ");
}

TEST_F(ConfirmationTest, TheFirstAnswerCounts) {
    AddDialog("UIControlFader");
    UIConfirmationDialog& dialog = Ask();
    Wait(0.5f);
    dialog.Cancel();
    Wait(0.1f);
    // The dialog is still fading out here, so the second answer could get through if the first
    // weren't final.
    dialog.Ok();
    Wait(0.5f);
    EXPECT_EQ(TakeLog(), "no ");
}

TEST_F(ConfirmationTest, AMenuAsksBeforeItActs) {
    // Two types share the child "Copy", and both children start inactive until SetButtons picks
    // them.
    Add("UIBubble/CustomHint",
        R"({ "Canvas": {}, "CustomHint": { "buttons": { "Copy": "Copy", "Kick": "Kick", "None": "Copy" } },
        "children": { "Box": { "UIControl": {} }, "Copy": { "active": false, "UIButton": {} }, "Kick": { "active": false, "UIButton": {} } } })");
    const auto open = [&]() -> CustomHint& {
        auto& menu = BubbleBase::Create<CustomHint>({});
        menu.SetButtons(120, {Button::Kick, Button::Copy});
        // Kick has two entries, and the first one is used: the dialog asks "Really?".
        menu.SetConfirmation({{Button::Kick, "Kick", "Really?"}, {Button::Kick, "", "Not this"}});
        menu.ClickedButton.Set(nullptr,
                               [this](Button type) { log += std::to_string(static_cast<int>(type)) + ' '; });
        return menu;
    };
    const auto click = [](CustomHint& menu, const char* name) {
        engine::PointerEvent event;
        menu.GetSceneObject().FindChild(name)->FindComponent<UIButton>()->OnPointerClick(event);
    };
    CustomHint& menu = open();
    // SetButtons arranges the children in the order of its list. The template has Copy before
    // Kick, so Copy is last only after a move.
    EXPECT_EQ(menu.GetSceneObject().GetChildren().back()->name, "Copy");
    // Ban has no entry in the template's "buttons".
    EXPECT_THROW(menu.SetButtons(120, {Button::Ban}), std::out_of_range);
    // Copy needs no confirmation, so its handler is called within the click.
    click(menu, "Copy");
    EXPECT_EQ(TakeLog(), "10 ");
    Wait(0.02f);
    click(open(), "Kick");
    Wait(0.1f);
    // The handler of Kick must not be called before the dialog is answered.
    EXPECT_EQ(TakeLog(), "");
    auto* dialog = stack->GetControl<UIConfirmationDialog>();
    ASSERT_TRUE(dialog);
    EXPECT_EQ(dialog->GetSceneObject().FindChild("Message")->FindComponent<engine::Text>()->GetText(),
              "Really?");
    dialog->Ok();
    EXPECT_EQ(TakeLog(), "6 ");
}

// A bubble closes when a dialog opens or closes, unless BubbleHideEvent has a handler.
TEST_F(ConfirmationTest, ABubbleGoesWithItsPage) {
    Add("UIBubble/BubbleBase",
        R"({ "Canvas": {}, "BubbleBase": {}, "children": { "Box": { "UIControl": {} } } })");
    const auto open = [] { return engine::Ref(&BubbleBase::Create<BubbleBase>({})); };
    const auto below = open();
    // The bubble outlasts this wait, which shows that it doesn't vanish by itself in the same time
    // later on.
    Wait(0.1f);
    EXPECT_TRUE(below);
    Ask();
    Wait(0.1f);
    EXPECT_FALSE(below);
    const auto onTop = open();
    stack->HideAll(false);
    Wait(0.1f);
    EXPECT_FALSE(onTop);
    const auto awaited = open();
    // Even an empty handler counts: the bubble then leaves the decision to it and stays.
    awaited->BubbleHideEvent.Add(nullptr, [] {});
    Ask();
    Wait(0.1f);
    EXPECT_TRUE(awaited);
}

}  // namespace
}  // namespace ui
