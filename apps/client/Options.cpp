#include "Options.h"

#include <fmt/format.h>

#include <algorithm>
#include <stdexcept>

#include "../shared/Footprint.h"
#include "base/text/Words.h"
#include "net/services/PictureAds.h"
#include "net/services/ScriptedPushes.h"

namespace {

// The buttons that lead to a battle from anywhere in the game.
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
    // From the barrack, where a player starts who can upgrade a hero.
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

void Push(std::string_view text) {
    const std::string_view action = base::Cut(text, ' ');
    if (!text.empty() && text != "tapped") throw std::invalid_argument("Say: push ACTION [tapped]");
    net::ScriptedPushes::Get().Push(action, !text.empty());
}

void SupplyAds(std::string_view text) {
    using enum net::PictureAds::Supply;
    constexpr std::pair<std::string_view, net::PictureAds::Supply> supplies[] = {
        {"ready", Ready}, {"none", None}, {"fails", Fails}};
    const auto supply = std::ranges::find(supplies, text, [](const auto& entry) { return entry.first; });
    if (supply == std::end(supplies)) throw std::invalid_argument("Say: ad ready, ad none or ad fails");
    net::PictureAds::Get().SetSupply(supply->second);
}

void Weigh(std::string_view moment) { fmt::print("{}\n", DescribeFootprint(std::string(moment))); }

constexpr Incident incidents[] = {{"push", Push}, {"ad", SupplyAds}, {"weigh", Weigh}};

}  // namespace

std::string ClientUsage() {
    return fmt::format(
        R"(client [--server HOST:PORT] [--shop HOST:PORT] [--home FOLDER]
       [LINK]           "zelvan://login?" + log-in + "?" + password: plays with that account
                        its scripts know three things more: "push ACTION [tapped]", a push message;
                        "ad ready", "none" or "fails" for the videos that can be watched;
                        and "weigh MOMENT", which tells what the program holds then
       {}
       [--bench]        measures the frames of each battle, with the calls of the graphics driver only counted)",
        showUsage);
}

ClientOptions ParseClientOptions(int argc, char** argv) {
    ClientOptions options;
    options.ways = ways;
    options.incidents = incidents;
    const auto others = options.Read(argc, argv,
                                     {{"--server", [&](std::string_view text) { options.server = text; }},
                                      {"--shop", [&](std::string_view text) { options.shop = text; }},
                                      {"--home", [&](std::string_view text) { options.home = text; }}});
    if (others.size() > 1) throw std::invalid_argument(fmt::format("Unknown argument: {}", others[1]));
    if (others.empty()) return options;
    options.link = others.front();
    for (int i = 1; i < argc; ++i)
        if (options.link == argv[i]) std::fill_n(argv[i], options.link.size(), '\0');
    return options;
}
