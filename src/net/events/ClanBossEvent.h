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
    // The result of the member's dice roll; -1 if the member has declined it.
    std::optional<int32_t> RollResult;
    int32_t Damage = 0;
    int32_t MaximumAttempts = 3;

    ClanBossPlayerData(const base::JsonValue& data, int32_t place);
    void UpdateData(const base::JsonValue& data) override;
    // Returns the profile id in a member's data, if there is one.
    static std::optional<std::string> GetId(const base::JsonValue& data);
};

// A boss whom the whole clan fights, each member in separate battles. Then members who damaged the boss roll
// dice for cards, and the clan waits for the next boss.
class ClanBossEvent : public GameEvent {
public:
    // The server never sends HAS_REWARD. State() returns it while a reward waits for the player.
    enum class EventState { ACTIVE, ROLL, HAS_REWARD, COOLDOWN };

    int32_t FightDurationSeconds = 0;
    // The full health of the boss at this level.
    int32_t TargetDamage = 0;
    int32_t NumberOfAvailableHeroes = 0;
    // From 1.
    int32_t BossLevel = 0;
    int32_t RandomSeed = 0;
    int32_t HeroAbilityCooldownSeconds = 0;
    // The number of free fights that the player has left.
    int32_t Tickets = 0;
    int32_t MaxTickets = 0;
    int32_t bossMaxLevel = 0;
    // The description of the level, for battles whose ServerGameInfo has none.
    std::string QuestInfo;
    bool EnergyX3 = false;
    // How many dice rolls the player has left, and how many there are in total.
    int32_t CurrentAttempt = 0;
    int32_t MaximumAttempts = 0;
    // The outcome of the last level: negative if it was lost, positive if it was won.
    int32_t LevelState = 0;
    std::optional<Reward> myReward;
    // The end of the fights, or of the wait for the next boss.
    base::DateTime EventEndTime = base::MinDateTime;
    base::DateTime RollEndTime = base::MinDateTime;
    // When the player may fight again without paying for a ticket.
    base::DateTime PlayerNextFightTime;
    bool isInitialized = false;
    foundation::PriceInfo ticketPrice{foundation::PriceInfo::CurrencyType::Gems, 50};
    // The health that the boss has left.
    CurrencyController DamageProgressModel;
    std::vector<std::shared_ptr<ClanBossPlayerData>> members;
    // The state of the boss before the player's fight, and now.
    ui::LevelProgress StoredValue;
    ui::LevelProgress CurrentValue;
    HeroPlaces Positions;
    // The power of the ability card that is won at each level of the boss, in percent.
    std::vector<int32_t> AbilityLevelPerBossLevel;
    // The player's own entry in the list of members, or null.
    std::shared_ptr<ClanBossPlayerData> MyData;

    ClanBossEvent();

    // Throws if the state is unknown.
    void UpdateData(const base::JsonValue& data) override;
    static EventState ParseStateFromString(std::string_view name);
    // Returns the remaining health in percent. Only full health gives 100, and only a dead boss gives 0.
    static int64_t DamageProgressPercent(int64_t amount, int64_t maximum);

    // The state that the player sees.
    EventState State() const;
    // Returns the number of dice rolls left, such as "2/3", with a picture of a dice.
    std::string DiceValue() const;
    // Whether the player can roll the dice.
    bool IsAvaibleAttempts() const;
    // Whether there is anything for the player to do.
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
    // Returns the reward for the player's place in the ranking by dice rolls.
    const Reward* GetReward(const EventPlayerData& player) const override;
    const std::optional<Reward>& GetMyReward() const { return myReward; }

    // Saves the state of the boss, to compare it after the fight.
    void StoredValues() { StoredValue = CurrentValue; }

    // Calls back with the fight's id, and whether the server refused.
    void ClanBossBeginRequest(const battle::Configs& heroes,
                              engine::Event<const std::string&, bool> callback);
    // If the server refuses, only "refused" is called. Returns false and sends nothing if the event no longer
    // accepts fights; the caller then has to leave the battle.
    bool ClanBossCompleteRequest(const std::string& gameId, battle::QuestGame& game, ClaimCallback callback,
                                 engine::Event<> refused = {});
    // Rolls the dice, or declines the roll if isNeedReward is false. Calls back with the result.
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
