/*
 * Builds message dialogs from templates in the resources and fills them by looking up child
 * objects by name. UISimpleDialog::Show() makes a new dialog for each call, while ShowExclusive()
 * and the two-button Show() reuse the one in their class's static reference until it is destroyed.
 * Children that a template lacks are skipped, so it may leave out a caption or a button.
 */
#include "ui/controls/UISimpleDialog.h"

#include "engine/Engine.h"
#include "engine/core/Log.h"
#include "engine/input/Button.h"
#include "engine/resources/Resources.h"
#include "engine/scene/Scene.h"
#include "engine/text/Text.h"
#include "engine/types/DefineType.h"
#include "ui/controls/UIButton.h"

namespace ui {

ENGINE_TYPE(UISimpleDialog);
ENGINE_TYPE(UISimpleDialogTwoButtons);

namespace {

template <class T>
T& Make() {
    // The path ends with the type's registered name, so the template has to be named to match.
    const std::string path = "UIControls/" + std::string(T::StaticType().name);
    return engine::Instantiate(engine::Engine::Get().resources.Load<T>(path));
}

template <class T>
T& MakeExclusive(engine::Ref<T>& dialog) {
    if (dialog)
        engine::LogWarning("Double Simple Dialog! ");
    else
        dialog = &Make<T>();
    engine::Engine::Get().scenes.Keep(dialog->GetSceneObject());
    return *dialog;
}

// Returns null if the template has no such object.
template <class T>
T* Find(const engine::Component& dialog, std::string_view name) {
    const engine::SceneObject* found = dialog.GetSceneObject().FindDeepChild(name);
    return found ? found->FindComponent<T>() : nullptr;
}

void SetText(const engine::Component& dialog, std::string_view name, const std::string& text) {
    if (auto* label = Find<engine::Text>(dialog, name)) label->SetText(text);
}

void AddHandler(const engine::Component& dialog, std::string_view name, const engine::Event<>& handler) {
    // Holds its own copy of the event, because the caller's reference may be gone by the time of
    // the click.
    const auto raise = [handler] { handler(); };
    // The plain button is tried only if there is no UIButton, so an object with both gets the
    // handler once.
    if (auto* button = Find<UIButton>(dialog, name))
        button->m_OnClick.Add(nullptr, raise);
    else if (auto* plain = Find<engine::Button>(dialog, name))
        plain->click.Add(nullptr, raise);
}

void Fill(const engine::Component& dialog, const std::string& caption, const std::string& message,
          const std::string& button, const engine::Event<>& eventClose) {
    SetText(dialog, "textCaption", caption);
    SetText(dialog, "textMessage", message);
    SetText(dialog, "textButton", button);
    AddHandler(dialog, "buttonClose", eventClose);
}

template <class T>
void DestroyNow(const engine::Ref<T>& dialog) {
    // Without a dialog this does nothing, so callers of DestroyDialog() needn't check first.
    if (dialog) engine::DestroyNow(&dialog->GetSceneObject());
}

}  // namespace

void UISimpleDialog::ShowExclusive(const std::string& caption, const std::string& message,
                                   const std::string& button, const engine::Event<>& eventClose) {
    Fill(MakeExclusive(dialog), caption, message, button, eventClose);
}

UISimpleDialog& UISimpleDialog::Show(const std::string& caption, const std::string& message,
                                     const std::string& button, const engine::Event<>& eventClose) {
    // Not stored in the static reference, so DestroyDialog() doesn't reach it. The caller has to
    // keep the returned reference to close it.
    auto& made = Make<UISimpleDialog>();
    Fill(made, caption, message, button, eventClose);
    return made;
}

// Qualified to select the helper above. Otherwise the argument's namespace would bring in
// engine::DestroyNow() as a candidate too.
void UISimpleDialog::DestroyDialog() { ui::DestroyNow(dialog); }

void UISimpleDialogTwoButtons::Show(const std::string& caption, const std::string& message,
                                    const std::string& button1, const std::string& button2,
                                    const engine::Event<>& event1, const engine::Event<>& event2) {
    // The first text and event belong to buttonYes, the second to buttonNo.
    const auto& shown = MakeExclusive(dialog);
    SetText(shown, "textCaption", caption);
    SetText(shown, "textMessage", message);
    SetText(shown, "textButton1", button1);
    AddHandler(shown, "buttonYes", event1);
    SetText(shown, "textButton2", button2);
    AddHandler(shown, "buttonNo", event2);
}

void UISimpleDialogTwoButtons::DestroyDialog() { ui::DestroyNow(dialog); }

}  // namespace ui
