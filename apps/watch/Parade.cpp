/*
 * Arranges units, effects, maps and gates in otherwise empty battles and saves a picture of each
 * arrangement. The public methods open a fresh battle for each picture, place their objects, and
 * pass Film a list of cues that start animations or effects a given number of frames before the
 * picture. Film steps the engine by a constant time and draws just the last frame. Fixed random
 * seeds and frame counts keep the pictures comparable between runs. Except for maps, the camera is
 * moved and its blender switched off for good, so maps have to be shown first.
 */
#include "Parade.h"

#include <Paths.h>
#include <fmt/ranges.h>

#include <algorithm>
#include <filesystem>
#include <glm/vec3.hpp>

#include "battle/characters/CharactersSettings.h"
#include "battle/characters/HeroUtils.h"
#include "battle/stepping/RandomSystem.h"
#include "battle/world/Entities.h"
#include "battle_host/GamePlayer.h"
#include "engine/Engine.h"
#include "engine/animation/Animator.h"
#include "engine/cameras/CameraBlender.h"
#include "engine/core/Random.h"
#include "engine/graphics/GraphicsDevice.h"
#include "engine/graphics/SceneRenderer.h"
#include "engine/resources/Resources.h"
#include "engine/scene/Camera.h"
#include "engine/scene/Transform.h"
#include "presentation/camera/VirtualCameraManager.h"
#include "presentation/effects/FXSystem.h"
#include "presentation/effects/ProjectileEntity.h"
#include "presentation/effects/TrailEntity.h"
#include "presentation/pools/PoolSystem.h"

using namespace battle;
using battle_host::GamePlayer;

