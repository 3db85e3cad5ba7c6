#include "server/Player.h"

#include <Paths.h>
#include <fmt/format.h>

#include <regex>

#include "base/files/Files.h"
#include "base/serialization/Compressor.h"
#include "battle/characters/CharactersSettings.h"
#include "math/LutMaker.h"

namespace server {

using base::Compressor::CompressToString;
using base::Compressor::DecompressToString;

Tables ReadRules() {
    static const Tables tables = [] {
        math::FPLut::Init(math::MakeLut);
        battle::CharactersSettings::SetInstance(
            battle::CharactersSettings::Deserialize(base::ReadFile(paths::Assets("/Characters.json"))));
        Tables rules = ReadTables(paths::Data("/server"), paths::Assets());
        rules.leastVersion = "1.0";  // All tests log in with this version.
        return rules;
    }();
    return tables;
}

Tables ReadRulesForVeterans() {
    Tables rules = ReadRules();
    for (HeroRow& hero : rules.heroes) hero.startLevel = 2;
    rules.adventure.difficulty = 30;
    // Veterans bring all their heroes, whatever the limit of the first level.
    static const std::regex limit(R"("heroesLimit": *\d+)");
    for (QuestLevel* const first : {&rules.campaign.towers[0].quest, &rules.adventure.levels[0]})
        first->level = CompressToString(
            std::regex_replace(DecompressToString(first->level), limit, R"("heroesLimit":-1)"));
    return rules;
}

Player::~Player() {
    game.Leave(*this);
    for (const std::string& query : game.FindSlowQueries()) {
        // This table stays small, because only the server's owner writes it.
        if (query.starts_with("SCAN newsItem")) continue;
        ADD_FAILURE() << "This reads a whole table, where 100,000 players have rows. " << query;
    }
}

base::JsonValue Player::Ask(const std::string& request) {
    reply.clear();
    game.Handle(*this, request);
    document = std::make_unique<base::JsonDocument>(reply);
    return document->Root();
}

int32_t Player::CodeOf(const std::string& request) {
    const auto error = Ask(request).Find("error");
    return error ? (*error)["code"].AsInt() : 0;
}

void Player::LogIn(const std::string& name, const std::string& password) {
    ASSERT_EQ(CodeOf(R"({"cmd":"Auth","version":"1.0","name":")" + name + R"(","pass":")" + password + "\"}"),
              0)
        << reply;
}

base::JsonValue Player::Claim(const std::string& quest, int32_t stars, const char* hero) {
    const char* const mode = quest.starts_with('a')       ? "adventure"
                             : quest.starts_with("bonus") ? "bonus"
                                                          : "campaign";
    Ask(fmt::format(R"({{"cmd":"GetGameInfo","questID":"{}","gameType":"{}"}})", quest, mode));
    const std::string id(
        Ask(fmt::format(R"({{"cmd":"BeginQuest","questID":"{}","heroes":[{{"id":"{}","x":0,"y":0}}]}})",
                        quest, hero))["gameID"]
            .AsString());
    return Ask(fmt::format(
        R"({{"cmd":"CompleteQuest","questID":"{}","gameID":"{}","completionStatus":{},"debug":true}})", quest,
        id, stars));
}

int64_t Player::Gold() {
    return Ask(R"({"cmd":"PLZGiveMeTheMoney","gold":0,"gems":0,"stars":0})")["profile"]["gold"].AsLong();
}

}  // namespace server
