/*
 * Shows the requested buttons in order and sends each tap to ClickButton(), which looks for a
 * question stored by SetConfirmation(). Without one, ClickedButton is raised and the menu closes.
 * With one, the menu closes first and a confirmation dialog raises the event later.
 */
#include "ui/dialogs/CustomHint.h"

#include "engine/types/DefineType.h"
#include "foundation/SceneHelpers.h"
#include "ui/dialogs/UIConfirmationDialog.h"
#include "ui/dialogs/UIControlStack.h"

namespace ui {

ENGINE_TYPE(CustomHint);

void CustomHint::SetButtons(float buttonWidth, const std::vector<TypeButton>& typesButton) {
    for (const TypeButton type : typesButton) {
        const auto& button = buttons.at(type);
        if (!button) continue;
        engine::SceneObject& object = button->GetSceneObject();
        foundation::SetActiveIfNot(&object, true);
        // Each button in turn moves behind its siblings, so the buttons end up in the order of the
        // list. Buttons that aren't in the list keep their state.
        object.SetSiblingIndex(object.GetParent()->GetChildren().size());
        button->eventClick.Set(this, [this, type](UIButton&) { ClickButton(type); });
        button->GetRect().SetSize(0, buttonWidth);
    }
}

void CustomHint::SetConfirmation(const std::vector<Data>& data) {
    // A type that already has a question keeps it, also across several calls.
    for (const Data& one : data) confirmationData.try_emplace(one.type, one);
}

void CustomHint::ClickButton(TypeButton type) {
    if (const auto found = confirmationData.find(type); found != confirmationData.end()) {
        ConfirmationHint(found->second);
    } else {
        ClickedButton(type);
        CloseHint();
    }
}

void CustomHint::ConfirmationHint(const Data& data) {
    CloseHint();
    // The menu is destroyed before the player answers, so its event is copied.
    const engine::Event<> confirmed(nullptr, [clicked = ClickedButton, type = data.type] { clicked(type); });
    const auto fill = [&](UIConfirmationDialog& dialog) {
        dialog.Init(data.confirmMessage, confirmed, {}, data.confirmTitle);
    };
    UIControlStack::GetActive()->Show<UIConfirmationDialog>(DialogMode::Popup, fill);
}

}  // namespace ui
