#pragma once

#include "base/serialization/Archive.h"
#include "battle/characters/Configs.h"
#include "battle/levels/PvpPlayer.h"
#include "battle/modes/duel/PVPGameResult.h"
#include "battle/stepping/EcsRoles.h"
#include "battle/world/EntityRef.h"
#include "battle/world/Ptr.h"

namespace battle {

class QuestGame;

// The rules of a duel: the side whose gold hero dies first has lost.
class PvpGameCommonSystem : public IEcsSystem,
                            public IEcsInitializeSystem,
                            public IEcsPlayGameSystem,
                            public IEcsFrameStart,
                            public IEcsCompletionStatusSystem,
                            public IEcsCompleteGameSystem,
                            public IEcsEntityDestroySystem,
                            public base::SerializableState {
public:
    // Positions in "enemies" are those on the player's side: they get mirrored. "level" is the gold hero's.
    PvpGameCommonSystem(const Configs& enemies, int32_t level) : snapshot(enemies), level(level) {}

    int32_t GetPriority() const override { return Priority(SystemPriority::Normal, 6); }
    void Inject(Injector& inject) override;
    void Initialize() override;
    void PlayGame(GameFrame& frame) override;
    void FrameStart(GameFrame& frame) override;
    void OnEntityDestroy(const EntityRef& entityRef) override;
    void CompleteGame() override;
    QuestCompletionStatus GetCompletionStatus() const override;
    void SetDebugCompletionStatus(QuestCompletionStatus status) override;

    // The health of the player's gold hero in percent. 100 only at full health.
    int32_t GetGoldPercent() const;
    const Configs& GetSnapshot() const { return snapshot; }

    // The player and the opponent, as the battle screen shows them.
    PvpPlayer Player0{0};
    PvpPlayer Player1{1};
    PVPGameResult Result;

protected:
    void State(base::Archive& ar) override;

private:
    Configs MirrorEnemies() const;
    void PlayEndAnimation(int32_t side, bool isWin);
    void HeroesDie(int32_t side);
    QuestCompletionStatus CountStars() const;

    Ptr<QuestGame> game;
    QuestCompletionStatus debugResult = QuestCompletionStatus::None;
    QuestCompletionStatus completionStatus = QuestCompletionStatus::None;
    Configs snapshot;
    int32_t level;
};

}  // namespace battle
