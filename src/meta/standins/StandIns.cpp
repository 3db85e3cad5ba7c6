#include "meta/standins/StandIns.h"

#include "foundation/injection/IoCContainer.h"
#include "net/account/Account.h"
#include "net/shell/IRewardedAds.h"

namespace meta {
namespace {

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
    services.RegisterSingleton<net::IRewardedAds, NoAds>();
}

}  // namespace meta
