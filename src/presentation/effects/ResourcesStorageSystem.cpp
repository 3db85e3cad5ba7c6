/*
 * Plays shared effects in answer to battle events, and looks up shared effects and sounds by id.
 * Inject has to run before Initialize, which subscribes the handlers to the battle's mediator. The
 * handlers for abilities and strikes go through PlayWithSquad, while the puddle is kept as an
 * object of its own and managed by a counter. If the storage couldn't be loaded, lookups come back
 * empty and no effects are started.
 */
#include "presentation/effects/ResourcesStorageSystem.h"

#include <algorithm>

#include "engine/Engine.h"
#include "engine/resources/Resources.h"
#include "engine/types/DefineType.h"
#include "presentation/Vectors.h"
#include "presentation/effects/FXSystem.h"
#include "presentation/effects/PositionFollower.h"

namespace presentation {

ENGINE_TYPE(ResourcesStorage);

using battle::FP;

namespace {

// Whether this hero counts for the middle of the squad. Heroes on their way back to the squad don't.
bool Counts(const battle::GameEntity& hero) {
    return !hero.HealthComponent.IsDead() && hero.IsAttackable() &&
           !hero.SquadComponent.HeroMovingToSquadPlace && !hero.ParametersComponent.resurrected;
}

}  // namespace

ResourcesStorageSystem::ResourcesStorageSystem()
    : storage(engine::Engine::Get().resources.Load<ResourcesStorage>(ResourcesStorage::StoragePath)) {}

void ResourcesStorageSystem::Inject(battle::Injector& inject) { inject(game, fxSystem); }

void ResourcesStorageSystem::Initialize() {
    battle::GameMediator& bus = game->Mediator();
    subscriptions.AddView<&ResourcesStorageSystem::OnGlobalAbilityUsed>(bus, this);
    subscriptions.AddView<&ResourcesStorageSystem::OnCheckpoint>(bus, this);
    subscriptions.AddView<&ResourcesStorageSystem::OnStrike>(bus, this);
    subscriptions.AddView<&ResourcesStorageSystem::OnSwampPuddle>(bus, this);
}

// Events are cut off first, so that no handler can create a new puddle during the cleanup.
// Resetting the counter lets the next use start with no slowed units.
void ResourcesStorageSystem::Deactivate() {
    subscriptions.Clear();
    if (puddle) puddle->Destroy();
    puddle = nullptr;
    counter = 0;
}

const FXEntity* ResourcesStorageSystem::GetCommonFxById(std::string_view id) const {
    if (!storage) return nullptr;
    const auto found = std::ranges::find(storage->commonFx, id, &FxCommonData::id);
    return found == storage->commonFx.end() ? nullptr : found->Fx.Get();
}

// The result points into the storage's own list, so it must not outlive the storage or a change to
// that list.
const ClipPresetData* ResourcesStorageSystem::GetClipPresetById(std::string_view id) const {
    if (!storage) return nullptr;
    const auto found = std::ranges::find(storage->commonSoundPresets, id, &ClipPresetData::id);
    return found == storage->commonSoundPresets.end() ? nullptr : &*found;
}

const std::vector<engine::Ref<PoolEntity>>& ResourcesStorageSystem::GetDragonShadows() const {
    // The method returns a reference, so the empty list has to outlive the call.
    static const std::vector<engine::Ref<PoolEntity>> none;
    return storage ? storage->dragonShadowEntities : none;
}

glm::vec3 ResourcesStorageSystem::GetMeanPosition() const {
    battle::GameFrame& frame = *game->CurrentFrame;
    battle::FPVector2 sum;
    int32_t count = 0;
    for (const battle::EntityRef& hero : frame.Heroes) {
        // References to units that are no longer valid are skipped before the frame is asked for
        // them.
        const auto unit = hero.IsValid() ? frame.GetGameEntity(hero) : nullptr;
        if (!unit || !Counts(*unit)) continue;
        sum = sum + unit->GetPosition();
        count++;
    }
    // A zero in either sum selects the squad's position. This covers a squad in which no hero
    // counts, so count can't be zero in the division below. Heroes at (2, 10) and (4, 20) give (3,
    // 15).
    if (sum.X == 0 || sum.Y == 0) return ToVector(frame.SquadPosition());
    return ToVector(battle::FPVector2(sum.X / count, sum.Y / count));
}

// Starts the effect at the middle of the counted heroes, and then lets it follow the squad's
// position. The follower keeps the gap between these two points, so the effect doesn't jump when
// it starts to move. An effect without a PositionFollower stays where it was started.
void ResourcesStorageSystem::PlayWithSquad(const FXEntity* original) {
    const glm::vec3 place = GetMeanPosition();
    const FXEntity* const effect =
        fxSystem->Play(original, place, glm::quat(1, 0, 0, 0), nullptr, Placement::Global);
    auto* const follower = effect ? effect->GetSceneObject().FindComponent<PositionFollower>() : nullptr;
    // The lambda may keep the battle, because all effects end before the battle is destroyed.
    if (follower)
        follower->Initiate(place, [game = game] { return ToVector(game->CurrentFrame->SquadPosition()); });
}

void ResourcesStorageSystem::OnGlobalAbilityUsed(const battle::GlobalAbilityUsedEvent& event) {
    // Relies on the order of the enum: abilities before Resurrection are ignored here, even if the
    // storage lists an effect for them.
    if (!storage || event.booster < battle::GlobalAbilityEnum::Resurrection) return;
    const auto found = std::ranges::find(storage->fx, event.booster, &FxAbilityData::Ability);
    if (found != storage->fx.end()) PlayWithSquad(found->Fx.Get());
}

void ResourcesStorageSystem::OnStrike(const battle::StrikeEvent&) {
    // Strikes and checkpoints show nothing in a replay, unlike global abilities, which aren't
    // tested for it.
    if (storage && !game->IsReplay) PlayWithSquad(storage->FxStrike.Get());
}

void ResourcesStorageSystem::OnCheckpoint(const battle::PlayCheckpointEffectEvent& event) {
    if (!storage || game->IsReplay) return;
    // The distance is used as the z coordinate, on the center line where x is 0.
    fxSystem->Play(storage->FxConfetti.Get(), {0, 0, event.distance}, glm::quat(1, 0, 0, 0), nullptr,
                   Placement::Global);
}

// A single puddle is shown as long as at least one unit is slowed.
void ResourcesStorageSystem::OnSwampPuddle(const battle::SwampPuddleEvent& event) {
    // Counted even when no puddle can be shown, so that later hide events still balance. Two show
    // events and one hide leave 1, and the puddle stays; the second hide leaves 0 and removes it.
    counter += event.show ? 1 : -1;
    if (event.show && !puddle && counter > 0 && storage && storage->PuddleEffect) {
        puddle = &engine::Instantiate(storage->PuddleEffect);
        puddle->Show(*game);
    } else if (!event.show && puddle && counter < 1) {
        // Destroy also plays the smoke and ends the running effect, which clearing the reference
        // alone wouldn't do.
        puddle->Destroy();
        puddle = nullptr;
    }
}

}  // namespace presentation
