/*
 * Keeps the player's view of the clan boss up to date and answers what the player can do in it.
 * UpdateData merges each piece of server data into the fields, then the members, and finally finds
 * the player's own entry among them. State() combines the server's state with that entry and the
 * waiting reward, and the checks for actions and advertisement tickets build on it. The rankings
 * are sorted copies, so they leave the list of members as it is.
 */
#include "net/events/ClanBossEvent.h"

#include <fmt/format.h>

#include <algorithm>

#include "base/json/JsonError.h"
#include "base/json/JsonExtensions.h"
#include "foundation/settings/ApplicationSettings.h"
#include "foundation/time/Clock.h"
#include "net/account/Account.h"
#include "net/account/AccountHelper.h"
#include "net/account/Profile.h"
#include "net/ads/AdsBonuses.h"

namespace net {

using base::JsonValue;

namespace {

// UpdateData fills these fields in a loop, so another plain number needs only a row here.
constexpr std::pair<const char*, int32_t ClanBossEvent::*> numbers[] = {
    {"playerFightDurationSeconds", &ClanBossEvent::FightDurationSeconds},
    {"targetDamage", &ClanBossEvent::TargetDamage},
    {"numberOfHeroesForFight", &ClanBossEvent::NumberOfAvailableHeroes},
    {"heroAbilityCooldownSeconds", &ClanBossEvent::HeroAbilityCooldownSeconds},
    {"bossLevel", &ClanBossEvent::BossLevel},
    {"levelState", &ClanBossEvent::LevelState},
    {"seed", &ClanBossEvent::RandomSeed},
    {"tickets", &ClanBossEvent::Tickets},
    {"maxTickets", &ClanBossEvent::MaxTickets},
    {"currentAttempt", &ClanBossEvent::CurrentAttempt},
    {"maximumAttempts", &ClanBossEvent::MaximumAttempts},
};

constexpr std::pair<std::string_view, ClanBossEvent::EventState> states[] = {
    {"ACTIVE", ClanBossEvent::EventState::ACTIVE},
    {"ROLL", ClanBossEvent::EventState::ROLL},
    {"COOLDOWN_CLAN", ClanBossEvent::EventState::COOLDOWN},
};

}  // namespace

ClanBossPlayerData::ClanBossPlayerData(const JsonValue& data, int32_t place) {
    Place = place;
    // Virtual calls in a constructor don't reach derived classes, and the qualified name makes
    // that plain.
    ClanBossPlayerData::UpdateData(data);
}

void ClanBossPlayerData::UpdateData(const JsonValue& data) {
    EventPlayerData::UpdateData(data);
    // The result stays empty until a roll arrives, which keeps "not rolled yet" apart from 0 and
    // -1.
    GetIntValue(data, "roll", [&](int32_t roll) { RollResult = roll; });
    GetInt(data, "dmg", Damage);
    GetInt(data, "max", MaximumAttempts);
}

std::optional<std::string> ClanBossPlayerData::GetId(const JsonValue& data) {
    std::optional<std::string> id;
    // The profile may be just an id or an object that contains one, so both forms are tried.
    GetString(data, "profile", id);
    GetObject(data, "profile", [&](JsonValue profile) { GetString(profile, "id", id); });
    return id;
}

// Until the server sends the real time, the player counts as being on cooldown for three hours.
ClanBossEvent::ClanBossEvent() : PlayerNextFightTime(foundation::Now() + std::chrono::hours(3)) {}

ClanBossEvent::EventState ClanBossEvent::ParseStateFromString(std::string_view name) {
    const auto found = std::ranges::find(states, name, [](const auto& entry) { return entry.first; });
    if (found == std::end(states)) throw base::JsonError(fmt::format("Unknown event state: {}", name));
    return found->second;
}

void ClanBossEvent::UpdateData(const JsonValue& data) {
    AccountHelper::GetLocalTime(data, "time", finishTime);
    UpdateReward(data);
    // The numbers must be read before the damage below and before UpdateBoss, which use
    // TargetDamage and BossLevel.
    for (const auto& [key, number] : numbers) GetInt(data, key, this->*number);
    if (data.Find("currentDamage")) {
        // The server sends the damage dealt, but the model holds the health left: 300 of 1000
        // gives 700. Data without "currentDamage" leaves the health alone.
        DamageProgressModel.Initialize(int64_t{TargetDamage} - GetInt(data, "currentDamage", int32_t{0}));
        isInitialized = true;
    }
    AccountHelper::GetLocalTime(data, "endTime", EventEndTime);
    AccountHelper::GetLocalTime(data, "rollEndTime", RollEndTime);
    AccountHelper::GetLocalTime(data, "playerNextFightTime", PlayerNextFightTime);
    // An unknown state throws here, when the fields above have already changed but the boss and
    // the members haven't.
    GetStringValue(data, "state", [&](std::string_view name) { state = ParseStateFromString(name); });
    UpdateBoss(data);
    UpdateMembers(data);
}

void ClanBossEvent::UpdateReward(const JsonValue& data) {
    if (const auto reward = data.Find("reward")) {
        myReward = Reward::ParseReward(*reward);
        // The flag follows myReward, so a "reward" that parses to nothing clears both. Without the
        // key both stay.
        HasReward = myReward.has_value();
    }
    Reward::ParseRewards(data, rewards, "rewards");
}

void ClanBossEvent::UpdateBoss(const JsonValue& data) {
    GetString(data, "questInfo", QuestInfo);
    GetBool(data, "EnergyX3", EnergyX3);
    if (const auto levels = data.Find("abilityLevelPerBossLevel", base::JsonType::Array)) {
        AbilityLevelPerBossLevel.clear();
        GetArray(*levels, [&](JsonValue level) { AbilityLevelPerBossLevel.push_back(level.AsInt()); });
    }
    // The list has one entry for each level, so its length is the highest level.
    bossMaxLevel = static_cast<int32_t>(AbilityLevelPerBossLevel.size());
    GetObject(data, "ticketPrice", [&](JsonValue price) { ticketPrice = foundation::PriceInfo(price); });
    if (const auto heroes = data.Find("heroes")) Positions = ReadHeroPlaces(*heroes);
    // This snapshot has to follow the updates of the level, the health and the target.
    // StoredValues() copies it before a fight.
    CurrentValue = {BossLevel, DamageProgressModel.Real(), TargetDamage};
}

void ClanBossEvent::UpdateMembers(const JsonValue& data) {
    const auto add = [&](JsonValue entry, int32_t place) {
        members.push_back(std::make_shared<ClanBossPlayerData>(entry, place));
    };
    if (const auto list = data.Find("members", base::JsonType::Array)) {
        // A full list replaces the members, and their places follow its order from 1. The updates
        // and removals below then apply to the new list.
        members.clear();
        GetArray(*list, [&](JsonValue entry) { add(entry, MembersCount() + 1); });
    }
    GetArray(data, "mUpdate", [&](JsonValue entry) {
        const auto id = ClanBossPlayerData::GetId(entry);
        if (!id) return;
        if (const auto member = FindMember(*id))
            member->UpdateData(entry);
        else
            add(entry, 0);
    });
    // An unknown id gives null, which matches no member, so nothing is erased.
    GetArray(data, "mRemove", [&](JsonValue id) { std::erase(members, FindMember(id.AsString())); });
    // The entry is looked up again after each update, because the list may hold new objects or
    // have lost the player.
    MyData = Account::Instance ? FindMember(Account::Instance->profile->id) : nullptr;
}

std::shared_ptr<ClanBossPlayerData> ClanBossEvent::FindMember(std::string_view id) const {
    const auto found = std::ranges::find_if(
        members, [&](const auto& member) { return member->Profile && member->Profile->id == id; });
    return found == members.end() ? nullptr : *found;
}

ClanBossEvent::EventState ClanBossEvent::State() const {
    // Players who haven't damaged the boss can't roll the dice. They only wait for the next boss.
    if (state == EventState::ROLL && !HasOwnDamage()) return EventState::COOLDOWN;
    // A waiting reward hides even ACTIVE, so the player has to claim it before completing another
    // fight.
    return HasReward ? EventState::HAS_REWARD : state;
}

int64_t ClanBossEvent::DamageProgressPercent(int64_t amount, int64_t maximum) {
    // This also covers a maximum of 0, which would otherwise be a divisor, and damage beyond the
    // boss's full health.
    if (amount <= 0 || maximum <= 0) return 0;
    if (amount >= maximum) return 100;
    // The percentage is rounded up, so 15 of 1000 gives 100 - 98 = 2. For 999 of 1000 that would
    // be 100, which the clamp lowers to 99.
    return std::clamp<int64_t>(100 - (maximum - amount) * 100 / maximum, 1, 99);
}

std::string ClanBossEvent::DiceValue() const {
    return fmt::format("<sprite name=Dice> {}/{}", CurrentAttempt, MaximumAttempts);
}

bool ClanBossEvent::IsAvaibleAttempts() const {
    // HasOwnDamage() must come before the access to MyData, which may be null. An empty RollResult
    // differs from -1, so a player who hasn't rolled yet passes.
    return CurrentAttempt > 0 && HasOwnDamage() && MyData->RollResult != -1;
}

bool ClanBossEvent::IsAvaibleActions() const {
    switch (State()) {
        case EventState::ACTIVE:
            return Tickets != 0;
        case EventState::ROLL:
            return IsAvaibleAttempts();
        case EventState::HAS_REWARD:
            return true;
        case EventState::COOLDOWN:
            break;
    }
    return false;
}

bool ClanBossEvent::IsPlayerFightOnCooldown() const { return PlayerNextFightTime > foundation::Now(); }

bool ClanBossEvent::IsAvailableAdTicket() const {
    // An advertisement only helps while the player has no tickets and still has to wait.
    return Tickets == 0 && IsPlayerFightOnCooldown() && State() == EventState::ACTIVE &&
           AdsBonuses::ClanBossFight.IsAvailable();
}

bool ClanBossEvent::ShouldBeginNextFightAutomatically() const {
    if (!foundation::ApplicationSettings::IsClanBossBotEnabled.Value()) return false;
    // Without tickets, the next fight starts by itself only if an advertisement ticket is
    // available and the account has AdsFree.
    return Tickets > 0 || (IsAvailableAdTicket() && Account::Instance && Account::Instance->AdsFree);
}

ClanBossEvent::Members ClanBossEvent::GetPlayersOrderedByRoll() const {
    Members ordered = members;
    // The order comes from Place, not from RollResult. Members with equal places keep their order
    // in the list.
    std::ranges::stable_sort(ordered, {}, [](const auto& member) { return member->Place; });
    return ordered;
}

ClanBossEvent::Members ClanBossEvent::GetPlayersOrderedByDamage() const {
    Members ordered = members;
    std::ranges::stable_sort(ordered, std::ranges::greater(),
                             [](const auto& member) { return member->Damage; });
    return ordered;
}

const GameEvent::Reward* ClanBossEvent::GetReward(const EventPlayerData& player) const {
    if (!player.Profile) return nullptr;
    const Members ordered = GetPlayersOrderedByRoll();
    const auto found = std::ranges::find(ordered, player.GetID(), &ClanBossPlayerData::GetID);
    // The position in the sorted list counts, not Place itself, so gaps don't matter: with places
    // 1, 3 and 4, the player at 3 has index 1.
    return found == ordered.end() ? nullptr : GetReward(static_cast<int32_t>(found - ordered.begin()));
}

}  // namespace net
