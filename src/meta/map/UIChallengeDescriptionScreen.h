#pragma once

#include "battle_ui/arrangement/cards/UICharacterCard.h"
#include "engine/text/Text.h"
#include "net/campaign/Campaign.h"
#include "ui/controls/UIControl.h"
#include "ui/controls/UITween.h"

namespace meta {

// The requirements of a challenge. It starts only if the player has all required heroes.
class UIChallengeDescriptionScreen : public ui::UIControl {
public:
    // The tower must be open. The callback begins the challenge.
    void UpdateData(const net::Campaign::Tower& tower, engine::Event<> begin);
    void UIOkClick();

    void OnStart() override;

private:
    void AddHero(const std::string& name);
    void ShowLimit(int32_t heroesLimit);

    engine::Ref<engine::Image> okButtonImage;
    engine::Ref<battle_ui::UICharacterCard> characterCardTemplate;
    engine::Ref<engine::RectTransform> requiredContainerRect;
    engine::Ref<engine::SceneObject> requiredPanel, limitPanel;
    engine::Ref<engine::Text> limitMessageText, titleText;
    engine::Ref<ui::UITween> topElement, topElement2, centralElement, botElement;
    engine::Ref<engine::Material> grayMaterial;
    bool canPlayQuest = true;
    engine::Event<> callBack;

    ENGINE_CLASS(UIChallengeDescriptionScreen, (ui::UIControl),
                 (okButtonImage, characterCardTemplate, requiredContainerRect, requiredPanel, limitPanel,
                  limitMessageText, titleText, topElement, topElement2, centralElement, botElement,
                  grayMaterial, UIOkClick))
};

}  // namespace meta
