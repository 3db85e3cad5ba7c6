#include "meta/standins/StandIns.h"

#include "battle_ui/injections/ICampaignTutorialInjection.h"
#include "battle_ui/screens/UICampaignGameController.h"
#include "net/account/Account.h"
#include "net/shell/IRewardedAds.h"

using battle_ui::UICampaignGameController;

namespace meta {
namespace {

// Nobody is taught anything yet.
class NoLessons : public battle_ui::ICampaignTutorialInjection {
public:
    bool IsTutorial() override { return false; }
    void CreateTutorial(UICampaignGameController&) override {}
    void HideTutorial() override {}
    void CharacterAlignmentUpdatedHandler() override {}
    void CheckStepTower5(UICampaignGameController& screen, bool isAdventure) override {
        screen.AnimationTipsButton(!isAdventure, false);
    }
    void StepHandOnStartButtonEnd() override {}
};

// There are no advertisements. Who needs to see none is rewarded at once.
class NoAds : public net::IRewardedAds {
public:
    bool IsReady() override { return net::Account::Instance && net::Account::Instance->AdsFree; }
    void Show(net::AdType, engine::Event<> closed, engine::Event<> rewarded) override {
        if (!IsReady()) return;
        rewarded();
        closed();
    }
    engine::Event<>& AvailableEvent() override { return available; }

private:
    engine::Event<> available;
};

}  // namespace

void RegisterStandIns(foundation::IoCContainer& services) {
    services.RegisterSingleton<battle_ui::ICampaignTutorialInjection, NoLessons>();
    services.RegisterSingleton<net::IRewardedAds, NoAds>();
}

}  // namespace meta
