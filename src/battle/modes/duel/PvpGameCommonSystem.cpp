/*
 * Runs a duel from the setup of the opponent's squad to the star rating. Initialize replaces the
 * enemies with a mirrored copy of the snapshot, which has to happen before the squads are created
 * from that list. During play, OnEntityDestroy counts lost heroes while FrameStart watches the two
 * gold heroes. The first fall fixes Result.winTeam, and CompleteGame relies on it to choose the
 * animations and to count the stars.
 */
#include "battle/modes/duel/PvpGameCommonSystem.h"

#include <algorithm>

#include "battle/stepping/QuestGame.h"
#include "battle/stepping/SimulationEvents.h"

namespace battle {
namespace {

// Subtracting a position from this rotates it by 180 degrees around the middle of the field.
constexpr FPVector2 offsetVector(0, 50);

constexpr FPVector2 goldHeroOffset(0, 4);
constexpr FPVector2 offsetRotation(-1, 0);
constexpr float secondsToDie = 1.5f;

// A reference that isn't valid counts as not fallen, so a missing gold hero doesn't end the duel.
bool IsFallen(GameFrame& frame, const EntityRef& goldHero) {
    return goldHero.IsValid() && frame.GetGameEntity(goldHero)->HealthComponent.IsDead();
}

}  // namespace

void PvpGameCommonSystem::Inject(Injector& inject) { inject(game); }

void PvpGameCommonSystem::Initialize() { game->CurrentFrame->enemies = MirrorEnemies(); }

Configs PvpGameCommonSystem::MirrorEnemies() const {
    Configs enemies;
    // Works on clones, because the snapshot must keep the unmirrored positions for GetSnapshot and
    // for the saved state.
    for (const auto& enemy : snapshot) enemies.Add(enemy->Clone());
    auto goldHero = std::make_shared<EntityConfig>("GoldHero", level, std::string_view());
    goldHero->NewGuid();
    enemies.Add(goldHero);
    for (const auto& enemy : enemies) {
        // If the opponent's squad already contained a gold hero, that one isn't moved.
        if (HeroUtils::IsGoldHero(*enemy) && enemy != goldHero) continue;
        // A hero at (2, 10) ends up at (-2, 40).
        enemy->position = offsetVector - enemy->position;
        enemy->rotation = offsetRotation;
    }
    // Has to follow the mirroring. Added before it, the offset would be subtracted and would shift
    // the gold hero by 4 in the opposite direction.
    goldHero->position = goldHero->position + goldHeroOffset;
    return enemies;
}

void PvpGameCommonSystem::PlayGame(GameFrame& frame) {
    game->GamePlaying = true;
    game->StartedFrame = frame.FrameCount;
    if (!game->IsReplay) frame.Send(PlayGameEvent{});
}

void PvpGameCommonSystem::FrameStart(GameFrame& frame) {
    // If both gold heroes die in the same step, the player has won.
    const bool won = IsFallen(frame, frame.EnemyGoldHero);
    if (!won && !IsFallen(frame, frame.GoldHero)) return;
    // Must be set before the game is completed, because CompleteGame derives the loser from it.
    Result.winTeam = won ? 0 : 1;
    game->LS_CompleteGame();
}

void PvpGameCommonSystem::OnEntityDestroy(const EntityRef& entityRef) {
    GameFrame& frame = *game->CurrentFrame;
    const auto config = frame.GetConfig(entityRef);
    // A gold hero's death decides the duel and isn't counted as a lost hero, so it can't cost a
    // star through the death count.
    if (!config || HeroUtils::IsGoldHero(*config)) return;
    const bool isPlayers = frame.GetGameEntity(entityRef)->AgentController.controllerID == AgentType::Player;
    // Summoned units aren't in either list and don't count as lost heroes.
    const auto same = [&](const auto& hero) { return hero->GetGuid() == config->GetGuid(); };
    if (std::ranges::any_of(isPlayers ? frame.heroes : frame.enemies, same))
        ++(isPlayers ? Result.heroDeathCountTeam0 : Result.heroDeathCountTeam1);
}

void PvpGameCommonSystem::CompleteGame() {
    GameFrame& frame = *game->CurrentFrame;
    for (const EntityRef& goldHero : {frame.GoldHero, frame.EnemyGoldHero})
        frame.Send(goldHero, PlayStateEvent{AnimState::GetIdleState()});
    const int32_t loser = 1 - Result.winTeam;
    // The survivors of the losing side are sent the idle state here and the death state by
    // HeroesDie afterwards. In the reverse order, the idle state would come after the death
    // animation was requested.
    for (const int32_t side : {0, 1}) PlayEndAnimation(side, side != loser);
    HeroesDie(loser);
    const EntityRef fallen = loser == 0 ? frame.GoldHero : frame.EnemyGoldHero;
    frame.Send(fallen, EntityDeathEvent{fallen, true, false});

    // Until this point GetCompletionStatus returns None, unless the game is in debug mode.
    completionStatus = CountStars();
    for (const EntityRef& unit : frame.CurrentEntities) {
        frame.GetGameEntity(unit)->SquadComponent.SquadMoving = false;
        frame.GetGameEntity(unit)->ParametersComponent.IsActiveInGame = false;
    }
}

void PvpGameCommonSystem::PlayEndAnimation(int32_t side, bool isWin) {
    GameFrame& frame = *game->CurrentFrame;
    const int32_t state = isWin ? AnimState::GetWinState() : AnimState::GetIdleState();
    for (const auto* units : {&frame.GetTeamByController(side), &frame.GetPetsController(side)}) {
        for (const EntityRef& unit : *units) {
            if (unit.IsValid() && !frame.GetGameEntity(unit)->HealthComponent.IsDead())
                frame.Send(unit, PlayStateEvent{state}, FightComplete{});
        }
    }
}

// Plays the death animations one after the other.
void PvpGameCommonSystem::HeroesDie(int32_t side) {
    GameFrame& frame = *game->CurrentFrame;
    // The living are collected first, because the delay between two deaths depends on how many
    // there are.
    std::vector<EntityRef> living;
    for (const EntityRef& hero : frame.GetTeamByController(side))
        if (!frame.GetGameEntity(hero)->HealthComponent.IsDead()) living.push_back(hero);
    float time = 0;
    for (const EntityRef& hero : living) {
        frame.Send(hero, PlayStateByTimeEvent{AnimState::GetDeathState(), time},
                   DeathShaderEffectEvent{time});
        // Spreads the starts evenly over secondsToDie: three heroes begin to die at 0, 0.5 and 1
        // second. If nobody is alive the loop doesn't run, so there is no division by zero.
        time += secondsToDie / static_cast<float>(living.size());
    }
}

QuestCompletionStatus PvpGameCommonSystem::GetCompletionStatus() const {
    return game->IsDebug ? debugResult : completionStatus;
}

void PvpGameCommonSystem::SetDebugCompletionStatus(QuestCompletionStatus status) {
    // Stored before the game is ended, so that the status is already in place for whatever asks
    // for it then. GetCompletionStatus returns it only while the game is in debug mode.
    debugResult = status;
    game->LS_DebugCompleteGame();
}

int32_t PvpGameCommonSystem::GetGoldPercent() const {
    const auto hero = game->CurrentFrame->GetGoldHero(0);
    if (!hero) return 0;
    const int32_t health = hero->HealthComponent.healthAmount.AsInt();
    const int32_t most = hero->HealthComponent.MaxHealthAmount.AsInt();
    if (health == 0 || most == 0) return 0;
    if (health == most) return 100;
    // The multiplication is done in 64 bits, because health times 100 may not fit into 32. The
    // loss is rounded down, so the result is rounded up: 1 of 1000 health gives a loss of 99 and a
    // result of 1, which keeps a living hero above 0.
    const int64_t loss = (int64_t{most} - health) * 100 / most;
    // With 995 of 1000 health the loss rounds down to 0. That would show as 100, so 99 is returned
    // instead.
    return loss == 0 ? 99 : static_cast<int32_t>(100 - loss);
}

QuestCompletionStatus PvpGameCommonSystem::CountStars() const {
    const auto hero = game->CurrentFrame->GetGoldHero(0);
    if (!hero || Result.winTeam == 1) return QuestCompletionStatus::None;
    const FP share = hero->HealthComponent.healthAmount / hero->HealthComponent.MaxHealthAmount;
    // Rounds to the nearest percent, unlike GetGoldPercent: 996 of 1000 health counts as 100 here
    // but as 99 there.
    const int32_t percent = FPMath::RoundToInt(share * FP::_100);
    // A win always gives at least one star. From 50 percent on it is two, and the third needs 100
    // percent and no lost hero: full health with one hero lost still gives two.
    if (percent < 50) return QuestCompletionStatus::Star1;
    return percent >= 100 && Result.heroDeathCountTeam0 == 0 ? QuestCompletionStatus::Star3
                                                             : QuestCompletionStatus::Star2;
}

void PvpGameCommonSystem::State(base::Archive& ar) {
    // The two players are only display data, so they are left out when just the battle's state is
    // wanted.
    if (!ar.WantsStateOnly()) ar(Player0, Player1);
    ar(Result, level);
    ar(debugResult, completionStatus);
    ar(snapshot);
}

}  // namespace battle
