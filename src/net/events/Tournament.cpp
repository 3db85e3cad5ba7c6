/*
 * Turns server data into the state that menus show for a tournament, and sends the commands for
 * its rankings, rewards and start. Tournament::UpdateData() reads the shared fields and then
 * derives State from them; derived classes call it first and add their own fields. The request
 * methods of the derived classes supply the command names, while the shared helpers send the
 * commands and convert the replies.
 */
#include "net/events/Tournament.h"

#include "net/analytics/AnalyticsManager.h"
#include "net/events/ClanData.h"
#include "net/events/TournamentPlayerData.h"
#include "net/requests/Replies.h"

namespace net {

using base::JsonValue;
using Payment = std::optional<SimpleReward>;

namespace {

// Sends the command and builds the ranking from the reply, with Row as the type of each entry and
// of the player's own row.
template <class Row>
void GetList(std::string_view command, Tournament::ListCallback callback) {
    Command(command).Send([callback = std::move(callback)](const JsonValue& reply) {
        std::vector<std::shared_ptr<const IDataID>> rows;
        GetArray(reply, "list", [&](JsonValue row) { rows.push_back(std::make_shared<Row>(row)); });
        const auto me = reply.Find("me");
        // Without "me" in the reply, the own row is null.
        callback(ContainerData(me ? std::make_shared<Row>(*me) : nullptr, rows, false));
    });
}

}  // namespace

// A waiting reward counts as active, so the tournament stays on show until the reward is claimed,
// unless the hide flag is set.
bool Tournament::IsActive() const {
    return !ShouldHideTournamentUI &&
           (State == TournamentEventState::ACTIVE || State == TournamentEventState::HAS_REWARD);
}

void Tournament::UpdateData(const JsonValue& data) {
    // Saved before the new time is read, so that the two can be compared below.
    const int64_t before = serverFinishTime;
    GameEvent::UpdateData(data);
    GetLong(data, "time", serverFinishTime);
    // If another tournament has begun, menus show it, even if they hid the previous one.
    if (serverFinishTime != before) ShouldHideTournamentUI = false;
    GetInt(data, "state", serverState);
    GetInt(data, "place", place);
    GetInt(data, "stars", points);
    // Both keys fill the same field. If the data had both, "points" would win because it is read
    // last.
    GetInt(data, "points", points);
    GetBool(data, "started", started);
    // Must come last, because it uses HasReward, serverState and started, which were all updated
    // above.
    SetEventState();
}

void Tournament::SetEventState() {
    // A waiting reward takes precedence: with serverState 2 the state is HAS_REWARD if there is a
    // reward, else RESULT_TIME. The started flag matters only if neither case applies.
    if (HasReward) {
        State = TournamentEventState::HAS_REWARD;
    } else if (serverState == 2 || serverState == 3) {
        State = TournamentEventState::RESULT_TIME;
    } else {
        State = started ? TournamentEventState::ACTIVE : TournamentEventState::SHOULD_SHOW_INVITE_SCREEN;
    }
}

void Tournament::GetPlayersListRequest(std::string_view command, ListCallback callback) {
    GetList<TournamentPlayerData>(command, std::move(callback));
}

void Tournament::TournamentStartRequest(std::string_view command, engine::Event<> complete) {
    Command(command).Send(With(ApplyTellCall, std::move(complete)));
}

void StarsTournament::GetPlayersListRequest(ListCallback callback) {
    Tournament::GetPlayersListRequest("StarsTournamentGetList", std::move(callback));
}
void StarsTournament::GetMyRewardRequest(ClaimCallback callback) {
    // Place and points are copied now, because an update may change the members before the reply
    // arrives. The report then describes the tournament as it was when the claim was sent.
    const auto report = [place = place, points = points,
                         callback = std::move(callback)](const Payment& reward) {
        // An empty reward isn't reported, but the callback still runs.
        if (reward) REPORT(GetRewardStarsTournament, place, points, *reward);
        callback(reward);
    };
    GameEvent::GetMyRewardRequest("StarsTournamentGetReward", {nullptr, report});
}
void StarsTournament::TournamentStartRequest(engine::Event<> complete) {
    Tournament::TournamentStartRequest("StarTournamentStart", std::move(complete));
}

void SurvivalTournament::UpdateData(const JsonValue& data) {
    Tournament::UpdateData(data);
    GetInt(data, "top1Distance", top1Distance);
}
void SurvivalTournament::GetPlayersListRequest(ListCallback callback) {
    Tournament::GetPlayersListRequest("SurvivalTournamentGetList", std::move(callback));
}
void SurvivalTournament::GetMyRewardRequest(ClaimCallback callback) {
    // Copies the values at the time of the claim, as in StarsTournament.
    const auto report = [place = place, points = points,
                         callback = std::move(callback)](const Payment& reward) {
        if (reward) REPORT(GetRewardSurvivalTournament, place, points, *reward);
        callback(reward);
    };
    GameEvent::GetMyRewardRequest("SurvivalTournamentGetReward", {nullptr, report});
}
void SurvivalTournament::TournamentStartRequest(engine::Event<> complete) {
    Tournament::TournamentStartRequest("SurvivalTournamentStart", std::move(complete));
}

void ClanStarsTournament::UpdateData(const JsonValue& data) {
    Tournament::UpdateData(data);
    GetString(data, "id", ID);
}
void ClanStarsTournament::GetPlayersListRequest(ListCallback callback) {
    // The rows here are players; the clans come from GetClanListRequest().
    Tournament::GetPlayersListRequest("ClanStarsTournamentGetUsersList", std::move(callback));
}
void ClanStarsTournament::GetClanListRequest(ListCallback callback) {
    GetList<ClanData>("ClanStarsTournamentGetList", std::move(callback));
}
void ClanStarsTournament::GetMyRewardRequest(ClaimCallback callback) {
    // The callback is passed on directly, without the analytics report of the other two
    // tournaments.
    GameEvent::GetMyRewardRequest("ClanStarsTournamentGetReward", std::move(callback));
}
void ClanStarsTournament::TournamentStartRequest(engine::Event<> complete) {
    Tournament::TournamentStartRequest("ClanStarTournamentStart", std::move(complete));
}

}  // namespace net
