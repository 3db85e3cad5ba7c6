/*
 * Adds the client's own options and script commands to those shared with other programs through
 * ShowOptions. ParseClientOptions hands over the table of ways and the table of incidents, then
 * lets Read sort the arguments, and treats what is left over as the link. Each incident pairs a
 * command word with a function that takes the rest of the command as text. Wrong input is reported
 * by throwing std::invalid_argument.
 */
#include "Options.h"

#include <fmt/format.h>

#include <algorithm>
#include <stdexcept>

#include "../shared/Footprint.h"
#include "base/text/Words.h"
#include "net/services/PictureAds.h"
#include "net/services/ScriptedPushes.h"

namespace {

// The buttons that the script command "reach" taps on its way. Those without a target are always tapped.
constexpr Way ways[] = {
    {"", "LoginControl/Page/Floor/New"},
    {"", "Paper/Go"},
    {"", "UILevelUpScreen/Page/Go"},
    {"", "UILeagueUpScreen/Page/Go"},
    {"", "UIDuelsWelcomeScreen/Page/Go"},
    {"", "UISurvivalWelcomeScreen/Page/Go"},
    {"", "UILeagueUpSurvivalScreen/Page/Go"},
    {"", "StarsTournamentBegin/Join"},
    {"", "SurvivalTournamentBegin/Join"},
    {"", "ClanStarsTournamentBegin/Join"},
    {"", "UIHelloDialog/Go"},
    {"", "DailyGiftDialog/Close"},
    {"", "UIConfirmCancelOffer/Ok"},
    {"", "Poster/Close"},
    {"", "UIPiggyBankScreen/Page/Go"},
    {"", "UISetNameControl/Close"},
    {"", "RateUsDialog/No"},
    {"", "UIBossRewardScreen/Page/Go"},
    {"", "UIChallengeDescriptionScreen/Page/Close"},
    {"", "UICupControl/Page/Take"},
    {"", "UINewAvatarScreen/Page/Go"},
    {"", "UIOpenChestControl/Tap"},
    {"", "UIOpenChestControl/Ways/Close"},
    {"", "UIOpenChestControl/Ways/Arrow"},
    // If a hero can be upgraded, the game opens in the barrack, and the way begins there.
    {"Tower", "Row/Play", "Barrack/Cards/List"},
    {"Bonus", "Row/Play", "Barrack/Cards/List"},
    {"UIBaloonScreen", "Row/Play", "Barrack/Cards/List"},
    {"Campaign", "Row/Play", "Barrack/Cards/List"},
    {"FastFight", "Row/Play", "Barrack/Cards/List"},
    {"Survival", "Row/Play", "Barrack/Cards/List"},
    {"Tower", "CampaignButton"},
    {"Bonus", "CampaignButton"},
    {"UIBaloonScreen", "CampaignButton"},
    {"UIBaloonScreen", "Bonus"},
    {"FastFight", "DuelsCard"},
    {"FastFight", "DuelsEnemiesDialog/Close"},
    {"StartRun", "SurvivalCard"},
    {"ClanBossScreen", "Pages/ClanBoss"},
    {"Replay", "Buttons/Row/Profile"},
    {"Replay", "UIProfileDialog/Tabs/Items/Replays"},
    {"Tower", "UIProfileDialog/Close"},
    {"ChatControl", "Buttons/Row/Chat"},
    {"Own", "Row/Clan"},
    {"ClanInfoDialog", "Own/Info"},
    {"ClanInfoDialog", "Row/Clan"},
    {"ClanTournamentDialog", "Row/Clan"},
};

// Cut takes the action off the front and leaves the remainder in text. "newPrivateMessage tapped"
// leaves "tapped", so the push counts as tapped; "newPrivateMessage" leaves nothing, so it merely
// arrives. Any other remainder is refused before a push is made.
void Push(std::string_view text) {
    const std::string_view action = base::Cut(text, ' ');
    if (!text.empty() && text != "tapped") throw std::invalid_argument("Expected: push ACTION [tapped]");
    net::ScriptedPushes::Get().Push(action, !text.empty());
}

void SupplyAds(std::string_view text) {
    using enum net::PictureAds::Supply;
    constexpr std::pair<std::string_view, net::PictureAds::Supply> supplies[] = {
        {"ready", Ready}, {"none", None}, {"fails", Fails}};
    // Compares the whole text with the first half of each pair, so "ready" matches but "Ready" or
    // "ready now" throws, and the supply stays as it was.
    const auto supply = std::ranges::find(supplies, text, [](const auto& entry) { return entry.first; });
    if (supply == std::end(supplies)) throw std::invalid_argument("Expected: ad ready, ad none or ad fails");
    net::PictureAds::Get().SetSupply(supply->second);
}

void Weigh(std::string_view moment) { fmt::print("{}\n", DescribeFootprint(std::string(moment))); }

// A new command needs an entry here and a line in ClientUsage, which isn't derived from this
// table.
constexpr Incident incidents[] = {{"push", Push}, {"ad", SupplyAds}, {"weigh", Weigh}};

}  // namespace

// The text is a format string: its single {} is replaced by showUsage, and a literal brace would
// have to be doubled.
std::string ClientUsage() {
    return fmt::format(R"(Usage: client [OPTION]... [LINK]

The game. A LINK of the form "zelvan://login?NAME?PASSWORD" logs in to that account.

  --server HOST:PORT    the game server (default: that of the published game)
  --shop HOST:PORT      the shop; without it nothing can be bought
  --home FOLDER         keep the log-in, the settings and an interrupted battle there; without it
                        each start creates a new player
{}
  --bench               measure frames without the graphics driver, and print the costs of each battle
                        and the slowest frames

Scripts may also contain these commands:
  push ACTION           a push message arrives, such as newPrivateMessage
  push ACTION tapped    the player taps a push message
  ad ready|none|fails   from now on videos can be watched, there are none, or they fail
  weigh NAME            print the used memory with this name)",
                       showUsage);
}

ClientOptions ParseClientOptions(int argc, char** argv) {
    ClientOptions options;
    // Both tables are constants with static storage, so the options may refer to them after this
    // function returns.
    options.ways = ways;
    options.incidents = incidents;
    // The lambdas write straight into options while Read runs. What it doesn't recognize comes
    // back in others.
    const auto others = options.Read(argc, argv,
                                     {{"--server", [&](std::string_view text) { options.server = text; }},
                                      {"--shop", [&](std::string_view text) { options.shop = text; }},
                                      {"--home", [&](std::string_view text) { options.home = text; }}});
    // At most one argument may be left, the link. With two, the message names the second.
    if (others.size() > 1) throw std::invalid_argument(fmt::format("Unknown argument: {}", others[1]));
    if (others.empty()) return options;
    options.link = others.front();
    // The link is already copied into options, so clearing argv doesn't change it. Every argument
    // equal to it is overwritten with zeros over its full length, in the program's own argument
    // memory. Counting from 1 spares the program's name.
    for (int i = 1; i < argc; ++i)
        if (options.link == argv[i]) std::fill_n(argv[i], options.link.size(), '\0');
    return options;
}
