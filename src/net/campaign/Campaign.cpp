/*
 * Keeps the towers of the campaign and its challenges in step with the server, and collects their
 * coins. The constructor creates the towers and the updates only fill them, so pointers such as
 * LastTower and NextBossTower outlast an update. A quest update just marks its tower as dirty.
 * CompleteUpdateAndRaiseEvents() then recounts, renews the locks, finds the last open tower and
 * lets the dirty towers raise their events, so code that changes quests has to finish with it.
 */
#include "net/campaign/Campaign.h"

#include <algorithm>

#include "base/json/JsonExtensions.h"
#include "base/text/ParseNumber.h"
#include "battle/characters/Hero.h"
#include "foundation/formatting/Terms.h"
#include "net/account/Account.h"
#include "net/account/Events.h"
#include "net/analytics/AnalyticsManager.h"
#include "net/requests/Replies.h"
#include "net/store/CampaignHeroOffer.h"

namespace net {
namespace {

std::string_view TypeName(const battle::Hero& hero) { return base::EnumName(hero.heroType); }

}  // namespace

std::string Campaign::Tower::Title() const {
    const char* term = isChallenge ? "CHALLENGE_TITLE" : "QUEST_TITLE";
    return foundation::Terms::Say(term) + " " + (quest ? quest->name : "");
}

// Unlike Title(), this contains no translated term: a quest named "12" gives "Quest_12" or
// "Challenge_12".
std::string Campaign::Tower::Name() const {
    return (isChallenge ? "Challenge_" : "Quest_") + (quest ? quest->name : "");
}

void Campaign::Tower::UpdateData(Quest opened) {
    quest = std::move(opened);
    isDirty = true;
}

void Campaign::Tower::UpdateData(const base::JsonValue& data) {
    if (quest) {
        quest->Update(data);
    } else {
        quest.emplace(data);
    }
    isDirty = true;
}

void Campaign::Tower::UpdateLock(int32_t rewardedStars) {
    if (!quest) return;
    // With 30 stars needed, 29 keep the tower locked and 30 open it. A quest that needs 0 stars is
    // not locked.
    const bool isLocked = quest->starsForOpen > 0 && rewardedStars < quest->starsForOpen;
    // Mark only a real change, because each recount calls this for every tower, and all of them
    // would raise events otherwise.
    if (isLocked != IsLocked) isDirty = true;
    IsLocked = isLocked;
}

void Campaign::Tower::CheckDirty() {
    // The flag is cleared before the event, so a change made by a handler marks the tower again
    // instead of getting lost.
    if (!std::exchange(isDirty, false)) return;
    eventUpdated();
}

// The tower must have a quest. The event follows with the next CompleteUpdateAndRaiseEvents().
void Campaign::Tower::UpdateState(QuestState newState) {
    quest->state = newState;
    isDirty = true;
}

void Campaign::Tower::UpdateCompletionStatus(int32_t newStatus) {
    if (!quest || newStatus <= quest->completionStatus) return;
    quest->completionStatus = newStatus;
    isDirty = true;
    // Updates the whole campaign and not just this tower, because the total of stars decides the
    // locks of the others.
    campaign.CompleteUpdateAndRaiseEvents();
}

void Campaign::Tower::SetHero(std::shared_ptr<battle::Hero> hero) {
    LockedHero = std::move(hero);
    eventUpdated();
    if (!LockedHero) campaign.UnlockForceHero();
}

// Calls back only after the server has agreed. Without a quest, or after a refusal, the callback
// isn't called.
void Campaign::Tower::Gather(engine::Event<> complete) {
    if (!quest) return;
    campaign.Gather(Command("QuestGather").Add("questID", quest->id), {this},
                    {nullptr, [this, complete](const SimpleReward& reward) {
                         quest->reward = reward;
                         complete();
                     }});
}

// Collects the coins of all quest towers in state DIG_2 with a single request. Challenge towers
// are not included, and with nothing to collect there is no request and no callback.
void Campaign::GatherAll(Gathered complete) {
    std::vector<Tower*> towers;
    for (const auto& tower : listTowers)
        if (tower->quest && tower->quest->state == QuestState::DIG_2) towers.push_back(tower.get());
    if (towers.empty()) return;
    Command command("QuestGatherAll");
    command.Write([&](base::JsonWriter& writer) {
        WriteArray(writer, "questIDs", [&] {
            for (const Tower* tower : towers) writer.Value(tower->quest->id);
        });
    });
    Gather(command, towers, std::move(complete));
    // While the request is pending, NONE keeps these towers out of another GatherAll() and out of
    // the coin count. The reply then sets DIG_2 or COMPLETE.
    for (Tower* tower : towers) tower->quest->state = QuestState::NONE;
}

void Campaign::Gather(Command& command, std::vector<Tower*> towers, Gathered complete) {
    // It is safe to capture "this": the towers live as long as the connection that delivers the reply.
    command.Send([this, towers = std::move(towers), complete](const base::JsonValue& reply) {
        const bool isRefused = IsRefused(reply);
        // If the server refuses, the player can try again to collect the coins.
        for (Tower* tower : towers) tower->UpdateState(isRefused ? QuestState::DIG_2 : QuestState::COMPLETE);
        // Comes before the check for a refusal, so that the towers announce their restored state
        // in that case too.
        CompleteUpdateAndRaiseEvents();
        if (isRefused) return;
        ApplyProfile(reply);
        // Without "reward" in the reply, the callback still gets this default reward, but nothing
        // is reported.
        SimpleReward reward;
        GetObject(reply, "reward", [&](base::JsonValue data) {
            reward = SimpleReward(data);
            REPORT(GatherQuest, reward);
        });
        Events::EventAccountUpdated();
        complete(reward);
    });
}

// All towers exist from the start, even before they have a quest. Each has its own allocation, so
// its address doesn't change while the lists grow.
Campaign::Campaign() {
    for (int32_t i = 0; i < QUESTS_TOTAL; i++) listTowers.push_back(std::make_unique<Tower>(*this, i, false));
    for (int32_t i = 0; i < CHALLENGES_TOTAL; i++)
        listChallengesTowers.push_back(std::make_unique<Tower>(*this, i, true));
}

// An index below 0 gives the first tower, and one past the end gives the last. The list must not
// be empty.
Campaign::Tower& Campaign::Nearest(const Towers& towers, int32_t index) {
    return *towers[static_cast<size_t>(std::clamp(index, 0, static_cast<int32_t>(towers.size()) - 1))];
}

void Campaign::UpdateFromProfile(const base::JsonValue& profile) {
    const auto quests = profile.Find("quests");
    const auto challenges = profile.Find("challenges");
    if (!quests && !challenges) return;
    if (quests) UpdateQuests(*quests);
    if (challenges) UpdateQuests(*challenges);
    // Called once, after both lists, because the stars of quests and challenges add up to one
    // total for the locks.
    CompleteUpdateAndRaiseEvents();
}

void Campaign::UpdateData(const base::JsonValue& data) {
    const auto task = data.Find("mainTask");
    // No task clears the boss, whereas a task without "quest" leaves the previous boss in place.
    if (!task) {
        NextBossTower = nullptr;
        NextBossRewardReady = false;
        return;
    }
    GetIntValue(*task, "quest", [&](int32_t number) {
        // Reset first, or a missing "complete" would keep the value of the previous task.
        NextBossRewardReady = false;
        GetBool(*task, "complete", NextBossRewardReady);
        // The server counts from 1, so quest 5 is the tower with index 4.
        NextBossTower = &GetTower(number - 1);
    });
}

void Campaign::UpdateQuestsLocks(const base::JsonValue& data) {
    listLocks.clear();
    GetArray(data, [&](base::JsonValue entry) {
        CampaignLock& lock = listLocks.emplace_back();
        GetString(entry, "id", lock.id);
        GetInt(entry, "starsForOpen", lock.starsForOpen);
    });
}

void Campaign::UpdateBosses(const base::JsonValue& data) {
    listBosses.clear();
    GetArray(data, [&](base::JsonValue entry) {
        CampaignBoss& boss = listBosses.emplace_back();
        GetString(entry, "name", boss.name);
        GetIntValue(entry, "quest", [&](int32_t number) { boss.towerIndex = number - 1; });
        GetIntValue(entry, "chest",
                    [&](int32_t chest) { boss.chest = static_cast<foundation::ChestTypeEnum>(chest); });
        GetTower(boss.towerIndex).Boss = boss;
    });
}

void Campaign::UpdateTowersCount(const base::JsonValue& data) {
    // The upper limit keeps the count within the quest towers that the constructor has created.
    TowersCount = std::clamp(data.AsInt(), 1, QUESTS_TOTAL);
}

void Campaign::UpdateFromQuestsUpdate(const base::JsonValue& data) {
    UpdateQuests(data);
    CompleteUpdateAndRaiseEvents();
    Events::EventAccountUpdated();
}

// Uses the quest's name as its number, counted from 1: "7" leads to index 6. Returns null if the
// name isn't a number or the type is neither quest nor challenge.
Campaign::Tower* Campaign::FindTowerFor(const Quest& quest) {
    const auto number = base::ParseNumber<int32_t>(quest.name);
    if (!number) return nullptr;
    // Numbers below 1 stand for the first tower.
    const int32_t index = std::max(*number, 1) - 1;
    if (quest.type == QuestType::Challenge) return &GetChallengeTower(index);
    return quest.type == QuestType::Quest ? &GetTower(index) : nullptr;
}

// Looks for a tower by quest id first; the name only places quests that no tower holds yet. The
// caller must run CompleteUpdateAndRaiseEvents() afterwards.
void Campaign::UpdateQuests(const base::JsonValue& data) {
    std::vector<Tower*> withCoins;
    GetArray(data, [&](base::JsonValue entry) {
        if (Tower* known = GetTowerByQuestID(entry["id"].AsString())) return known->UpdateData(entry);
        Quest quest(entry);
        Tower* tower = FindTowerFor(quest);
        if (!tower) return;
        // Known quests have returned above, so only newly placed ones take part in the coin order.
        // Read the state here, before the quest is moved away.
        if (quest.type == QuestType::Quest && quest.state == QuestState::DIG_2) withCoins.push_back(tower);
        tower->UpdateData(std::move(quest));
    });
    // The order follows the towers, not the server's list: coins at towers 9, 2 and 5 get the
    // indexes 2, 0 and 1.
    std::ranges::sort(withCoins, {}, &Tower::Index);
    int32_t order = 0;
    for (Tower* tower : withCoins) tower->quest->showCoinOrderIndex = order++;
}

// A name that isn't a number ends the update: later entries are skipped, and there is no recount
// and no eventTowersOpened. Towers filled before it keep their quests and stay dirty until the
// next recount. If several towers of a kind are opened, the event names the last one.
void Campaign::UpdateFromNewQuests(const base::JsonValue& data) {
    Tower* opened = nullptr;
    Tower* openedChallenge = nullptr;
    bool isWhole = true;
    GetArray(data, [&](base::JsonValue entry) {
        if (!isWhole) return;
        Quest quest(entry);
        isWhole = base::ParseNumber<int32_t>(quest.name).has_value();
        Tower* tower = FindTowerFor(quest);
        if (!tower) return;
        (quest.type == QuestType::Challenge ? openedChallenge : opened) = tower;
        tower->UpdateData(std::move(quest));
    });
    if (!isWhole) return;
    CompleteUpdateAndRaiseEvents();
    eventTowersOpened(opened, openedChallenge);
}

template <class Action>
void Campaign::ForEachTower(const Action& action) {
    for (const auto& tower : listTowers) action(*tower);
    for (const auto& tower : listChallengesTowers) action(*tower);
}

// Open towers, coins and picks are counted for quests only, but the stars include those of
// challenges.
void Campaign::Count() {
    PicksCount = CoinsCount = OpenTowerCounts = RewardedStarsCount = 0;
    for (const auto& tower : listTowers) {
        if (!tower->quest) continue;
        OpenTowerCounts++;
        if (tower->quest->state == QuestState::DIG_2) CoinsCount++;
        if (tower->quest->state == QuestState::DIG_0) PicksCount++;
    }
    ForEachTower([&](const Tower& tower) { RewardedStarsCount += tower.StarsCount(); });
}

// The order matters: Count() supplies the stars for UpdateLock(), which can mark further towers as
// dirty before CheckDirty() raises their events. LastTower is set by then, so handlers already see
// the new one.
void Campaign::CompleteUpdateAndRaiseEvents() {
    Count();
    ForEachTower([&](Tower& tower) { tower.UpdateLock(RewardedStarsCount); });
    Tower* const before = LastTower;
    const auto last = std::find_if(listTowers.rbegin(), listTowers.rend(),
                                   [](const auto& tower) { return tower->IsOpen(); });
    LastTower = last == listTowers.rend() ? listTowers.back().get() : last->get();
    ForEachTower([](Tower& tower) { tower.CheckDirty(); });
    // Subtracting 1 keeps a full biome in its own range: QUESTS_IN_BIOM open towers still give 0,
    // and one more gives 1.
    CurrentBiom = static_cast<BiomeEnum>(std::max(OpenTowerCounts - 1, 0) / QUESTS_IN_BIOM);
    // The first run has no earlier tower to compare with, so it raises no event.
    if (before && before != LastTower) eventLastTowerChanged();
    if (Account::Instance) Account::Instance->offerManager->UpdateState();
}

Campaign::Tower* Campaign::GetTowerByQuestID(std::string_view questId) const {
    for (const Towers* towers : {&listTowers, &listChallengesTowers}) {
        for (const auto& tower : *towers) {
            if (tower->quest && tower->quest->id == questId) return tower.get();
        }
    }
    return nullptr;
}

Campaign::Tower* Campaign::GetLastCoinTower() const {
    // The count dates from the last recount, so the search below can still find nothing, for
    // example right after GatherAll().
    if (CoinsCount == 0) return nullptr;
    for (auto tower = listTowers.rbegin(); tower != listTowers.rend(); ++tower) {
        if ((*tower)->quest && (*tower)->quest->state == QuestState::DIG_2) return tower->get();
    }
    return nullptr;
}

// The range excludes its end: 3 and 6 cover the indexes 3, 4 and 5. The result is the type of the
// first hero found there, or empty if there is none or the range is rejected.
std::string Campaign::GetHeroUnlockFromTowerRange(int32_t first, int32_t last) const {
    if (first < 0 || last >= QUESTS_TOTAL || first >= last) return {};
    for (int32_t i = first; i < last; i++) {
        if (const auto& hero = listTowers[static_cast<size_t>(i)]->LockedHero)
            return std::string(TypeName(*hero));
    }
    return {};
}

Campaign::Tower* Campaign::GetLockedHeroTower(std::string_view heroType) const {
    for (const Towers* towers : {&listTowers, &listChallengesTowers}) {
        for (const auto& tower : *towers) {
            if (tower->LockedHero && TypeName(*tower->LockedHero) == heroType) return tower.get();
        }
    }
    return nullptr;
}

// Searches only the quest towers, from the lowest index up, while GetLockedHeroTower() also covers
// challenges.
Campaign::Tower* Campaign::GetFirstLockedHeroTower() const {
    const auto found = std::ranges::find_if(listTowers, [](const auto& tower) { return tower->HasHero(); });
    return found == listTowers.end() ? nullptr : found->get();
}

}  // namespace net
