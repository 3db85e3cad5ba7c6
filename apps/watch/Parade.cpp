#include "Parade.h"

#include <fmt/format.h>

#include <algorithm>

#include "battle/characters/CharactersSettings.h"
#include "battle/characters/HeroUtils.h"
#include "battle/playing/BattlePlay.h"
#include "battle/world/Entities.h"
#include "engine/Engine.h"
#include "engine/cameras/CameraBlender.h"
#include "engine/graphics/GraphicsDevice.h"
#include "engine/graphics/SceneRenderer.h"
#include "engine/scene/Camera.h"
#include "engine/scene/Transform.h"

using namespace battle;

namespace {

constexpr float frameTime = 1.0f / 60;
constexpr int framesInStep = 2;
constexpr size_t rowsOnPage = 7;
// How far the units of a row stand from each other, and by how much more the rows do.
constexpr float smallCell = 2.1f, largeCell = 6.5f;
constexpr float rowDepth = 1.85f;
constexpr float pitch = 55;

using UnitEvents = void (*)(GameFrame& frame, const EntityRef& unit);

// What a battle tells a unit's views, so many frames before the picture.
struct Moment {
    int lead;
    UnitEvents begin;
    // It is seen when the blow counts.
    bool isBlow = false;
};
const Moment moments[] = {
    {0, [](GameFrame&, const EntityRef&) {}},
    {20, [](GameFrame& frame, const EntityRef& unit) { frame.Send(unit, MoveEvent{true}); }},
    {6,
     [](GameFrame& frame, const EntityRef& unit) {
         frame.Send(unit, ApplyImpulseEvent{AnimImpulse::Attack, true});
     },
     true},
    {24,
     [](GameFrame& frame, const EntityRef& unit) {
         const FPVector2 target = frame.GetGameEntity(unit)->GetPosition() + FPVector2(0, -3);
         frame.Send(unit, ApplyImpulseEvent{AnimImpulse::SpecialAttack, true});
         frame.Send(unit, HeroSpellCastEvent{});
         frame.Send(unit, SpecialEffectEvent{true});
         frame.Send(unit, SpellShootEvent{unit, {0, -1}, target, 3});
         frame.Send(unit, CreateFireballEvent{});
         frame.Send(unit, SwampSpiderShootEvent{3, {0, -1}});
         frame.Send(unit, ShowSwampMonsterBarEvent{});
         frame.Send(unit, ChangeSwampMonsterBarEvent{0.6f});
         frame.Send(unit, RavagerAbility1Event{true});
         frame.Send(unit, YetiSplashFxEvent{});
     }},
    {8,
     [](GameFrame& frame, const EntityRef& unit) {
         frame.Send(unit, HitEvent{false, false, unit, 0.5f});
     }},
    {50,
     [](GameFrame& frame, const EntityRef& unit) {
         frame.Send(unit, HitEvent{true, false, unit, 0});
         frame.Send(unit, EntityDeathEvent{unit});
         frame.Send(unit, PlayStateEvent{AnimState::GetDeathState()});
     }},
};
// Until the dragons have landed.
constexpr int longestLead = 130;

// In the order of their biomes and modes.
constexpr const char* maps[] = {
    "ForestTower",    "ElfTower",   "SandTower",     "CaveTower", "SwampTower",       "LavaTower",
    "SnowTower",      "BonusTrack", "SurvivalTrack", "BossArena", "ArenaDefault0",    "ArenaDefault1",
    "ArenaForestDay", "ArenaSand",  "ArenaSwamp",    "ArenaSnow", "ArenaMagicForest", "ArenaLava"};

// Without perspective, so that all stand in rows.
void PlaceCamera(float cell) {
    engine::Camera& camera = *engine::Camera::GetMain();
    camera.GetSceneObject().FindComponent<engine::CameraBlender>()->SetEnabled(false);
    camera.isOrthographic = true;
    camera.orthographicSize = cell * std::size(moments) / camera.GetView().GetAspect() / 2;
    engine::Transform& transform = camera.GetTransform();
    transform.SetRotation(engine::RotationFromAngles({pitch, 0, 0}));
    const glm::vec3 middle(0, cell / 2, -cell * rowDepth * (rowsOnPage - 1) / 2);
    transform.SetPosition(middle - transform.GetForward() * 60.0f);
}

// Nobody is there, and it never begins.
std::unique_ptr<BattlePlay> MakeEmptyBattle(Stage& stage, const char* map) {
    auto record = std::make_shared<ReplayInfo>();
    record->questInfo = std::make_shared<QuestInfo>();
    record->questInfo->levelDistance = 60;
    record->questInfo->mapName = map;
    BattlePlay::Settings settings;
    settings.addVisuals = [&](QuestGame& game) { stage.AddVisuals(game); };
    return std::make_unique<BattlePlay>(record, settings);
}

using Kinds = std::vector<std::shared_ptr<EntityConfig>>;

// Each kind once for each of its looks; the large ones last.
Kinds GetKinds() {
    Kinds kinds;
    for (const auto& [name, settings] : CharactersSettings::instance().localCharacters) {
        if (name == "Default" || name == "GameTrigger") continue;
        kinds.push_back(std::make_shared<EntityConfig>(name, 0, name));
        if (!HeroUtils::IsHero(*kinds.back()) || !HeroUtils::HasLevelSkin(*kinds.back())) continue;
        for (const int32_t level : {1, 2, 4, 9})
            kinds.push_back(std::make_shared<EntityConfig>(name, level, name));
    }
    std::ranges::stable_partition(kinds, [](const auto& kind) { return !kind->IsBoss(); });
    return kinds;
}

}  // namespace

