/*
 * Brings the tabs in line with the account at each data update: three locks, the clan's emblem and
 * two discount marks. The lock messages test the same conditions from Activities as the update
 * does, and take the level for the hint from there too. Nothing is kept between updates, so a
 * change in the account shows only after the next one.
 */
#include "widgets/TabsManager.h"

#include "engine/types/DefineType.h"
#include "net/account/Account.h"
#include "net/account/Activities.h"
#include "net/clans/Clan.h"
#include "net/heroes/HeroManager.h"
#include "net/talents/TalentManager.h"
#include "widgets/LevelLock.h"

using net::Activities;

namespace widgets {

ENGINE_TYPE(TabsManager);

void TabsManager::ShowClanLockMessage() {
    if (Activities::IsClanLocked()) LevelLock::ShowHint(Activities::ClansLockValue);
}

void TabsManager::ShowShopLockMessage() {
    if (Activities::IsShopLocked()) LevelLock::ShowHint(Activities::ShopLockValue);
}

void TabsManager::ShowTalentsLockMessage() {
    if (Activities::IsTalentsLocked()) LevelLock::ShowHint(Activities::TalentsLockValue);
}

void TabsManager::OnUpdateData(bool animated) {
    BaseView::OnUpdateData(animated);
    // Exactly one of a tab's two sets is active: a locked shop hides shopEnableObject and shows
    // shopDisableObject.
    const auto show = [](const Objects& open, const Objects& locked, bool isLocked) {
        for (const auto& object : open) object->SetActive(!isLocked);
        for (const auto& object : locked) object->SetActive(isLocked);
    };
    show(shopEnableObject, shopDisableObject, Activities::IsShopLocked());
    show(clanEnableObject, clanDisableObject, Activities::IsClanLocked());
    show(talentsEnableObject, talentsDisableObject, Activities::IsTalentsLocked());
    ShowEmblem();
    heroUpgradeDiscount->SetActive(net::Account::Instance->heroManager->HasDiscount);
    talentsDiscount->SetActive(net::Account::Instance->talentManager->HasDiscount);
}

void TabsManager::ShowEmblem() {
    const auto clan = net::Account::Instance->clan;
    // Having no clan and having a clan with the Base emblem count as the same case: the picture is
    // hidden.
    const bool hasEmblem = clan && clan->emblem != foundation::ClanEmblemEnum::Base;
    clanImage->GetSceneObject().SetActive(hasEmblem);
    if (!hasEmblem || !sprites) return;
    if (const auto* const entry = sprites->GetData(clan->emblem)) clanImage->SetSprite(entry->sprite.Get());
}

}  // namespace widgets
