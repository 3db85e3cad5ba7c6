#pragma once

#include <boost/describe/enum.hpp>
#include <cstdint>
#include <memory>
#include <optional>
#include <string>
#include <string_view>
#include <vector>

#include "engine/core/Event.h"
#include "foundation/account/ChestTypeEnum.h"
#include "net/campaign/Quest.h"

namespace battle {
struct Hero;
}

namespace net {

class Command;

// A gate on the map that opens when the player has enough stars.
struct CampaignLock {
    std::string id;
    int32_t starsForOpen = 0;
};

struct CampaignBoss {
    std::string name;
    int32_t towerIndex = 0;
    std::optional<foundation::ChestTypeEnum> chest;
};

// The player's progress through the towers. The server sends quests instead of towers: a quest's name is the
// number of the tower that it opens.
class Campaign {
public:
    static constexpr int32_t QUESTS_TOTAL = 120;
    static constexpr int32_t CHALLENGES_TOTAL = 30;
    static constexpr int32_t MAX_QUEST_STARS = 3;
    static constexpr int32_t QUESTS_IN_BIOM = 20;
    static constexpr int32_t TotalStarsCount = (QUESTS_TOTAL + CHALLENGES_TOTAL) * MAX_QUEST_STARS;

    enum class BiomeEnum { Forest, ElfForest, Dust, Swamp, Snow, Lava };
    BOOST_DESCRIBE_NESTED_ENUM(BiomeEnum, Forest, ElfForest, Dust, Swamp, Snow, Lava)

    class Tower {
    public:
        Tower(Campaign& campaign, int32_t index, bool isChallenge)
            : Index(index), campaign(campaign), isChallenge(isChallenge) {}

        // From 0; players see it counted from 1.
        int32_t Index;
        // Empty until the tower is open.
        std::optional<Quest> quest;
        bool IsLocked = true;
        // The hero who joins the player at this tower, or null.
        std::shared_ptr<battle::Hero> LockedHero;
        std::optional<CampaignBoss> Boss;
        engine::GuardedEvent<> eventUpdated;

        bool IsOpen() const { return quest.has_value(); }
        int32_t StarsCount() const { return quest ? quest->completionStatus : 0; }
        bool HasHero() const { return LockedHero != nullptr; }
        bool HasBoss() const { return Boss.has_value(); }
        bool IsLast() const { return campaign.LastTower == this; }
        // In the player's language.
        std::string Title() const;
        std::string Name() const;

        void UpdateData(Quest opened);
        void UpdateData(const base::JsonValue& data);
        void UpdateLock(int32_t rewardedStars);
        // Raises eventUpdated if the tower has changed since the last call.
        void CheckDirty();
        void UpdateState(QuestState newState);
        void UpdateCompletionStatus(int32_t newStatus);
        void SetHero(std::shared_ptr<battle::Hero> hero);
        // Collects the tower's coins. Calls back when the player has received them.
        void Gather(engine::Event<> complete);

    private:
        Campaign& campaign;
        bool isChallenge;
        bool isDirty = false;
    };

    Campaign();
    Campaign(const Campaign&) = delete;
    Campaign& operator=(const Campaign&) = delete;

    std::vector<std::unique_ptr<Tower>> listTowers;
    std::vector<std::unique_ptr<Tower>> listChallengesTowers;
    std::vector<CampaignLock> listLocks;
    std::vector<CampaignBoss> listBosses;
    // How many towers the server has. The campaign ends after the last one.
    int32_t TowersCount = QUESTS_TOTAL;

    int32_t OpenTowerCounts = 0;
    int32_t RewardedStarsCount = 0;
    int32_t PicksCount = 0;
    int32_t CoinsCount = 0;
    int32_t ActionsCount() const { return PicksCount + CoinsCount; }
    BiomeEnum CurrentBiom = BiomeEnum::Forest;
    // The last open tower, or if none is open, the campaign's final one. Null before the first update.
    Tower* LastTower = nullptr;
    Tower* NextBossTower = nullptr;
    bool NextBossRewardReady = false;

    engine::GuardedEvent<> eventLastTowerChanged;
    engine::GuardedEvent<> eventForceHeroUnlocked;
    // Raised when towers open, with the new tower and the new challenge tower. Either may be null.
    engine::Event<Tower*, Tower*> eventTowersOpened;

    void UpdateFromProfile(const base::JsonValue& profile);
    void UpdateData(const base::JsonValue& data);
    void UpdateQuestsLocks(const base::JsonValue& data);
    void UpdateBosses(const base::JsonValue& data);
    void UpdateTowersCount(const base::JsonValue& data);
    void UpdateFromQuestsUpdate(const base::JsonValue& data);
    void UpdateFromNewQuests(const base::JsonValue& data);
    // Assigns quests to towers, but doesn't update the counters.
    void UpdateQuests(const base::JsonValue& data);
    // Updates the counters and raises the events for everything that has changed.
    void CompleteUpdateAndRaiseEvents();

    // These two clamp the index, so that they always return a tower.
    Tower& GetTower(int32_t index) { return Nearest(listTowers, index); }
    Tower& GetChallengeTower(int32_t index) { return Nearest(listChallengesTowers, index); }
    // The functions below return null, or an empty string, if there is no such tower.
    Tower* GetTowerByQuestID(std::string_view questId) const;
    Tower* GetLastCoinTower() const;
    int32_t LastQuestInCurrentBiom() const {
        return static_cast<int32_t>(CurrentBiom) * QUESTS_IN_BIOM + QUESTS_IN_BIOM - 1;
    }
    // Returns the type of the first hero who joins at a tower from "first" up to, but not including, "last".
    std::string GetHeroUnlockFromTowerRange(int32_t first, int32_t last) const;
    Tower* GetLockedHeroTower(std::string_view heroType) const;
    Tower* GetFirstLockedHeroTower() const;
    void UnlockForceHero() { eventForceHeroUnlocked(); }

    // Called with the reward when the player has received it.
    using Gathered = engine::Event<const SimpleReward&>;
    // Collects the coins of all towers.
    void GatherAll(Gathered complete);

private:
    using Towers = std::vector<std::unique_ptr<Tower>>;

    // Sends a command that collects the coins of these towers.
    void Gather(Command& command, std::vector<Tower*> towers, Gathered complete);
    static Tower& Nearest(const Towers& towers, int32_t index);
    // Returns the tower that a quest opens, or null if the quest has no number or belongs to no tower.
    Tower* FindTowerFor(const Quest& quest);
    template <class Action>
    void ForEachTower(const Action& action);
    void Count();
};

}  // namespace net