Parade::Parade(const WatchOptions& options, Stage& stage, engine::GraphicsDevice& device)
    : options(options), stage(stage), device(device) {}

void Parade::ShowUnits() {
    const Kinds kinds = GetKinds();
    for (size_t first = 0, page = 1; first < kinds.size(); page++) {
        const bool isLarge = kinds[first]->IsBoss();
        size_t last = first;
        while (last < kinds.size() && last < first + rowsOnPage && kinds[last]->IsBoss() == isLarge) last++;
        const std::string picture = fmt::format("parade{:02}.png", page);
        fmt::print("{}:", picture);
        for (size_t i = first; i < last; i++) fmt::print(" {}:{}", kinds[i]->GetName(), kinds[i]->level);
        fmt::print("\n");
        ShowPage(std::span(kinds).subspan(first, last - first), isLarge ? largeCell : smallCell, picture);
        first = last;
    }
}

void Parade::ShowPage(std::span<const std::shared_ptr<EntityConfig>> kinds, float cell,
                      const std::string& picture) {
    const auto play = MakeEmptyBattle(stage, "");
    QuestGame& game = play->Game();
    GameFrame& frame = *game.CurrentFrame;
    struct Cue {
        int lead;
        UnitEvents begin;
        EntityRef unit;
    };
    std::vector<Cue> cues;
    for (size_t row = 0; row < kinds.size(); row++) {
        float place = -static_cast<float>(std::size(moments) - 1) / 2;
        for (const Moment& moment : moments) {
            const auto config = kinds[row]->Clone();
            config->NewGuid();
            config->position = {FP(place++ * cell), FP(-static_cast<float>(row) * cell * rowDepth)};
            const auto& side = HeroUtils::IsHero(*config) ? frame.AllegianceData.PlayerController
                                                          : frame.AllegianceData.EnemyController;
            const EntityRef unit = frame.CreateEntity(config, side, {})->entity.entityRef;
            frame.CurrentEntities.Add(unit);
            frame.Send(unit, AppearAnimationEvent{});
            const int delay = moment.isBlow ? config->GetAttackDelay() * framesInStep : 0;
            cues.push_back({moment.lead + delay, moment.begin, unit});
        }
    }
    PlaceCamera(cell);
    Film(game, picture, [&](int left) {
        for (const Cue& cue : cues)
            if (cue.lead == left) cue.begin(frame, cue.unit);
    });
    stage.Leave(game, true);
}

void Parade::ShowMaps() {
    for (const char* map : maps) {
        const auto play = MakeEmptyBattle(stage, map);
        stage.Enter(play->Game());
        Film(play->Game(), fmt::format("{}.png", map), [](int) {});
        stage.Leave(play->Game(), true);
    }
}

void Parade::Film(QuestGame& game, const std::string& picture, const std::function<void(int left)>& act) {
    engine::Engine& engine = engine::Engine::Get();
    for (int left = longestLead; left >= 0; left--) {
        act(left);
        game.Visualize();
        engine.renderer.drawsFrames = left == 0;
        engine.Step(frameTime);
    }
    device.ReadPicture().SavePng(options.folder + "/" + picture);
}
