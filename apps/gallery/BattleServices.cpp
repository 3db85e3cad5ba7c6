/*
 * Prepares what a battle scene needs outside a full game. The character data is loaded first, then
 * a container is filled with account replacements, the caller's camera and one shared pool and
 * effect system. That container becomes the active one and is also returned.
 */
#include "BattleServices.h"

#include "Menus.h"
#include "base/files/Files.h"
#include "battle/characters/CharactersSettings.h"
#include "math/LutMaker.h"
#include "presentation/effects/FXSystem.h"
#include "presentation/pools/PoolSystem.h"

#include <Paths.h>

void ReadCharacters() {
    math::FPLut::Init(math::MakeLut);
    battle::CharactersSettings::SetInstance(
        battle::CharactersSettings::Deserialize(base::ReadFile(paths::Assets("/Characters.json"))));
}

std::shared_ptr<foundation::IoCContainer> StartBattleServices(presentation::VirtualCameraManager& camera) {
    ReadCharacters();
    auto services = std::make_shared<foundation::IoCContainer>();
    services->RegisterSingleton<battle_ui::INetworkBroker, NoAccount>();
    services->RegisterSingleton<foundation::ISettingsBroker, PlainSettings>();
    services->RegisterSingleton<ui::IUIBroker, Menus>();
    services->RegisterSingleton<foundation::IAdsManagerBroker, NoAds>();
    services->RegisterSingleton<battle_ui::IAnalyticsManagerBroker, NoReports>();
    services->RegisterSingleton<battle_ui::IEnableInvulnerableRequest, Vulnerable>();
    services->RegisterSingleton(camera);
    const auto pools = std::make_shared<presentation::PoolSystem>();
    const auto effects = std::make_shared<presentation::FXSystem>(*pools);
    // The effects take the pools in their constructor and the pools need the effects here, so this
    // second step closes the circle.
    pools->Initialize(*effects);
    services->RegisterSingleton(pools);
    services->RegisterSingleton(effects);
    // Activated last, so that a lookup in the active container finds every registration above.
    foundation::ObjectExtensions::SetActive(services);
    return services;
}
