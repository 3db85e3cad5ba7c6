#pragma once

#include "battle/characters/Hero.h"
#include "engine/canvas/CanvasGroup.h"
#include "engine/canvas/Image.h"
#include "engine/text/Text.h"
#include "ui/controls/UIProgressBar.h"
#include "ui/controls/UITween.h"

namespace meta {

// The panel below the hero in the show room: the level, and the collected cards or the button for an upgrade.
class ShowRoomBottomPanel : public engine::RectComponent {
public:
    void UpdateState(const battle::Hero& hero);
    void SetActiveMode(bool isActive);
    void ShowNewSkin();
    void HideNewSkin();

private:
    void ShowButton(const std::string& text, bool isGray);
    void ShowProgress(const battle::Hero& hero, bool isMax);

    engine::Ref<ui::UIProgressBar> expProgress;
    engine::Ref<engine::SceneObject> progress, button, buyCardsButton;
    engine::Ref<engine::Image> buttonBack;
    engine::Ref<engine::Text> priceText, heroLevel;
    engine::Ref<engine::CanvasGroup> cgMain;
    engine::Ref<ui::UITween> tweenMain, tweenNewSkin;
    engine::Ref<engine::Material> normal, gray;

    ENGINE_CLASS(ShowRoomBottomPanel, (engine::RectComponent),
                 (expProgress, progress, button, buyCardsButton, buttonBack, priceText, heroLevel, cgMain,
                  tweenMain, tweenNewSkin, normal, gray))
};

}  // namespace meta
