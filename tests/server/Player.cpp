/*
 * Provides the rule tables and the client that the server's tests share. The tables build on each
 * other: the real rules are loaded once, then copied and overwritten with fixed numbers, and
 * copied again for veterans. The client calls the server directly, without a network, and its
 * other requests all go through Ask, which parses the text that the server has passed to Reply. A
 * value returned by Ask points into the client's current document and ends with the next request.
 */
#include "server/Player.h"

#include <Paths.h>
#include <fmt/format.h>

#include <algorithm>
#include <regex>

#include "base/files/Files.h"
#include "base/serialization/Compressor.h"
#include "base/text/EnumNames.h"
#include "battle/characters/CharactersSettings.h"
#include "math/LutMaker.h"

namespace server {

using base::Compressor::CompressToString;
using base::Compressor::DecompressToString;

Tables ReadRealRules() {
    // Loaded at the first call only, which also sets the global lookup tables and character
    // settings. Callers receive a copy, so a test can change its rules without affecting others.
    static const Tables tables = [] {
        math::FPLut::Init(math::MakeLut);
        battle::CharactersSettings::SetInstance(
            battle::CharactersSettings::Deserialize(base::ReadFile(paths::Assets("/Characters.json"))));
        return ReadTables(paths::Data("/server"), paths::Assets());
    }();
    return tables;
}

Tables ReadRules() {
    Tables rules = ReadRealRules();
    rules.leastVersion = "1.0";  // All tests log in with this version.
    // The currency in the prices below: {stars, 2} is a price of two stars.
    constexpr int32_t gems = 1, stars = 2;
    rules.start = {.gold = 1000, .gems = 100};
    rules.levels[0] = {.exp = 20, .gold = 50};
    rules.levels[1].exp = 40;
    rules.campaign.towers[0].quest.gold = 120;
    rules.campaign.towers[0].quest.exp = 30;
    rules.gifts = {{GiftType::GOLD, 50},   {GiftType::EXP, 10},       {GiftType::GEMS, 3},
                   {GiftType::STARS, 2},   {GiftType::GOLD_BIG, 150}, {GiftType::STARS_BIG, 5},
                   {GiftType::CHEST, 1, 1}};
    *std::ranges::find(rules.adBonuses, "freeGold", &AdBonus::name) = {"freeGold", 3, R"({"gold":100})"};
    rules.boosters.energyX3 = {2, 43'200, {gems, 10}};
    rules.shop.gold = {{1000, 50}};
    rules.shop.exp = {{25, 5}, {100, 20}};

    // Finds a chest by its type, not by its place in the table. The types used below have to exist
    // there, because the result is dereferenced at once.
    const auto chest = [&](int32_t type) { return std::ranges::find(rules.chests, type, &ChestKind::type); };
    chest(0)->price = {stars, 2};
    chest(0)->gold = {50, 90};
    chest(2)->price = {gems, 30};
    chest(10)->price = {stars, 8};
    chest(10)->heroes = 36;
    rules.keys.supply = {5, 3600, {gems, 20}};

    rules.survival.lives = {3, 7200, {gems, 20}};
    rules.survival.continuePrice = {gems, 10};
    rules.duels.resetPrice = {gems, 20};
    rules.duels.chestPrice = 60;
    rules.duels.starGold = 10;
    rules.duels.leagueGold = 5;
    rules.duels.leagues[1].reward = {.gold = 100, .gems = 3};
    rules.duels.masterGems = 20;
    rules.clans.price.value = 500;
    rules.clans.starExp = 20;
    rules.clans.taskReward = {.stars = 2};
    rules.clans.tournament[0] = {.gems = 100};
    rules.clans.tournament[1] = {.gems = 70};
    rules.clanBoss.tickets = {3, 10'800, {gems, 50}};
    rules.clanBoss.cards = {{105, 5}, {109, 5}};
    rules.clanBoss.prizes[0] = {.gold = 1000};
    return rules;
}

Tables ReadRulesForVeterans() {
    Tables rules = ReadRules();
    for (HeroRow& hero : rules.heroes) hero.startLevel = 2;
    rules.adventure.difficulty = 30;
    // Veterans bring all their heroes, whatever the limit of the first level.
    static const std::regex limit(R"("heroesLimit": *\d+)");
    // The levels are stored compressed, so the limit can only be replaced in the unpacked text,
    // which is then packed again.
    for (QuestLevel* const first : {&rules.campaign.towers[0].quest, &rules.adventure.levels[0]})
        first->level = CompressToString(
            std::regex_replace(DecompressToString(first->level), limit, R"("heroesLimit":-1)"));
    return rules;
}

Player::~Player() {
    // Leaving comes before the check, so that queries made while leaving are examined too. The
    // server has to outlive its players for this.
    game.Leave(*this);
    for (const std::string& query : game.FindSlowQueries()) {
        // This table stays small, because only the server's owner writes it.
        if (query.starts_with("SCAN newsItem")) continue;
        ADD_FAILURE() << "This reads a whole table, where 100,000 players have rows. " << query;
    }
}

base::JsonValue Player::Ask(const std::string& request) {
    // Without this, a request that gets no answer would seem to repeat the previous reply.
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
    // ASSERT_EQ needs a function without a return value. It ends only LogIn, so the calling test
    // goes on after a failure.
    ASSERT_EQ(CodeOf(R"({"cmd":"Auth","version":"1.0","name":")" + name + R"(","pass":")" + password + "\"}"),
              0)
        << reply;
}

base::JsonValue Player::Claim(const std::string& quest, int32_t stars, const char* hero) {
    // For example, "a1" is an adventure and "bonus1" a bonus, while "9" and the challenge "c1"
    // both belong to the campaign.
    const char* const mode = quest.starts_with('a')       ? "adventure"
                             : quest.starts_with("bonus") ? "bonus"
                                                          : "campaign";
    // Heroes who wait at a tower are looked up in the real rules, not in those of this server. The
    // code is ignored, so a refusal doesn't stop the claim.
    for (const HeroRow& waiting : ReadRealRules().heroes)
        if (waiting.isGrown && quest == std::to_string(waiting.tower))
            CodeOf(fmt::format(R"({{"cmd":"UnlockHero","id":"{}"}})", base::EnumName(waiting.type)));
    Ask(fmt::format(R"({{"cmd":"GetGameInfo","questID":"{}","gameType":"{}"}})", quest, mode));
    // A copy, because the request that completes the quest replaces the document with the id.
    const std::string id(
        Ask(fmt::format(R"({{"cmd":"BeginQuest","questID":"{}","heroes":[{{"id":"{}","x":0,"y":0}}]}})",
                        quest, hero))["gameID"]
            .AsString());
    return Ask(fmt::format(
        R"({{"cmd":"CompleteQuest","questID":"{}","gameID":"{}","completionStatus":{},"debug":true}})", quest,
        id, stars));
}

int64_t Player::Gold() {
    // Gifts of zero change nothing, but the reply contains the current profile.
    return Ask(R"({"cmd":"PLZGiveMeTheMoney","gold":0,"gems":0,"stars":0})")["profile"]["gold"].AsLong();
}

}  // namespace server
