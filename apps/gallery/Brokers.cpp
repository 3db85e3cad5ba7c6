#include "Brokers.h"

#include "StandIns.h"
#include "foundation/battle/GlobalEvents.h"
#include "foundation/battle/IAdsManagerBroker.h"
#include "foundation/injection/IoCContainer.h"

namespace {

class NoAds : public foundation::IAdsManagerBroker {
    engine::Routine Initialize() override { co_return; }
    bool IsReady() override { return false; }
    bool HasHintAD() override { return false; }
    void ShowTipsReplay(engine::Event<> shown) override { shown(); }
    engine::Event<>& AvailableEvent() override { return available; }
    void SocialManagerCreate() override { Brokers::asked("SocialManagerCreate"); }

    engine::Event<> available;
};

}  // namespace

void Brokers::Register() {
    const auto container = std::make_shared<foundation::IoCContainer>();
    container->RegisterSingleton(std::make_shared<foundation::GlobalEvents>());
    container->RegisterSingleton<ui::IUIBroker, NoMenus>();
    container->RegisterSingleton<foundation::ISettingsBroker, PlainSettings>();
    container->RegisterSingleton<foundation::IAdsManagerBroker, NoAds>();
    foundation::ObjectExtensions::SetActive(container);
}
