#pragma once

#include <memory>
#include <string>
#include <vector>

#include "battle_ui/arrangement/cards/UICharacterCard.h"
#include "engine/text/Text.h"
#include "net/campaign/Campaign.h"
#include "ui/controls/UIControl.h"
#include "ui/controls/UITween.h"

namespace meta {

// The requirements of a challenge. It starts only if the player has all required heroes. Otherwise the screen
// says where the missing heroes wait, and shows the nearest of them on the map.
class UIChallengeDescriptionScreen : public ui::UIControl {
public:
    // The tower must be open. The callback begins the challenge.
    void UpdateData(const net::Campaign::Tower& tower, engine::Event<> begin);
    void UIOkClick();

    void OnStart() override;

private:
    void ShowHeroes(const std::vector<std::string>& names);
    engine::RectTransform& AddHero(battle::HeroEnum type);
    void ShowLimit(int32_t heroesLimit);
    void ShowMissing();

    engine::Ref<engine::Image> okButtonImage;
    engine::Ref<battle_ui::UICharacterCard> characterCardTemplate;
    engine::Ref<engine::RectTransform> requiredContainerRect;
    engine::Ref<engine::SceneObject> requiredPanel, limitPanel;
    engine::Ref<engine::Text> limitMessageText, missingText, titleText;
    engine::Ref<ui::UITween> topElement, topElement2, centralElement, botElement, forwardButton;
    engine::Ref<engine::Material> grayMaterial;
    bool canPlayQuest = true;
    // The required heroes who wait at towers or challenges, the nearest one first.
    std::vector<std::shared_ptr<battle::Hero>> waiting;
    engine::Event<> callBack;

    ENGINE_CLASS(UIChallengeDescriptionScreen, (ui::UIControl),
                 (okButtonImage, characterCardTemplate, requiredContainerRect, requiredPanel, limitPanel,
                  limitMessageText, missingText, titleText, topElement, topElement2, centralElement,
                  botElement, forwardButton, grayMaterial, UIOkClick))
};

}  // namespace meta
