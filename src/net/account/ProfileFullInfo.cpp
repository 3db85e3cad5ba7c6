/*
 * Builds the description of a player from one JSON object: the base profile reads the top level,
 * the constructor then adds the nested records, and absent members keep their defaults.
 */
#include "net/account/ProfileFullInfo.h"

#include <algorithm>

#include "battle/characters/Hero.h"
#include "net/clans/Clan.h"

namespace net {

// talents is constructed from profile, so profile has to stay declared before it in the class.
ProfileFullInfo::ProfileFullInfo(const base::JsonValue& data)
    : profile(std::make_shared<Profile>(data)), talents(profile) {
    GetObject(data, "survival", [&](base::JsonValue survival) {
        GetInt(survival, "record", survivalRecord);
        GetInt(survival, "place", survivalPlace);
    });
    GetObject(data, "duels", [&](base::JsonValue duels) {
        GetEnum(duels, "league", duelsLeague);
        GetInt(duels, "rating", duelsRating);
    });
    GetInt(data, "duelsMedal", duelsMedal);
    GetInt(data, "survivalMedal", survivalMedal);
    GetBool(data, "canInvite", canInvite);
    GetEnum(data, "clanRank", clanRank);
    GetArray(data, "heroes", [&](base::JsonValue entry) {
        std::string id;
        GetString(entry, "id", id);
        const auto& hero = heroes.emplace_back(std::make_shared<battle::Hero>(id));
        hero->heroType = battle::HeroUtils::ParseType(id);
        hero->UpdateFromProfile(entry);
    });
    // Profile reads the same key as the clan's name. Here only an object counts, and otherwise the
    // pointer stays null.
    if (const auto found = data.Find("clan", base::JsonType::Object)) clan = std::make_shared<Clan>(*found);
    GetObject(data, "talents", [&](base::JsonValue known) { talents.UpdateData(known); });
    GetArray(data, "cups", [&](base::JsonValue cup) { cups.emplace_back(cup); });
}

const CupShort* ProfileFullInfo::GetCup(CupNameEnum name) const {
    // The result points into cups, so it is valid only until that vector changes. Of several cups
    // with this name, the first is returned.
    const auto found = std::ranges::find(cups, name, &CupShort::name);
    return found == cups.end() ? nullptr : &*found;
}

}  // namespace net
