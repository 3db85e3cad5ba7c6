#pragma once

#include "engine/canvas/Image.h"
#include "engine/text/Text.h"
#include "foundation/tables/SpriteTables.h"
#include "net/chests/ChestInfo.h"
#include "ui/controls/BubbleBase.h"
#include "widgets/UIChestsControlHeaderContainer.h"

namespace widgets {

// A row with the chance that a chest holds a card of one quality.
class ChestHintElement : public engine::RectComponent {
public:
    void UpdateData(const net::ChestInfo::AbilityInfo& card);

private:
    engine::Ref<engine::Image> icon;
    engine::Ref<engine::Text> percent, quality;
    engine::Ref<foundation::CardsSprites> cardsSprites;

    ENGINE_CLASS(ChestHintElement, (engine::RectComponent), (icon, percent, quality, cardsSprites))
};

// A bubble with the contents of a chest. Create it like any BubbleBase, then call InitializeWithChest().
class ChestHint : public ui::BubbleBase {
public:
    // The parts of the bubble, which can be combined.
    enum ModeEnum { Base = 1, Garanteed = 2, Chances = 4 };

    void InitializeWithChest(int viewMode, const net::ChestInfo& chestInfo);
    // Shows what a chest of this type certainly holds, beside the target.
    static void ShowContent(foundation::ChestTypeEnum type, engine::RectTransform& target,
                            Edge side = Edge::Bottom);
    static void ShowContent(foundation::ChestTypeEnum type, const Settings& settings);

private:
    void ShowGuaranteed(const net::ChestInfo& chestInfo);
    void ShowChances(const net::ChestInfo& chestInfo);

    engine::Ref<engine::SceneObject> baseContainer, guaranteedContainer, chancesContainer;
    engine::Ref<UIChestsControlHeaderContainer> headerContainer;  // a child of baseContainer
    engine::Ref<engine::Image> abilityQualityBack;
    engine::Ref<engine::Text> abilityQualityText;
    engine::Ref<ChestHintElement> elementTemplate;
    engine::Ref<engine::RectTransform> abilitiesContainer;

    ENGINE_CLASS(ChestHint, (ui::BubbleBase),
                 (baseContainer, guaranteedContainer, chancesContainer, headerContainer, abilityQualityBack,
                  abilityQualityText, elementTemplate, abilitiesContainer))
};

}  // namespace widgets
