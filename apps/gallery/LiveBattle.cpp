#include "LiveBattle.h"

#include "../shared/BattleOptions.h"
#include "StandIns.h"
#include "base/files/Files.h"
#include "battle/characters/CharactersSettings.h"
#include "engine/Engine.h"
#include "engine/resources/Resources.h"
#include "engine/scene/Layers.h"
#include "engine/types/DefineType.h"
#include "foundation/formatting/Terms.h"
#include "math/FileLutProvider.h"

using battle_host::GamePlayer;

ENGINE_TYPE(LiveBattle);

void LiveBattle::OnCreated() {
    math::FPLut::Init(math::FileLutProvider(ZELVAN_ASSETS "/Lut"));
    battle::CharactersSettings::SetInstance(
        battle::CharactersSettings::Deserialize(base::ReadFile(ZELVAN_ASSETS "/Characters.json")));
    engine::Engine& engine = engine::Engine::Get();
    engine.layers.names.emplace_back("Hero");
    engine.resources.AddFolder(ZELVAN_ASSETS "/bodies");
    foundation::Terms::SetLanguage("en");

    services = std::make_shared<foundation::IoCContainer>();
    foundation::ObjectExtensions::SetActive(services);
    services->RegisterSingleton<battle_ui::INetworkBroker, NoAccount>();
    services->RegisterSingleton<foundation::ISettingsBroker, PlainSettings>();
    services->RegisterSingleton<ui::IUIBroker, NoMenus>();
    services->RegisterSingleton<battle_ui::IAnalyticsManagerBroker, NoReports>();
    services->RegisterSingleton<battle_ui::IEnableInvulnerableRequest, Vulnerable>();
    services->RegisterSingleton(GamePlayer::GetGlobalEvents());
    services->RegisterSingleton(*camera);
    const auto pools = std::make_shared<presentation::PoolSystem>();
    const auto effects = std::make_shared<presentation::FXSystem>(*pools);
    pools->Initialize(*effects);
    services->RegisterSingleton(pools);
    services->RegisterSingleton(effects);
}

void LiveBattle::OnStart() {
    player = &GetSceneObject().AddComponent<GamePlayer>();
    services->RegisterSingleton<foundation::IGamePlayer>(*player);
    const auto& hub = GamePlayer::GetGlobalEvents();
    hub->gameCreated.Add<&LiveBattle::OpenScreen>(this);
    hub->gamePrepare.Add<&LiveBattle::Play>(this);
    engine::StartRoutine(*this, [this]() -> engine::Routine {
        // The host takes its services when it starts.
        co_await engine::NextFrame();
        BattleOptions options;
        options.Take(ZELVAN_SCENES "/../levels/" + level + ".json", {});
        for (const std::string& hero : heroes) options.Take("--squad", hero);
        options.Take("--level", std::to_string(heroLevel));
        options.Finish();
        player->CreateNewGame(options.ReadRecord());
    });
}

void LiveBattle::OpenScreen() { engine::Instantiate(screen, canvas).SetActive(true); }

void LiveBattle::Play() { player->Play(player->GameInfo()->heroesConfigs, {}); }

void LiveBattle::OnDestroyed() { foundation::ObjectExtensions::SetActive(nullptr); }
