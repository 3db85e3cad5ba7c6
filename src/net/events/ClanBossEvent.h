#pragma once

#include <cstdint>
#include <memory>
#include <optional>
#include <string>
#include <string_view>
#include <vector>

#include "battle/characters/Configs.h"
#include "foundation/account/PriceInfo.h"
#include "net/account/CurrencyController.h"
#include "net/battles/HeroPlaces.h"
#include "net/events/EventPlayerData.h"
#include "net/events/GameEvent.h"
#include "ui/controls/LevelProgress.h"

namespace battle {
class QuestGame;
}

namespace net {

// A member of the clan in the event.
class ClanBossPlayerData : public EventPlayerData {
public:
    // What his dice showed; -1 when he passed.
    std::optional<int32_t> RollResult;
    int32_t Damage = 0;
    int32_t MaximumAttempts = 3;

    ClanBossPlayerData(const base::JsonValue& data, int32_t place);
    void UpdateData(const base::JsonValue& data) override;
    // The id of the profile in a member's data, or none.
    static std::optional<std::string> GetId(const base::JsonValue& data);
};

// A boss whom the whole clan fights, each member in battles of his own. Then those who hurt him roll the dice
// for cards, and the clan waits for the next one.
class ClanBossEvent : public GameEvent {
public:
    // The server never tells HAS_REWARD: the player sees it while one waits for him.
    enum class EventState { ACTIVE, ROLL, HAS_REWARD, COOLDOWN };

    int32_t FightDurationSeconds = 0;
    // The boss's health on this level.
    int32_t TargetDamage = 0;
    int32_t NumberOfAvailableHeroes = 0;
    // From 1.
    int32_t BossLevel = 0;
    int32_t RandomSeed = 0;
    int32_t HeroAbilityCooldownSeconds = 0;
    // Fights that cost nothing.
    int32_t Tickets = 0;
    int32_t MaxTickets = 0;
    int32_t bossMaxLevel = 0;
    // The level's description, for when the game information brings none.
    std::string QuestInfo;
    bool EnergyX3 = false;
    // Rolls of the dice that are left, and all of them.
    int32_t CurrentAttempt = 0;
    int32_t MaximumAttempts = 0;
    // Of the last level: below 0 lost, above 0 won.
    int32_t LevelState = 0;
    std::optional<Reward> myReward;
    // Of the fights, or of the wait between two bosses.
    base::DateTime EventEndTime = base::MinDateTime;
    base::DateTime RollEndTime = base::MinDateTime;
    // When the player may fight again without a ticket.
    base::DateTime PlayerNextFightTime;
    bool isInitialized = false;
    foundation::PriceInfo ticketPrice{foundation::PriceInfo::CurrencyType::Gems, 50};
    // The health that the boss has left.
    CurrencyController DamageProgressModel;
    std::vector<std::shared_ptr<ClanBossPlayerData>> members;
    // The boss before the player's fight, and now.
    ui::LevelProgress StoredValue;
    ui::LevelProgress CurrentValue;
    HeroPlaces Positions;
    // What the card of each boss level has, in percent.
    std::vector<int32_t> AbilityLevelPerBossLevel;
    // The player's own line, or null.
    std::shared_ptr<ClanBossPlayerData> MyData;

    ClanBossEvent();

    // Throws for a state that isn't known.
    void UpdateData(const base::JsonValue& data) override;
    static EventState ParseStateFromString(std::string_view name);
    // The health that is left, rounded so that only a boss who is whole or dead shows 100 or 0.
    static int64_t DamageProgressPercent(int64_t amount, int64_t maximum);

    // As the player sees it.
    EventState State() const;
    // For texts, with a sprite.
    std::string DiceValue() const;
    // The player can roll the dice.
    bool IsAvaibleAttempts() const;
    // Something waits for the player.
    bool IsAvaibleActions() const;
    bool IsPlayerFightOnCooldown() const;
    bool IsAvaibleReward() const { return !rewards.empty(); }
    const std::vector<Reward>& CurrentRewards() const { return rewards; }
    int32_t CurrentCardLevel() const { return rewards.empty() ? 0 : rewards.front().Count; }
    int32_t MembersCount() const { return static_cast<int32_t>(members.size()); }
    bool ShouldBeginNextFightAutomatically() const;

    using Members = std::vector<std::shared_ptr<ClanBossPlayerData>>;
    Members GetPlayersOrderedByRoll() const;
    Members GetPlayersOrderedByDamage() const;
    using GameEvent::GetReward;
    // By the order of the rolls.
    const Reward* GetReward(const EventPlayerData& player) const override;
    const std::optional<Reward>& GetMyReward() const { return myReward; }

    // Keeps the boss as he is now, for the comparison after the fight.
    void StoredValues() { StoredValue = CurrentValue; }

    // Calls back with the fight's id, and whether the server refused.
    void ClanBossBeginRequest(const battle::Configs& heroes,
                              engine::Event<const std::string&, bool> callback);
    // Refused it calls only the other one. False when the event takes no fights any more: nothing is sent
    // then, and the battle has to be left.
    bool ClanBossCompleteRequest(const std::string& gameId, battle::QuestGame& game, ClaimCallback callback,
                                 engine::Event<> refused = {});
    // Rolls the dice, or passes. Calls back with what they show.
    void RollRequest(bool isNeedReward, engine::Event<int32_t> callback);
    void GetMyRewardRequest(ClaimCallback callback) override;

private:
    void UpdateReward(const base::JsonValue& data);
    void UpdateBoss(const base::JsonValue& data);
    void UpdateMembers(const base::JsonValue& data);
    std::shared_ptr<ClanBossPlayerData> FindMember(std::string_view id) const;
    bool HasOwnDamage() const { return MyData && MyData->Damage != 0; }
    bool IsAvailableAdTicket() const;

    EventState state{};
};

}  // namespace net
