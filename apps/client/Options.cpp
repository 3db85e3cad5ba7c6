#include "Options.h"

#include <fmt/format.h>

#include <algorithm>
#include <stdexcept>

namespace {

// From wherever the player is to a battle.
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
    {"", "RateUsDialog/No"},
    {"", "UIBossRewardScreen/Page/Go"},
    {"", "UIChallengeDescriptionScreen/Page/Close"},
    {"", "UIOpenChestControl/Tap"},
    {"", "UIOpenChestControl/Ways/Close"},
    // Whoever has an upgrade begins in the barrack.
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
    {"Tower", "FoughtBattles/Page/Head/Close"},
    {"ChatControl", "Buttons/Row/Chat"},
};

}  // namespace

std::string ClientUsage() {
    return fmt::format(
        R"(client [--server HOST:PORT] [--home FOLDER]
       [LINK]           "zelvan://login?" + log-in + "?" + password: plays with that account
       {}
       [--bench]        measures the frames of each battle, with the calls of the graphics driver only counted)",
        showUsage);
}

ClientOptions ParseClientOptions(int argc, char** argv) {
    ClientOptions options;
    options.ways = ways;
    const auto others = options.Read(argc, argv,
                                     {{"--server", [&](std::string_view text) { options.server = text; }},
                                      {"--home", [&](std::string_view text) { options.home = text; }}});
    if (others.size() > 1) throw std::invalid_argument(fmt::format("Unknown argument: {}", others[1]));
    if (others.empty()) return options;
    options.link = others.front();
    for (int i = 1; i < argc; ++i)
        if (options.link == argv[i]) std::fill_n(argv[i], options.link.size(), '\0');
    return options;
}
