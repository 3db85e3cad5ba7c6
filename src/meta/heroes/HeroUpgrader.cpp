/*
 * Checks whether the player can pay for the next level of a hero and then sends the request.
 * Upgrade wraps the request in a callback, and ValidateUpgrade calls it at once, after the gold
 * dialog, or not at all. The callback also carries the token that blocks a second upgrade, so the
 * block ends by itself when the last copy of the callback is gone.
 */
#include "meta/heroes/HeroUpgrader.h"

#include <algorithm>
#include <cstddef>

#include "foundation/injection/IoCContainer.h"
#include "meta/store/BuyDialogs.h"
#include "net/account/Account.h"
#include "net/heroes/HeroExtension.h"
#include "net/heroes/HeroManager.h"
#include "net/link/TCPConnection.h"
#include "net/requests/ProfileRequests.h"
#include "ui/controls/FlowTooltip.h"
#include "widgets/INavigation.h"

using foundation::PriceInfo;
using net::Account;

namespace meta {

void HeroUpgrader::Upgrade(engine::Event<> onValidate, engine::Event<> onRequest) {
    if (!net::HeroExtension::HasUpgrade(*hero) || net::TCPConnection::Instance->HasAnyRequests() ||
        !awaited.expired())
        return;
    // The token has no content; only its lifetime counts. The callback shares it, while awaited
    // merely watches it.
    const auto next = std::make_shared<std::byte>();
    awaited = next;
    // Keeps its own pointer to the hero, so that a later ChangeHero can't redirect an upgrade
    // whose dialog is still open.
    ValidateUpgrade([next, hero = hero, onValidate = std::move(onValidate), onRequest = std::move(onRequest)](
                        const PriceInfo& price, int32_t missingGold, int32_t gems) {
        onValidate();
        net::ServerRequest::UpgradeHero(hero, price, missingGold, gems, onRequest);
    });
}

void HeroUpgrader::ValidateUpgrade(const Success& success) const {
    const Account& account = *Account::Instance;
    const PriceInfo price = account.heroManager->GetHeroUpgradePrice(hero->level);
    // The player has enough, so no gold is missing and no gems are exchanged.
    if (account.CheckPrice(price)) return success(price, 0, 0);
    if (price.Currency() == PriceInfo::CurrencyType::Gems) {
        if (const auto navigation = foundation::ObjectExtensions::Find<widgets::INavigation>())
            navigation->GoToGemsStore();
        ui::FlowTooltip::ShowHint(ui::FlowTooltip::NOT_ENOUGH_REAL);
    } else if (price.Currency() == PriceInfo::CurrencyType::Gold) {
        // Computed before the dialog opens, because exchanging gems there changes what is missing.
        const int64_t missing = price.Value - account.goldController.Real();
        // Rounds up: if 250 gold are missing and a gem gives 100, (250 + 99) / 100 = 3 gems. The
        // lower bound of 1 prevents a division by zero.
        const int64_t gems = (missing + account.gemsToGold - 1) / std::max<int64_t>(1, account.gemsToGold);
        BuyGoldDialog::Show({nullptr,
                             [success, price, missing, gems](bool canPay) {
                                 if (canPay)
                                     success(price, static_cast<int32_t>(missing),
                                             static_cast<int32_t>(gems));
                             }},
                            price);
    }
}

}  // namespace meta
