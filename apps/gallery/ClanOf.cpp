/*
 * Builds a server-like profile with a clan as JSON text and feeds it to the account, so the clan
 * passes through the normal profile update. Small helpers write the members, invitations and boss
 * fighters. Their values are computed from the index, so the same settings give the same people.
 * Index 0 stands for the player in all of them.
 */
#include "ClanOf.h"

#include <fmt/format.h>

#include "base/json/JsonDocument.h"
#include "engine/types/DefineType.h"
#include "net/account/Account.h"

ENGINE_TYPE(ClanOf);

namespace {

// The list includes Cyrillic letters and an unclosed tag, so a clan of seven or more members shows
// both.
constexpr const char* names[] = {"Ariadna", "Bertram the Bold", "Cyr", "Дмитрий", "Esmeralda",
                                 "Fenn",    "<b>Gudrun",        "Hal"};
constexpr const char* avatars[] = {"Knight",     "Axeman", "Rogue", "Fire_Mage",
                                   "Arbalester", "Healer", "Archer"};
constexpr const char* ranks[] = {"LEADER",  "LEADER_VICE", "GENERAL", "OFFICER", "OFFICER",
                                 "VETERAN", "VETERAN",     "SOLDIER", "SOLDIER", "SOLDIER"};

// Returns the server's time this many hours after the start of the scene's clock.
int64_t TimeIn(double hours) { return 1798077146571 + static_cast<int64_t>(hours * 3'600'000); }

// Returns the fields without the surrounding braces, so that callers can add more fields or nest
// them. The player's entry uses the account's own id, which ties it to the account.
std::string Person(int index) {
    if (index == 0)
        return fmt::format(R"("id":"{}","name":"Rook","avatar":"Knight","level":7,"online":true)",
                           net::Account::Instance->id);
    // Names repeat after 8 people and avatars after 7, so the same pair returns only after 56.
    // Index 13 gets the id "9013" and level 6, because 91 % 90 is 1.
    return fmt::format(R"("id":"9{:03}","name":"{}","avatar":"{}","level":{},"online":{})", index,
                       names[index % std::size(names)], avatars[index % std::size(avatars)],
                       5 + index * 7 % 90, index % 3 == 0);
}

// Keeps one leader in a clan of two or more: if the player has another rank, index 1 leads. From
// index 10 on, everybody is "NOOB".
std::string RankOf(int index, const std::string& own) {
    if (index == 0) return own;
    if (index == 1 && own != "LEADER") return "LEADER";
    return static_cast<size_t>(index) < std::size(ranks) ? ranks[index] : "NOOB";
}

// Wraps each item in braces and the whole in brackets. A count of 0 gives "[]", which is still
// valid JSON.
std::string Join(int count, const std::function<std::string(int)>& write) {
    std::string text;
    for (int i = 0; i < count; i++) text += (i == 0 ? "{" : ",{") + write(i) + "}";
    return "[" + text + "]";
}

}  // namespace

void ClanOf::OnCreated() {
    const std::string people = Join(members, [&](int i) {
        return fmt::format(
            R"({},"power":{},"rank":"{}","offliner":{},"ct":{},"duels":{{"league":"GREEN_II","rating":{}}},)"
            R"("exp":{{"total":{},"d1":{},"d2":30}},"stars":{{"total":{},"d1":{},"d2":1,"time":{}}})",
            Person(i), 900 + i * 911 % 40'000, RankOf(i, rank), i % 5 == 4, TimeIn(-24.0 * (3 + i * 5 % 90)),
            300 + i * 37 % 900, 700 + i * 1311 % 60'000, i * 17 % 90, 4 + i * 3 % 70, (members - i) % 4,
            TimeIn(-i));
    });
    // Indexes from 100 keep the ids of invited people apart from those of up to 100 members.
    const std::string invited = Join(invites, [&](int i) {
        return fmt::format(R"("ct":{},"actor":{{{}}},"target":{{{}}})", TimeIn(-2), Person(0),
                           Person(100 + i));
    });
    // Fighters are the first members, at most 12. Damage falls with the index, from 214,000 to
    // 63,300 for the twelfth.
    const std::string fighters = Join(std::min(members, 12), [&](int i) {
        // The player never has a roll here, and nobody has one while the boss is "ACTIVE".
        // Otherwise index 1 gets 89, index 2 gets 82 and index 3 gets -1.
        const std::string roll =
            boss != "ACTIVE" && i > 0 ? fmt::format(R"(,"roll":{})", i % 4 == 3 ? -1 : 96 - i * 7) : "";
        return fmt::format(R"("profile":{{{}}},"dmg":{},"max":{}{})", Person(i), 214'000 - i * 13'700,
                           i == 0  ? -1
                           : i < 6 ? 3
                                   : 2,
                           roll);
    });
    // The outer object stays open at the end of this text, so that the boss can follow as a second
    // field. The brace that closes it is added when the document is parsed.
    std::string text = fmt::format(
        R"({{"clan":{{"id":"7","name":"Night Watch","emblem":"icon_tower","locale":"ANY","title":"We fight the boss at eight. Whoever brings a star each day is welcome.",)"
        R"("level":6,"exp":1170,"nextLevelExp":1900,"maxMembers":{},"joinLevel":5,"place":12,"bossLevel":4,"members":{},"invites":{},)"
        R"("notice":{{"message":"{}","time":{}}},"dailyTask":{{"progress":{},"required":9,"rewardTime":{}{},)"
        R"("conditions":[{{"id":1,"name":"EXP","reward":1,"required":20,"progress":{}}}]}}}})",
        places, people, invited, notice, notice.empty() ? 0 : TimeIn(-3), stars, TimeIn(7.5),
        hasReward ? R"(,"reward":{"stars":2})" : "", exp);
    // The prize is inserted as raw JSON, so it must be a complete value; an empty one becomes
    // null.
    if (!boss.empty())
        text += fmt::format(
            R"(,"clanBossEvent":{{"state":"{}","bossLevel":4,"levelState":1,"targetDamage":650000,"currentDamage":241000,"tickets":2,"maxTickets":3,)"
            R"("playerNextFightTime":{},"endTime":{},"rollEndTime":{},"currentAttempt":{},"maximumAttempts":4,"reward":{},)"
            R"("abilityLevelPerBossLevel":[105,109,115,120,125,135,150,170,190,200],)"
            R"("rewards":[{{"ability":{{"level":120,"hero":"Knight","chest":7}}}},{{"gold":1000}},{{"gems":15}},{{"gold":700}},{{"stars":4}}],"members":{}}})",
            boss, TimeIn(2), TimeIn(20), TimeIn(11), rolls, prize.empty() ? "null" : prize, fighters);
    const base::JsonDocument document(text + "}");
    net::Account::Instance->UpdateProfile(document.Root());
}
