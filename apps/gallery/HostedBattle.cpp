/*
 * Sets up the services of a battle, reads a level from the assets and hands it to GamePlayer as a
 * new game. OnCreated loads the characters, adjusts the account's heroes and activates a new
 * container. OnStart then waits a frame before it creates the game, and OnDestroyed leaves no
 * container active.
 */
#include "HostedBattle.h"

#include <Paths.h>
#include <algorithm>

#include "BattleServices.h"
#include "base/files/Files.h"
#include "battle/characters/Hero.h"
#include "battle/playing/BattleRecord.h"
#include "battle_host/GamePlayer.h"
#include "battle_host/IoCClientStartup.h"
#include "battle_host/QuestGameFactory.h"
#include "engine/routines/Routines.h"
#include "engine/types/DefineType.h"
#include "meta/tutorial/CampaignTutorialInjection.h"
#include "meta/tutorial/WelcomeOverlays.h"
#include "net/account/Account.h"
#include "net/heroes/HeroManager.h"

ENGINE_TYPE(HostedBattle);

void HostedBattle::OnCreated() {
    ReadCharacters();
    // If the list holds one id, that hero gets level 0 and every other hero gets -1, whatever
    // their levels were before.
    if (!heroes.empty())
        for (const auto& hero : net::Account::Instance->heroManager->Heroes)
            hero->level = std::ranges::count(heroes, hero->id) ? 0 : -1;
    const auto services = std::make_shared<foundation::IoCContainer>();
    battle_host::RegisterBrokers(*services);
    services->Register<battle_ui::ICampaignTutorialInjection, meta::CampaignTutorialInjection>();
    services->RegisterSingleton<battle_host::IWelcomeOverlays, meta::WelcomeOverlays>();
    // Activated last, so that the container is complete by the time others can reach it.
    foundation::ObjectExtensions::SetActive(services);
}

void HostedBattle::OnStart() {
    engine::StartRoutine(*this, [this]() -> engine::Routine {
        // GamePlayer needs a frame to start and to resolve its services.
        co_await engine::NextFrame();
        const std::string path = paths::Assets("/levels/") + level + ".json";
        const auto record = battle::ReadBattleRecord(base::ReadFile(path), path);
        // The id set in the scene replaces the one in the record.
        record->questID = questId;
        if (record->questType == battle::GameType::survival)
            battle_host::QuestGameFactory::CreateReplayInfoForSurvivalRestart(*record);
        battle_host::GamePlayer::Instance->CreateNewGame(record);
    });
}

void HostedBattle::OnDestroyed() { foundation::ObjectExtensions::SetActive(nullptr); }
