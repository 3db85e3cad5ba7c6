#pragma once

#include <optional>

#include "engine/canvas/Image.h"
#include "engine/text/Text.h"
#include "foundation/tables/SpriteTables.h"
#include "net/chests/ChestInfo.h"

namespace widgets {

// A row with the contents of a chest.
class UIChestsControlHeaderContainer : public engine::RectComponent {
public:
    void UpdateData(const net::ChestInfo& chest);
    void SetCardSprite(battle::AbilityQualityType quality);
    // Shows a bubble with the chance of each kind of card.
    void UIInfoClick();

private:
    engine::Ref<engine::Text> valueItem1, valueGold, valueExp;  // all but the first may be missing
    engine::Ref<engine::Image> imageItem2;
    engine::Ref<foundation::CardsSprites> cardsSprites;
    engine::Ref<engine::RectTransform> hintArea, infoHintRect;
    std::optional<net::ChestInfo> chestInfo;

    ENGINE_CLASS(UIChestsControlHeaderContainer, (engine::RectComponent),
                 (valueItem1, valueGold, valueExp, imageItem2, cardsSprites, hintArea, infoHintRect,
                  UIInfoClick))
};

}  // namespace widgets
