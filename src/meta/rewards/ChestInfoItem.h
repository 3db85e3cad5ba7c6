#pragma once

#include "engine/canvas/Image.h"
#include "engine/text/Text.h"
#include "foundation/tables/SpriteTables.h"
#include "widgets/UITabsWindow.h"

namespace meta {

// A kind of chest on a tab: what it looks like, its name, and its price.
class ChestInfoItem : public engine::Component {
public:
    foundation::ChestTypeEnum GetChestType() const { return chestType; }
    void SetChestType(foundation::ChestTypeEnum value);
    void UpdateData();

    void OnEnabled() override;
    void OnUpdate() override;
    void OnDisabled() override;

private:
    engine::Ref<engine::Text> titleText, priceValueText;
    engine::Ref<foundation::ChestsSprites> chestSprites;
    engine::Ref<engine::Image> chestImage;
    foundation::ChestTypeEnum chestType{};
    engine::Ref<widgets::UITab> uiTab;

    ENGINE_CLASS(ChestInfoItem, (engine::Component),
                 (titleText, priceValueText, chestSprites, chestImage, chestType, uiTab))
};

}  // namespace meta
