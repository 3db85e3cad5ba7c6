/*
 * Requests a ranking from the server and turns the reply into entries for TournamentRanking.
 * ShowContent finds the command in a table, except for clans, which have a request of their own in
 * ShowClans. Both paths pass on the player's own entry, or null, together with the list. Init has
 * to come first, because it prepares the ranking. LeaderboardPlayerItem then fills a row from a
 * RankedPlayer.
 */
#include "meta/rankings/LeaderboardView.h"

#include <algorithm>

#include "base/diagnostics/Log.h"
#include "engine/types/DefineType.h"
#include "foundation/formatting/Utils.h"
#include "meta/clans/ClanRankingItems.h"
#include "meta/profile/OpenProfile.h"
#include "net/account/Account.h"
#include "net/account/Profile.h"
#include "net/requests/ClanRequests.h"
#include "net/requests/Replies.h"

using base::JsonValue;

namespace meta {

ENGINE_TYPE(LeaderboardView);
ENGINE_TYPE(LeaderboardPlayerItem);

namespace {

struct RankingCommand {
    LeaderboardView::ContentEnum content;
    std::string_view command, key;
};
using enum LeaderboardView::ContentEnum;
// Clans has no entry, because ShowContent handles it before the search. Any other content without
// an entry here requests nothing.
constexpr RankingCommand rankingCommands[] = {{Duels, "DuelsRating", "rating"},
                                              {Survival, "SurvivalRating", "distance"},
                                              {Stars, "StarsRating", "stars"},
                                              {Power, "PowerRating", "power"},
                                              {ClanBoss, "GuildBossRating", "damage"}};
constexpr int32_t pageSize = 100;

// Returns null for an entry that can't be read, so that the others are still shown.
std::shared_ptr<const RankedPlayer> ReadRanked(const JsonValue& data, std::string_view key) {
    auto player = std::make_shared<RankedPlayer>(data, key);
    // Places in the reply count from 1, so 0 or less is invalid. The test for a profile lets
    // LeaderboardPlayerItem use it without another.
    if (player->Profile && player->Place > 0) return player;
    base::LogInfo("Ignoring an invalid row of a ranking");
    return nullptr;
}

}  // namespace

RankedPlayer::RankedPlayer(const JsonValue& data, std::string_view key) {
    UpdateData(data);
    GetInt(data, "place", Place);
    // If the power is missing, use that of the profile. Distances may be fractions, so read a double.
    double number = Profile && key == "power" ? Profile->power : 0;
    GetDouble(data, key, number);
    // Clamps before the cast, because converting a double beyond the range of int32_t is
    // undefined. A value of 5e9 becomes 2,000,000,000.
    value = static_cast<int32_t>(std::clamp(number, -2e9, 2e9));
    GetEnum(data, "league", league);
}

void LeaderboardView::Init() {
    // Sets the flag and tests its old value in one step, so the dialogs can call this at each
    // opening.
    if (std::exchange(isInitialized, true)) return;
    ranking.Prepare();
    ranking.pause->SetActive(true);
}

void LeaderboardView::ShowClans() {
    using ClanLink = std::shared_ptr<net::Clan>;
    const auto show = [this](const ClanLink& own, const std::vector<ClanLink>& clans) {
        std::vector<std::shared_ptr<const net::IDataID>> best;
        for (const ClanLink& clan : clans) best.push_back(std::make_shared<RankedClan>(clan));
        ranking.Show({own ? std::make_shared<RankedClan>(own) : nullptr, best, false});
    };
    net::ServerRequest::ClanRating(0, pageSize, {this, show});
}

void LeaderboardView::ShowContent() {
    if (content == Clans) return ShowClans();
    const auto* const found = std::ranges::find(rankingCommands, content, &RankingCommand::content);
    if (found == std::end(rankingCommands)) return;
    // The reply may arrive after the view is gone, so the callback holds a Ref and tests it. The
    // key can be captured as a view, because it points to a literal in the table.
    net::Command(found->command)
        .Add("skip", 0)
        .Add("limit", pageSize)
        .Add("local", local)
        .Send([view = engine::Ref(this), key = found->key](const JsonValue& reply) {
            // Comes before the test of the view, so the reply is applied to the profile even if
            // the ranking has been closed.
            net::ApplyProfileAndTell(reply);
            if (!view) return;
            std::vector<std::shared_ptr<const net::IDataID>> best;
            GetArray(reply, "list", [&](JsonValue row) {
                if (auto player = ReadRanked(row, key)) best.push_back(std::move(player));
            });
            const auto me = reply.Find("me");
            view->ranking.Show({me ? ReadRanked(*me, key) : nullptr, best, false});
        });
}

void LeaderboardPlayerItem::UpdateData(const net::ModelItem& model) {
    // The cast gives null for an entry of another type, and the row then stays as it is.
    const auto* const player = dynamic_cast<const RankedPlayer*>(model.data.get());
    if (!player) return;
    const net::Profile& profile = *player->Profile;
    id = profile.id;
    avatar->SetAvatar(profile.avatar);
    playerName->SetText(profile.name);
    profile.AdjustTextForList(playerName);
    valueText->SetText(foundation::Utils::FormatShortValue(player->value, longLimit));
    if (clanName) clanName->SetText(profile.clanName);
    if (leagueControl) leagueControl->SetLeague(player->league, false);
    // Converts to places that count from 0, so the server's place 1 gets the first icon.
    UpdatePlace(player->Place - 1);
    UpdateBackground(id == net::Account::Instance->id);
}

void LeaderboardPlayerItem::UIClick() { OpenProfile(id, *this); }

}  // namespace meta