namespace {

constexpr float paradeFrameTime = 1.0f / 60;
// Turns delays counted in battle steps into frames, the unit in which cues are timed.
constexpr int framesInStep = 2;
// PlaceCamera centers the view on this many rows, even if a page has fewer.
constexpr size_t rowsOnPage = 7;
// The distance between the units of a row. Between rows it is larger by the factor rowDepth.
constexpr float smallCell = 2.1f, largeCell = 6.5f;
// The camera looks down at a slant, which shortens depth in the picture. Rows of small units are
// 2.1 * 1.85 = 3.885 apart.
constexpr float rowDepth = 1.85f;
constexpr float pitch = 55;

// Whether the unit can hit from a distance, by throwing something or breathing fire.
bool StrikesFromAfar(const EntityConfig& config) {
    return config.HasIntValue(Parameter::distance_attack_range) ||
           config.HasIntValue(Parameter::burning_attack_range);
}

// Frames from the start of an effect to each of its pictures.
constexpr int effectMoments[] = {3, 9, 18, 30, 48, 80};
constexpr float effectCell = 4;

using UnitEvents = void (*)(GameFrame& frame, const EntityRef& unit);

// Events for the views of a unit, sent "lead" frames before the picture is taken.
struct Moment {
    // Must not exceed longestLead, even with the delay of a blow added, because Film starts
    // counting there and would never reach the cue.
    int lead;
    UnitEvents begin;
    // Whether the picture shows the moment in which the blow hits.
    bool isBlow = false;
};
// Each entry is a column of the page, and a separate unit acts it out. The number of entries also
// sets the width of the camera's view.
const Moment moments[] = {
    {0, [](GameFrame&, const EntityRef&) {}},
    {20, [](GameFrame& frame, const EntityRef& unit) { frame.Send(unit, MoveEvent{true}); }},
    {6,
     [](GameFrame& frame, const EntityRef& unit) {
         const bool isFar = StrikesFromAfar(*frame.GetConfig(unit));
         frame.Send(unit, ApplyImpulseEvent{isFar ? AnimImpulse::RangeAttack : AnimImpulse::Attack, true});
     },
     true},
    {24,
     [](GameFrame& frame, const EntityRef& unit) {
         // Lies in the direction {0, -1} that the events below give: a unit at (0, 0) aims at (0,
         // -3).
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
// The frames before each picture: long enough for the dragons to land.
constexpr int longestLead = 130;

// In the order of their biomes and modes. Bonus levels and survival runs build their maps in battle.
constexpr const char* maps[] = {"ForestTower",   "ElfTower",      "SandTower",        "CaveTower",
                                "SwampTower",    "LavaTower",     "SnowTower",        "BossArena",
                                "ArenaDefault0", "ArenaDefault1", "ArenaForestDay",   "ArenaSand",
                                "ArenaSwamp",    "ArenaSnow",     "ArenaMagicForest", "ArenaLava"};

// Places a camera without perspective, so that the rows stay straight.
void PlaceCamera(float cell) {
    engine::Camera& camera = *engine::Camera::GetMain();
    // Nothing here switches the blender on again, so later battles keep the camera as it is placed
    // below.
    camera.GetSceneObject().FindComponent<engine::CameraBlender>()->SetEnabled(false);
    camera.isOrthographic = true;
    // Half the height of the view, chosen so that all columns fill its width. For small units at
    // 540x960 that is 2.1 * 6 / 0.5625 / 2 = 11.2.
    camera.orthographicSize = cell * std::size(moments) / camera.GetView().GetAspect() / 2;
    engine::Transform& transform = camera.GetTransform();
    transform.SetRotation(engine::RotationFromAngles({pitch, 0, 0}));
    // Halfway between the first row at 0 and the last of a full page: for small units z is -3.885
    // * 6 / 2 = -11.655.
    const glm::vec3 middle(0, cell / 2, -cell * rowDepth * (rowsOnPage - 1) / 2);
    // Without perspective the distance of 60 doesn't change the size of anything; it just keeps
    // the camera away from the units.
    transform.SetPosition(middle - transform.GetForward() * 60.0f);
}

// Opens a battle without units that never begins.
QuestGame& OpenEmptyBattle(Stage& stage, const char* map) {
    auto record = std::make_shared<ReplayInfo>();
    record->questInfo = std::make_shared<QuestInfo>();
    record->questInfo->levelDistance = 60;
    record->questInfo->mapName = map;
    // Keeps the pools, so that the next page reuses their objects.
    stage.GetPools().Restarted = true;
    engine::SetRandomSeed(1);
    GamePlayer::Instance->CreateNewGame(record);
    stage.AwaitBattle();
    // Seeded again, because loading may have used up random numbers, and the picture shouldn't
    // depend on how many.
    engine::SetRandomSeed(1);
    // AwaitBattle refuses to go on without a game, so the pointer can't be null here.
    QuestGame& game = *GamePlayer::Instance->GetGame();
    game.GetSystem<RandomSystem>()->SetVisualSeed(1);
    return game;
}

using Kinds = std::vector<std::shared_ptr<EntityConfig>>;

// Returns each kind once for each of its looks, and the bosses last.
Kinds GetKinds() {
    Kinds kinds;
    for (const auto& [name, settings] : CharactersSettings::instance().localCharacters) {
        if (name == "Default" || name == "GameTrigger") continue;
        kinds.push_back(std::make_shared<EntityConfig>(name, 0, name));
        // Heroes whose skin changes with their level get five rows in all, for the levels 0, 1, 2,
        // 4 and 9. Everything else gets one.
        if (!HeroUtils::IsHero(*kinds.back()) || !HeroUtils::HasLevelSkin(*kinds.back())) continue;
        for (const int32_t level : {1, 2, 4, 9})
            kinds.push_back(std::make_shared<EntityConfig>(name, level, name));
    }
    // ShowUnits starts a new page where bosses begin, since they need larger cells. Were they
    // mixed in, pages would break at each change. Stable, to keep the order within both groups.
    std::ranges::stable_partition(kinds, [](const auto& kind) { return !kind->IsBoss(); });
    return kinds;
}

}  // namespace

// Keeps references only, so all three arguments have to outlive the parade.
Parade::Parade(const WatchOptions& options, Stage& stage, engine::GraphicsDevice& device)
    : options(options), stage(stage), device(device) {}

// Cuts the kinds into pages of up to seven rows, none of which mixes bosses with others. Page
// numbers run on across both: 16 common kinds and 3 bosses give parade01 to parade03 with 7, 7 and
// 2 rows, then bosses04.
void Parade::ShowUnits() {
    const Kinds kinds = GetKinds();
    for (size_t first = 0, page = 1; first < kinds.size(); page++) {
        const bool isLarge = kinds[first]->IsBoss();
        size_t last = first;
        while (last < kinds.size() && last < first + rowsOnPage && kinds[last]->IsBoss() == isLarge) last++;
        const std::string picture = fmt::format("{}{:02}.png", isLarge ? "bosses" : "parade", page);
        fmt::print("{}:", picture);
        // Lists the rows as NAME:LEVEL in their order on the page, because the picture itself has
        // no captions.
        for (size_t i = first; i < last; i++) fmt::print(" {}:{}", kinds[i]->GetName(), kinds[i]->level);
        fmt::print("\n");
        ShowPage(std::span(kinds).subspan(first, last - first), isLarge ? largeCell : smallCell, picture);
        first = last;
    }
}

void Parade::ShowPage(std::span<const std::shared_ptr<EntityConfig>> kinds, float cell,
                      const std::string& picture) {
    GameFrame& frame = *OpenEmptyBattle(stage, "Empty").CurrentFrame;
    std::vector<Cue> cues;
    for (size_t row = 0; row < kinds.size(); row++) {
        // Centers the columns on x = 0: six moments go from -2.5 to 2.5, which is -5.25 to 5.25
        // for small cells.
        float place = -static_cast<float>(std::size(moments) - 1) / 2;
        for (const Moment& moment : moments) {
            // The units of a row share their kind, but each needs a config of its own for its
            // position and identity.
            const auto config = kinds[row]->Clone();
            config->NewGuid();
            config->position = {FP(place++ * cell), FP(-static_cast<float>(row) * cell * rowDepth)};
            const auto& side = HeroUtils::IsHero(*config) ? frame.AllegianceData.PlayerController
                                                          : frame.AllegianceData.EnemyController;
            const EntityRef unit = frame.CreateEntity(config, side, {})->entity.entityRef;
            frame.CurrentEntities.Add(unit);
            frame.Send(unit, AppearAnimationEvent{});
            // The attack has to start earlier by the time until it hits. With a delay of 10 steps
            // it begins 6 + 20 = 26 frames before the picture.
            const int delay = moment.isBlow ? config->GetAttackDelay() * framesInStep : 0;
            // The moment may be captured by reference because the table is static, but the unit is
            // a local of this loop and has to be copied.
            cues.push_back({moment.lead + delay, [&frame, &moment, unit] { moment.begin(frame, unit); }});
        }
    }
    PlaceCamera(cell);
    Film(picture, cues);
}

void Parade::ShowEffects() {
    std::vector<std::string> names;
    for (const char* folder : {"Pool", "Projectiles"})
        for (const auto& file : std::filesystem::directory_iterator(paths::Templates("/") + folder))
            names.push_back(file.path().stem());
    // Directories are listed in no particular order, so without sorting the pages could differ
    // between machines.
    std::ranges::sort(names);
    // One row less than the camera is centered on.
    constexpr size_t rows = rowsOnPage - 1;
    for (size_t first = 0, page = 1; first < names.size(); first += rows, page++) {
        const std::string picture = fmt::format("effects{:02}.png", page);
        const auto shown = std::span(names).subspan(first, std::min(rows, names.size() - first));
        fmt::print("{}: {}\n", picture, fmt::join(shown, " "));
        OpenEmptyBattle(stage, "Empty");
        std::vector<Cue> cues;
        for (size_t row = 0; row < shown.size(); row++)
            for (size_t i = 0; i < std::size(effectMoments); i++) {
                // The 2.5 centers six columns, so x goes from -10 to 10. The camera's width comes
                // from the moments of units, so both tables need the same length to fill the
                // picture.
                const glm::vec3 place((static_cast<float>(i) - 2.5f) * effectCell, 0,
                                      -static_cast<float>(row) * effectCell * rowDepth);
                // The lead is the age of the effect in the picture: the same effect starts six
                // times, earliest in the last column.
                cues.push_back({effectMoments[i], [this, name = shown[row], place] { Play(name, place); }});
            }
        PlaceCamera(effectCell);
        Film(picture, cues);
        // Empties the list while its objects go back to the pool, so that the next page doesn't
        // release them again.
        for (const auto& one : std::exchange(played, {})) stage.GetPools().Release(one.Get());
    }
}

// Plays an effect, or lets a shot fly across its cell.
void Parade::Play(const std::string& name, const glm::vec3& place) {
    using namespace presentation;
    PoolSystem& pools = stage.GetPools();
    // What the effects system plays needs no entry in the list of played objects. Other names are
    // fetched from the pool below.
    if (stage.services->Resolve<FXSystem>()->Play(name, place, nullptr, Placement::Global)) return;
    PoolEntity* const fetched = pools.Fetch(name);
    if (!fetched) return;
    played.emplace_back(fetched);
    fetched->GetTransform().SetPosition(place);
    const glm::vec3 end = place + glm::vec3(effectCell / 3, 1.2f, 0);
    if (auto* const shot = engine::As<ProjectileEntity>(fetched)) {
        // The shot starts left of the middle and ends right of it, 8/3 units further on, so it
        // stays within its cell of 4.
        fetched->GetTransform().SetPosition(place + glm::vec3(-effectCell / 3, 0.6f, 0));
        shot->InstantiateProjectile(fetched->GetTransform(), end, 0.8f, glm::vec3(0, 1, 0),
                                    glm::vec3(0, 1, 0));
        // Begun after the shot has been moved, so that the trail starts at the shot and not where
        // the pool left it.
        if (auto* const trail = pools.Fetch<TrailEntity>(shot->GetFxTrailName()))
            trail->Initiate(*shot, nullptr, shot->GetTransform().GetPosition());
    }
}

// Leaves the camera alone, because each map is shown as the battle itself frames it.
void Parade::ShowMaps() {
    for (const char* map : maps) {
        OpenEmptyBattle(stage, map);
        Film(fmt::format("{}.png", map), {});
    }
}

void Parade::ShowGates() {
    OpenEmptyBattle(stage, "Empty");
    std::vector<engine::SceneObject*> gates;
    for (const char* name : {"Environment/WoodenGate", "Environment/StoneGate"})
        for (const char* state : {"Default", "Open"}) {
            const auto* original = stage.engine.resources.Load<engine::SceneObject>(name);
            engine::SceneObject& gate = engine::Instantiate(original);
            // The number of gates so far is the row: the four gates stand at z = 0, -12.025,
            // -24.05 and -36.075.
            const auto place = static_cast<float>(gates.size());
            gate.GetTransform().SetPosition({0, 0, -place * largeCell * rowDepth});
            gate.FindComponent<engine::Animator>()->Play(state);
            gates.push_back(&gate);
        }
    PlaceCamera(largeCell);
    Film("Gates.png", {});
    // The gates were made here and not by a pool, so nobody else clears them away before the next
    // page.
    for (engine::SceneObject* gate : gates) engine::Destroy(gate);
}

// Runs longestLead + 1 frames whatever the cues are, so units and maps have settled equally long
// in each picture.
void Parade::Film(const std::string& picture, const std::vector<Cue>& cues) {
    for (int left = longestLead; left >= 0; left--) {
        // Cues begin before the frame is stepped, so even a lead of 0 affects the picture. Cues
        // with the same lead begin in list order.
        for (const Cue& cue : cues)
            if (cue.lead == left) cue.begin();
        // Drawing is needed for the last frame alone, the one that is read back below.
        stage.engine.renderer.drawsFrames = left == 0;
        stage.engine.Step(paradeFrameTime);
    }
    const engine::Picture taken = device.ReadPicture();
    taken.SavePng(options.folder + "/" + picture);
    // Listeners get the name without its extension, such as "parade01".
    pictureTaken(picture.substr(0, picture.find('.')), taken);
}
