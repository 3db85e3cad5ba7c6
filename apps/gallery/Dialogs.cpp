/*
 * Lets a scene try dialogs, hints, menus and the loading screen by hand. Its own dialog stack
 * becomes the active one at the start, and the handlers open things on it or answer with a short
 * floating message. Sequences that last several frames run as routines.
 */
#include "Dialogs.h"

#include <fmt/format.h>

#include "base/text/EnumNames.h"
#include "engine/routines/Routines.h"
#include "engine/scene/Scene.h"
#include "engine/types/DefineType.h"
#include "ui/controls/FlowTooltip.h"
#include "ui/dialogs/CustomHint.h"
#include "ui/dialogs/ScreenLoad.h"
#include "ui/dialogs/UIConfirmationDialog.h"

using namespace ui;

ENGINE_TYPE(Chapter);
ENGINE_TYPE(Dialogs);

void Dialogs::OnStart() {
    // Without a stack in the scene, the active one stays as it is.
    if (stack) UIControlStack::ChangeActive(stack.Get(), false);
}

void Dialogs::Open(const std::string& mode) {
    const auto known = base::EnumFromName<DialogMode>(mode);
    if (!known) throw std::invalid_argument("There is no mode " + mode);
    // Fullscreen modes get a titled page and return here; the other modes get a confirmation
    // dialog.
    if (DialogSettings(*known).IsFullscreen()) return stack->Create<Chapter>(*known).SetTitle(mode);
    auto& dialog = stack->Create<UIConfirmationDialog>(*known);
    // The handlers keep only the pointer to the text, which is enough for string literals, as
    // these live as long as the program.
    const auto answer = [this](const char* text) {
        return engine::Event<>(this, [this, text] { Say(text); });
    };
    dialog.Init(
        fmt::format("This is the {}. dialog, opened as <b>{}</b>.", stack->GetStack(true).size(), mode),
        answer("Yes!"), answer("Never mind"), mode);
    // Each new dialog lies a little lower, so that the others can be seen.
    const auto below = static_cast<float>(stack->GetStack(true).size() - 1);
    // The new dialog is already in the stack, so the first one stays at 0 and the third is moved
    // by -220.
    dialog.GetRect().SetAnchoredPosition({0, -110 * below});
}

void Dialogs::OpenSeveral() {
    engine::StartRoutine(*this, [this]() -> engine::Routine {
        // The names go through Open, so each must be a name of DialogMode.
        for (const char* mode : {"Popup", "Popup", "PopupWithPanel", "Tutorial"}) {
            Open(mode);
            co_await engine::Seconds(0.6f);
        }
    });
}

void Dialogs::Hint(engine::RectTransform* target) { stack->ShowHint(*target); }

void Dialogs::Menu(engine::RectTransform* target) {
    using enum CustomHint::TypeButton;
    auto* screen = engine::As<engine::RectTransform>(&GetTransform());
    BubbleBase::Settings settings(BubbleBase::Settings::Preset::ByEdge, screen, target, false);
    settings.areaPadding = {.left = 12, .right = 12, .top = 12, .bottom = 12};
    auto& menu = BubbleBase::Create<CustomHint>(settings);
    menu.SetButtons(420, {Reply, Profile, Kick});
    menu.SetConfirmation({{Kick, "Expel", "Shall this player leave the clan?"}});
    menu.ClickedButton.Set(this,
                           [this](CustomHint::TypeButton type) { Say(std::string(base::EnumName(type))); });
    // The size is set after the buttons are known, and the menu is shown last, when it is
    // complete.
    menu.SetSize();
    menu.SetBubble();
    menu.Show();
}

void Dialogs::Say(const std::string& message) { FlowTooltip::ShowHint(message); }

void Dialogs::Load(const std::string& scene) {
    ScreenLoad::ShowNow(true);
    engine::Engine& engine = engine::Engine::Get();
    // The routine belongs to the engine's host instead of this component, so it can go on if the
    // new scene replaces this one. For the same reason it keeps its own copy of the scene's name.
    engine::StartRoutine(engine.routines.GetHost(), [&engine, scene]() -> engine::Routine {
        const engine::Ref load = engine.scenes.LoadOverFrames(scene);
        // The loop also ends if the load itself goes away, so the loading screen is hidden in that
        // case too.
        while (load && !load->GetScene()) {
            ScreenLoad::SetProgress(load->GetProgress());
            co_await engine::NextFrame();
        }
        ScreenLoad::SetProgress(1);
        // Leaves the full bar visible for a moment before it disappears.
        co_await engine::Seconds(0.4);
        ScreenLoad::HideNow();
    });
}
