#pragma once

#include "engine/canvas/Image.h"
#include "foundation/tables/SpriteTables.h"
#include "widgets/BaseView.h"

namespace widgets {

// Keeps the main screen's tabs as the account is: which are locked, the clan's emblem, and discounts.
class TabsManager : public BaseView {
public:
    // Tell from when on a locked tab is open.
    void ShowClanLockMessage();
    void ShowShopLockMessage();
    void ShowTalentsLockMessage();

private:
    using Objects = std::vector<engine::Ref<engine::SceneObject>>;

    void OnUpdateData(bool animated) override;
    void ShowEmblem();

    // What is seen of open and of locked tabs.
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
