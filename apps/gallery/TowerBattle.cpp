/*
 * Starts a campaign battle from a level file with services of its own. OnCreated sets the heroes'
 * levels and activates a new container, OnStart hands the record to the host a frame later, and
 * OnDestroyed deactivates the container.
 */
#include "TowerBattle.h"

#include <algorithm>

#include "BattleServices.h"
#include "base/files/Files.h"
#include "battle/characters/Hero.h"
#include "battle/playing/BattleRecord.h"
#include "battle_host/GamePlayer.h"
#include "battle_host/IoCClientStartup.h"
#include "engine/routines/Routines.h"
#include "engine/types/DefineType.h"
#include "meta/tutorial/CampaignTutorialInjection.h"
#include "net/account/Account.h"
#include "net/heroes/HeroManager.h"

ENGINE_TYPE(TowerBattle);

void TowerBattle::OnCreated() {
    ReadCharacters();
    // Matches by id: a hero named in the scene's list gets level 0, the others get -1.
    for (const auto& hero : net::Account::Instance->heroManager->Heroes)
        hero->level = std::ranges::count(heroes, hero->id) ? 0 : -1;
    const auto services = std::make_shared<foundation::IoCContainer>();
    battle_host::RegisterBrokers(*services);
    services->Register<battle_ui::ICampaignTutorialInjection, meta::CampaignTutorialInjection>();
    foundation::ObjectExtensions::SetActive(services);
}

void TowerBattle::OnStart() {
    engine::StartRoutine(*this, [this]() -> engine::Routine {
        // The host takes its services when it starts.
        co_await engine::NextFrame();
        // The quest's id is part of the file name, so "12" reads "/levels/tower12.json".
        const std::string path = ZELVAN_ASSETS "/levels/tower" + tower + ".json";
        const auto record = battle::ReadBattleRecord(base::ReadFile(path), path);
        record->questID = tower;
        // The type is stored in the record and again in its quest info, so both must be set alike.
        record->questType = battle::GameType::campaign;
        record->questInfo->questType = battle::GameType::campaign;
        battle_host::GamePlayer::Instance->CreateNewGame(record);
    });
}

void TowerBattle::OnDestroyed() { foundation::ObjectExtensions::SetActive(nullptr); }
