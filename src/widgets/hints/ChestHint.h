#pragma once

#include "engine/canvas/Image.h"
#include "engine/text/Text.h"
#include "foundation/tables/SpriteTables.h"
#include "net/chests/ChestInfo.h"
#include "ui/controls/BubbleBase.h"
#include "widgets/UIChestsControlHeaderContainer.h"

namespace widgets {

// How likely a chest holds a card of one quality.
class ChestHintElement : public engine::RectComponent {
public:
    void UpdateData(const net::ChestInfo::AbilityInfo& card);

private:
    engine::Ref<engine::Image> icon;
    engine::Ref<engine::Text> percent, quality;
    engine::Ref<foundation::CardsSprites> cardsSprites;

    ENGINE_CLASS(ChestHintElement, (engine::RectComponent), (icon, percent, quality, cardsSprites))
};

// What may be in a chest: create it as any speech bubble, then initialize it.
class ChestHint : public ui::BubbleBase {
public:
    // What is told of it; any of these together.
    enum ModeEnum { Base = 1, Garanteed = 2, Chances = 4 };

    void InitializeWithChest(int viewMode, const net::ChestInfo& chestInfo);
    // What is surely in one of the account's chests, beside its picture.
    static void ShowContent(foundation::ChestTypeEnum type, engine::RectTransform& target);

private:
    void ShowGuaranteed(const net::ChestInfo& chestInfo);
    void ShowChances(const net::ChestInfo& chestInfo);

    engine::Ref<engine::SceneObject> baseContainer, guaranteedContainer, chancesContainer;
    engine::Ref<UIChestsControlHeaderContainer> headerContainer;  // in the first of them
    engine::Ref<engine::Image> abilityQualityBack;
    engine::Ref<engine::Text> abilityQualityText;
    engine::Ref<ChestHintElement> elementTemplate;
    engine::Ref<engine::RectTransform> abilitiesContainer;

    ENGINE_CLASS(ChestHint, (ui::BubbleBase),
                 (baseContainer, guaranteedContainer, chancesContainer, headerContainer, abilityQualityBack,
                  abilityQualityText, elementTemplate, abilitiesContainer))
};

}  // namespace widgets
