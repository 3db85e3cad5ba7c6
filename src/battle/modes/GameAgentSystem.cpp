/*
 * Places the player's heroes when play begins and reacts to what happens to units afterwards.
 * PlayGame() tests each hero against those already placed, and OnEntityCreate() deals with units
 * that return from death. OnEntityDestroy() records deaths in the frame's statistics and, in some
 * level types, announces the stars again. CompleteGame() chooses the final animation by level type
 * and result. Initialize() has to run before deaths and completion, because it looks up the system
 * that counts the stars.
 */
#include "battle/modes/GameAgentSystem.h"

#include "battle/combat/DamageEffectsSystem.h"
#include "battle/combat/EffectsExtension.h"
#include "battle/levels/HeroesLocation.h"
#include "battle/movement/GameEntityExtension.h"
#include "battle/stepping/QuestGame.h"

namespace battle {
namespace {

constexpr int32_t resurrectionShieldTime = 160;

}  // namespace

void GameAgentSystem::Inject(Injector& inject) {
    inject(game, damageEffectsSystem);
    completionStatusSystem = nullptr;
}

void GameAgentSystem::Initialize() {
    // Found by its interface, so the battle's own systems decide how stars are counted.
    // CompleteGame() uses the pointer without a check.
    completionStatusSystem = game->GetSystem<IEcsCompletionStatusSystem>();
    subscriptions.Add<&GameAgentSystem::GoldRunnerDeath>(game->Mediator(), this);
}

void GameAgentSystem::PlayGame(GameFrame& frame) {
    // If two heroes overlap, only the first one is created.
    Configs placed;
    for (const auto& config : frame.heroes) {
        if (!config->IsValidPosition() ||
            !HeroesLocation::CanLocateCharacter(HeroesLocation::startArea1, *config, config->position,
                                                placed)) {
            continue;
        }
        // Added before the next hero is tested, so that later heroes are compared with this one.
        // Skipped heroes aren't added and block nobody.
        placed.Add(config);
        frame.CreateEntity(config, frame.AllegianceData.PlayerController, {});
        // Reached only when a hero has passed the checks, so without one this method doesn't start
        // the game.
        game->GamePlaying = true;
        game->StartedFrame = frame.FrameCount;
        if (!game->IsReplay) frame.Send(PlayGameEvent{});
    }
}

bool GameAgentSystem::CanCast(int32_t index) const {
    const FastList<EntityRef>& heroes = game->CurrentFrame->Heroes;
    return index >= 0 && index < heroes.Count() &&
           !game->CurrentFrame->GetGameEntity(heroes[index])->SpellCasted;
}

void GameAgentSystem::OnEntityCreate(const EntityRef& entityRef) {
    GameFrame& frame = *game->CurrentFrame;
    ParametersComponent& parameters = frame.GetGameEntity(entityRef)->ParametersComponent;
    if (!parameters.resurrected) return;
    // Cleared at once, so that one resurrection is handled once. The shield flag below is looked
    // at only for resurrected units.
    parameters.resurrected = false;
    frame.Send(entityRef, ReviveEvent{}, SetBodyActiveEvent{true});
    if (!parameters.shield) return;
    parameters.shield = false;
    damageEffectsSystem->AddEffect(
        entityRef, EffectsExtension::CreateShieldEffect(frame, entityRef, 100, resurrectionShieldTime));
}

void GameAgentSystem::OnEntityDestroy(const EntityRef& entityRef) {
    GameFrame& frame = *game->CurrentFrame;
    const GameEntity& unit = *frame.GetGameEntity(entityRef);
    // Units that are removed alive, such as those left behind, don't count as killed.
    if (!unit.HealthComponent.IsDead()) return;
    // Counted before the stars are asked for, so that rules based on the statistics include this
    // death.
    frame.statistics.EntityDie(unit, *frame.GetConfig(entityRef));
    const QuestInfo& level = *game->QuestInfo;
    if (level.IsCampaignQuest() || level.IsCustomQuest())
        frame.Send(
            StarsCountChangedEvent{static_cast<int32_t>(completionStatusSystem->GetCompletionStatus())});
}

void GameAgentSystem::CompleteGame() {
    GameFrame& frame = *game->CurrentFrame;
    const QuestInfo& level = *game->QuestInfo;
    const bool won = completionStatusSystem->GetCompletionStatus() != QuestCompletionStatus::None;
    if (level.IsSurvivalQuest()) {
        // A survival run ends with the winning animation, whatever the stars say.
        frame.Send(WinAnimationEvent{true});
    } else if (level.IsClanBossQuest() || level.IsCampaignQuest() || level.IsBonusQuest()) {
        // No stars means a loss. The subscription made in Initialize() leads this event to
        // GoldRunnerDeath().
        if (!won) frame.Send(GoldRunnerDeathEvent{});
        frame.Send(WinAnimationEvent{won});
    }
}

void GameAgentSystem::GoldRunnerDeath(const GoldRunnerDeathEvent&) {
    GameFrame& frame = *game->CurrentFrame;
    const EntityRef& carrier = frame.GoldHero;
    // A battle without a gold hero has nobody to stop.
    if (!carrier.IsValid()) return;
    GameEntityExtension::ChangeSpeedMode(carrier, frame, SpeedMode::Stay);
    frame.GetGameEntity(carrier)->MoveComponent.StopMove();
    frame.Send(carrier, EntityDeathEvent{carrier});
}

}  // namespace battle
