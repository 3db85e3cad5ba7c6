/*
 * Fills one account with what years of play would leave behind: heroes, levels, currencies,
 * campaign stars, a crowded clan and a long chat. MakeVeteran does this step by step on the
 * player's Call, mostly by handing words to the code behind other commands. The clan has to come
 * before the chat, because its id names one of the two channels, and ChangedAll follows the last
 * write.
 */
#include <fmt/format.h>

#include "server/commands/Campaign.h"
#include "server/commands/Chatter.h"
#include "server/commands/Clans.h"
#include "server/commands/Families.h"

// Makes an account as if after years of playing, to test how the game copes with it.

namespace server {
namespace {

// Text rather than a number, because Chatter takes its arguments as words.
constexpr const char* messages = "1000";

// The first word picks the present and the rest become its arguments: {"gold", "1000000"} calls
// give of "gold" with "1000000". The list needs at least one word, and that word must name an
// existing present.
void Give(Call& call, std::initializer_list<std::string> present) {
    const std::vector<std::string> words(present);
    FindPresent(call.world, words[0])->give(call, std::span(words).subspan(1));
}

// Towers go by their plain number from 1, challenges by "c" and their number, so the first
// challenge is "c1".
void WinCampaign(Call& call) {
    for (size_t i = 1; i <= call.tables.campaign.towers.size(); i++) WinStars(call, std::to_string(i), 3);
    for (size_t i = 1; i <= call.tables.campaign.challenges.size(); i++)
        WinStars(call, fmt::format("c{}", i), 3);
}

// Makes the player the leader of a new clan, and fills it with residents.
int64_t LeadFullClan(Call& call) {
    LeaveClan(call);
    const int64_t id = FoundClan(call, {.name = fmt::format("Veterans {}", call.player),
                                        .emblem = "icon_dragon",
                                        .level = static_cast<int32_t>(call.tables.clans.levels.size())});
    EnterClan(call, id, ClanRank::LEADER);
    const int32_t places = PlacesOf(call, *FindClan(call, id));
    // The member count is read again before each resident, so the loop stops once the places are
    // taken. With too few residents the clan stays partly empty.
    for (size_t i = 0; i < call.tables.residents.size() && FindClan(call, id)->members < places; i++) {
        // Residents have the player ids from 1 on: index 0 is player 1.
        Call theirs(call.world, static_cast<int64_t>(i) + 1);
        LeaveClan(theirs);
        EnterClan(theirs, id, ClanRank::SOLDIER);
    }
    return id;
}

std::string MakeVeteran(Call& call, std::span<const std::string> /*arguments*/) {
    // The last index of heroExp is the top level, so 31 rows give 30. The player's level below is
    // the full size of its table instead.
    const std::string topLevel = std::to_string(call.tables.heroExp.size() - 1);
    for (const HeroRow& hero : call.tables.heroes)
        Give(call, {"hero", std::string(base::EnumName(hero.type)), topLevel});
    for (const char* pet : {"Santa", "Snowman", "SuccubChan"}) Give(call, {"hero", pet, topLevel});
    Give(call, {"tutorial", "done"});
    Give(call, {"level", std::to_string(call.tables.levels.size())});
    for (const char* currency : {"gold", "gems", "stars"}) Give(call, {currency, "1000000"});
    // Marks all of the client's hints as shown.
    call.db.Run("INSERT OR REPLACE INTO keyValue (player, key, value) VALUES (?1, 'Hints', '262142')",
                call.player);
    WinCampaign(call);
    const int64_t clan = LeadFullClan(call);
    for (const std::string& channel : {std::string("m"), fmt::format("c_{}", clan)})
        Chatter(call, std::vector<std::string>{channel, messages});
    call.ChangedAll();
    return fmt::format("{} has played for years", call.player);
}

}  // namespace

const Family veterans{
    .name = "veterans",
    .orders = {{"veteran PLAYER", "give a player all heroes, all towers, a full clan and a long chat",
                MakeVeteran}},
};

}  // namespace server
