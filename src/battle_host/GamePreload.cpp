#include "battle_host/GamePreload.h"

#include <chrono>
#include <map>
#include <string>
#include <tuple>

#include "battle/characters/EntityConfig.h"
#include "battle/stepping/SimulationEvents.h"
#include "engine/graphics/GraphicsDevice.h"
#include "engine/graphics/SceneRenderer.h"
#include "engine/resources/Resources.h"
#include "engine/scene/Scene.h"
#include "net/account/Account.h"
#include "net/heroes/HeroManager.h"
#include "presentation/bodies/VisualFactorySystem.h"
#include "presentation/pools/BattlePreload.h"
#include "ui/dialogs/ScreenLoad.h"

using battle::Configs;
using battle::EntityConfig;
using presentation::VisualFactorySystem;

namespace battle_host::GamePreload {
namespace {

// Units by name, skin, and whether they are the player's. A duel may need the same hero in two skins, which
// depend on the level, and in the colours of both sides.
using Units = std::map<std::tuple<std::string, std::string, bool>, std::shared_ptr<EntityConfig>>;

void Add(Units& units, const Configs& added, bool arePlayers) {
    for (const auto& config : added)
        units.try_emplace({config->GetName(), VisualFactorySystem::GetSkinName(*config), arePlayers}, config);
}
void Add(Units& units, std::string_view name, bool isPlayers) {
    Configs one;
    one.Add(std::make_shared<EntityConfig>(name, 0, ""));
    Add(units, one, isPlayers);
}

// The heroes whom the player may place.
Configs FindSquad(const battle::QuestInfo& quest) {
    const auto& account = net::Account::Instance;
    if (!account) return quest.debugHeroes;
    const Configs owned = account->heroManager->CreateEntitiesList(quest.questType, false);
    if (!quest.useHeroesFromInventory) return quest.usePreCreatedHeroes ? quest.debugHeroes : owned;
    Configs wanted;
    for (const auto& named : quest.debugHeroes)
        for (const auto& hero : owned)
            if (hero->GetName() == named->GetName()) wanted.Add(hero);
    return wanted;
}

Units FindUnits(const battle::ReplayInfo& replay) {
    const battle::QuestInfo& quest = *replay.questInfo;
    Units units;
    Add(units, FindSquad(quest), true);
    // The squad of a replay or of a restored battle.
    Add(units, replay.heroesConfigs, true);
    if (quest.IsCampaignQuest() && !quest.fakeGame) Add(units, "GoldRunner", true);
    if (quest.IsPvpQuest()) {
        Add(units, replay.pvpPart.enemiesConfigs, false);
        for (const bool isPlayers : {true, false}) Add(units, "GoldHero", isPlayers);
    }
    Add(units, quest.GetAllEnemies(), false);
    Add(units, quest.entitiesInGroups, false);
    return units;
}

}  // namespace

std::shared_ptr<const std::atomic<float>> ReadAhead() {
    return engine::Engine::Get().resources.Preload({"heroes", "mobs", "terrain", "effects", "battle"});
}

engine::Routine Load(battle::QuestGame& game, const battle::ReplayInfo& replay,
                     presentation::PoolSystem& pools, engine::KeptTextures& textures, float startProgress,
                     float endProgress) {
    using Clock = std::chrono::steady_clock;
    const std::chrono::duration<double> share(engine::Engine::Get().scenes.loadingShare);
    game.Send(battle::EnableCameraEvent{true});
    co_await engine::NextFrame();
    const Units units = FindUnits(replay);
    engine::KeptTextures seen;
    presentation::BattlePreload preload(pools, *replay.questInfo, seen);
    float loaded = 0;
    auto start = Clock::now();
    for (const auto& [looks, config] : units) {
        preload.LoadUnit(*config, std::get<bool>(looks));
        const float part = ++loaded / static_cast<float>(units.size());
        if (Clock::now() - start < share) continue;
        ui::ScreenLoad::SetProgress(startProgress + (endProgress - startProgress) * part);
        co_await engine::NextFrame();
        start = Clock::now();
    }
    textures.Swap(seen);
    // The textures of the menus aren't needed before the battle ends.
    if (auto* const device = engine::Engine::Get().renderer.GetDevice()) device->LetGoUnseen();
    game.Send(battle::EnableCameraEvent{false});
    ui::ScreenLoad::SetProgress(endProgress);
}

}  // namespace battle_host::GamePreload
