#pragma once

#include "foundation/tables/SpriteTables.h"
#include "ui/controls/PanelTweens.h"
#include "ui/controls/UIControl.h"
#include "widgets/hints/SimpleHint.h"

namespace meta {

// The task of the campaign, to defeat the next boss. Shows the chest for it, and opens it after the victory.
class TaskButton : public ui::UIControl {
public:
    void UpdateData();
    void Click();

    void OnEnabled() override;
    void OnDisabled() override;

private:
    engine::Ref<engine::SceneObject> contentGO;
    engine::Ref<engine::RectTransform> hintContainer;
    engine::Ref<widgets::SimpleHint> hintTemplate;
    engine::Ref<ui::AlphaTweenChestButton> openButtonTween;
    engine::Ref<foundation::ChestsSprites> chestsSprites;
    engine::Ref<engine::Image> chestImage;

    ENGINE_CLASS(TaskButton, (ui::UIControl),
                 (contentGO, hintContainer, hintTemplate, openButtonTween, chestsSprites, chestImage, Click))
};

}  // namespace meta
