#include "shell/main/RewardScreens.h"

#include "foundation/injection/IoCContainer.h"
#include "shell/popups/UILeagueUpSurvivalScreen.h"
#include "widgets/INavigation.h"
#include "widgets/NotBuiltYet.h"

using foundation::ObjectExtensions::Find;
using widgets::INavigation;

namespace shell {

void RewardScreens::ShowChestShop(engine::Event<> closed) { widgets::NotBuiltYet("ChestShop", closed); }

void RewardScreens::ConfirmChestKeys(const foundation::PriceInfo&, const foundation::PriceInfo&,
                                     engine::Event<>) {
    widgets::NotBuiltYet("UIBuyChestKeysDialog");
}

void RewardScreens::ShowSurvivalNewStage(int32_t stage) {
    const auto navigation = Find<INavigation>();
    if (!navigation) return;
    navigation->LazyCreateDialog<UILeagueUpSurvivalScreen>(
        ui::DialogMode::FullscreenTransparent,
        [stage](UILeagueUpSurvivalScreen& screen) { screen.Init(stage).Show(); });
}

void RewardScreens::ShowGemShop(const foundation::PriceInfo&) {
    ui::UIControlStack::GetActive()->HideAll(true);
    if (const auto navigation = Find<INavigation>()) navigation->GoToGemsStore();
}

}  // namespace shell
