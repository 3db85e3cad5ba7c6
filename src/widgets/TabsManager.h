#pragma once

#include "engine/canvas/Image.h"
#include "foundation/tables/SpriteTables.h"
#include "widgets/BaseView.h"

namespace widgets {

// Updates the tabs of the main screen: locks, the clan's emblem, and marks for discounts.
class TabsManager : public BaseView {
public:
    // If the tab is locked, these three show the level that unlocks it.
    void ShowClanLockMessage();
    void ShowShopLockMessage();
    void ShowTalentsLockMessage();

private:
    using Objects = std::vector<engine::Ref<engine::SceneObject>>;

    void OnUpdateData(bool animated) override;
    void ShowEmblem();

    // The objects shown on unlocked and on locked tabs.
    Objects shopEnableObject, shopDisableObject, clanEnableObject, clanDisableObject, talentsEnableObject,
        talentsDisableObject;
    engine::Ref<foundation::ClanEmblemSprites> sprites;
    engine::Ref<engine::Image> clanImage;
    engine::Ref<engine::SceneObject> heroUpgradeDiscount, talentsDiscount;

    ENGINE_CLASS(TabsManager, (BaseView),
                 (shopEnableObject, shopDisableObject, clanEnableObject, clanDisableObject,
                  talentsEnableObject, talentsDisableObject, sprites, clanImage, heroUpgradeDiscount,
                  talentsDiscount, ShowClanLockMessage, ShowShopLockMessage, ShowTalentsLockMessage))
};

}  // namespace widgets
