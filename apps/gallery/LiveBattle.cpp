/*
 * Runs a battle from the data of a scene and puts a screen over it. OnCreated builds the battle
 * services. OnStart adds the player, subscribes to the global events and, a frame later, creates
 * the game from a record. From there the events take over: gameCreated opens the screen, and
 * gamePrepare starts the play with the heroes from the game's info.
 */
#include "LiveBattle.h"

#include <Paths.h>
#include <limits>

#include "../shared/BattleOptions.h"
#include "BattleServices.h"
#include "battle/stepping/RandomSystem.h"
#include "engine/Engine.h"
#include "engine/routines/Routines.h"
#include "engine/scene/Scene.h"
#include "engine/types/DefineType.h"
#include "foundation/battle/GlobalEvents.h"
#include "foundation/settings/ApplicationSettings.h"
#include "net/account/Account.h"
#include "net/survival/SurvivalManager.h"
#include "presentation/effects/FXSystem.h"
#include "presentation/pools/PoolSystem.h"

using battle_host::GamePlayer;

ENGINE_TYPE(LiveBattle);

void LiveBattle::OnCreated() {
    foundation::ApplicationSettings::IsDamageTextActive.SetDefault(true);
    engine::Engine::Get().scenes.loadingShare = std::numeric_limits<double>::infinity();
    // Kept in a member because OnStart adds the player to the same container.
    services = StartBattleServices(*camera);
    services->RegisterSingleton(GamePlayer::GetGlobalEvents());
}

void LiveBattle::OnStart() {
    player = &GetSceneObject().AddComponent<GamePlayer>();
    services->RegisterSingleton<foundation::IGamePlayer>(*player);
    const auto& hub = GamePlayer::GetGlobalEvents();
    // Both handlers are added before the routine creates the game, so that they don't miss its
    // events.
    hub->gameCreated.Add<&LiveBattle::OpenScreen>(this);
    hub->gamePrepare.Add<&LiveBattle::Play>(this);
    engine::StartRoutine(*this, [this]() -> engine::Routine {
        // GamePlayer needs a frame to start and to resolve its services.
        co_await engine::NextFrame();
        // The fields are passed on like command-line arguments: the path of the level, then one
        // "--squad" for each hero, such as "Knight:0:2", then "--level".
        BattleOptions options;
        options.Take(paths::Scenes("/../levels/") + level + ".json", {});
        for (const std::string& hero : heroes) options.Take("--squad", hero);
        options.Take("--level", std::to_string(heroLevel));
        options.Finish();
        // The power is set on the finished squad, before the record is read from the options.
        for (const auto& hero : options.squad) hero->AbilityPower = abilityPower;
        const auto record = options.ReadRecord();
        record->survivalPart.checkpoint = checkpoint;
        record->survivalPart.survivalInfo = net::Account::Instance->survivalManager->survivalInfo;
        player->CreateNewGame(record);
    });
}

void LiveBattle::OpenScreen() {
    // A constant seed, so that the visual random numbers don't differ from run to run.
    player->GetGame()->GetSystem<battle::RandomSystem>()->SetVisualSeed(1);
    engine::Instantiate(screen, canvas).SetActive(true);
}

void LiveBattle::Play() { player->Play(player->GameInfo()->heroesConfigs, {}); }

void LiveBattle::OnDestroyed() { foundation::ObjectExtensions::SetActive(nullptr); }
