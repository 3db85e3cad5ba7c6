#include "meta/heroes/HeroUpgrader.h"

#include "foundation/injection/IoCContainer.h"
#include "net/account/Account.h"
#include "net/heroes/HeroExtension.h"
#include "net/heroes/HeroManager.h"
#include "net/link/TCPConnection.h"
#include "net/requests/ProfileRequests.h"
#include "ui/controls/FlowTooltip.h"
#include "widgets/INavigation.h"
#include "widgets/NotBuiltYet.h"

using foundation::PriceInfo;
using net::Account;

namespace meta {

void HeroUpgrader::Upgrade(engine::Event<> onValidate, engine::Event<> onRequest) {
    if (!net::HeroExtension::HasUpgrade(*hero) || net::TCPConnection::Instance->HasAnyRequests()) return;
    ValidateUpgrade([hero = hero, onValidate = std::move(onValidate), onRequest = std::move(onRequest)](
                        const PriceInfo& price, int32_t missingGold, int32_t gems) {
        onValidate();
        net::ServerRequest::UpgradeHero(hero, price, missingGold, gems, onRequest);
    });
}

void HeroUpgrader::ValidateUpgrade(const Success& success) const {
    const Account& account = *Account::Instance;
    const PriceInfo price = account.heroManager->GetHeroUpgradePrice(hero->level);
    if (account.CheckPrice(price)) return success(price, 0, 0);
    if (price.Currency() == PriceInfo::CurrencyType::Gems) {
        if (const auto navigation = foundation::ObjectExtensions::Find<widgets::INavigation>())
            navigation->GoToGemsStore();
        ui::FlowTooltip::ShowHint(ui::FlowTooltip::NOT_ENOUGH_REAL);
    } else if (price.Currency() == PriceInfo::CurrencyType::Gold) {
        // Whoever exchanges gems there goes on with what was missing before.
        widgets::NotBuiltYet("BuyGoldDialog");
    }
}

}  // namespace meta
