#include "Brokers.h"

#include "StandIns.h"
#include "foundation/battle/GlobalEvents.h"
#include "foundation/injection/IoCContainer.h"

void Brokers::Register() {
    const auto container = std::make_shared<foundation::IoCContainer>();
    container->RegisterSingleton(std::make_shared<foundation::GlobalEvents>());
    container->RegisterSingleton<ui::IUIBroker, NoMenus>();
    container->RegisterSingleton<foundation::ISettingsBroker, PlainSettings>();
    container->RegisterSingleton<foundation::IAdsManagerBroker, NoAds>();
    foundation::ObjectExtensions::SetActive(container);
}
