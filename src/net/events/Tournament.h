#pragma once

#include <boost/describe/enum.hpp>
#include <string>
#include <string_view>

#include "net/events/GameEvent.h"

namespace net {

struct ContainerData;

enum class TournamentEventState { SHOULD_SHOW_INVITE_SCREEN, ACTIVE, HAS_REWARD, RESULT_TIME };
BOOST_DESCRIBE_ENUM(TournamentEventState, SHOULD_SHOW_INVITE_SCREEN, ACTIVE, HAS_REWARD, RESULT_TIME)

// A contest that players join, with a ranking of its own.
class Tournament : public GameEvent {
public:
    using ListCallback = engine::Event<const ContainerData&>;

    // The end by the server's clock. It identifies the tournament, because the converted time differs
    // slightly after each log-in.
    int64_t serverFinishTime = 0;
    TournamentEventState State{};
    int32_t serverState = 0;
    // The place of the player or their clan, from 1.
    int32_t place = 0;
    // The score, in stars or points.
    int32_t points = 0;
    // Whether the player has joined.
    bool started = false;

    int32_t Place() const { return place; }
    int32_t Points() const { return points; }
    bool Started() const { return started; }
    // Whether menus show the tournament.
    bool IsActive() const;
    void ResetData() { ShouldHideTournamentUI = false; }

    void UpdateData(const base::JsonValue& data) override;
    // Calls back with the ranking of the tournament's players.
    virtual void GetPlayersListRequest(ListCallback callback) = 0;
    // Joins the tournament.
    virtual void TournamentStartRequest(engine::Event<> complete) = 0;

protected:
    // Derived classes call these two with the names of their commands.
    static void GetPlayersListRequest(std::string_view command, ListCallback callback);
    static void TournamentStartRequest(std::string_view command, engine::Event<> complete);

private:
    void SetEventState();
};

// A tournament for collecting the most stars.
class StarsTournament : public Tournament {
public:
    void GetPlayersListRequest(ListCallback callback) override;
    void GetMyRewardRequest(ClaimCallback callback) override;
    void TournamentStartRequest(engine::Event<> complete) override;
};

// A tournament for the longest distance in survival runs.
class SurvivalTournament : public Tournament {
public:
    // The distance of the leading player.
    int32_t top1Distance = 0;

    void UpdateData(const base::JsonValue& data) override;
    void GetPlayersListRequest(ListCallback callback) override;
    void GetMyRewardRequest(ClaimCallback callback) override;
    void TournamentStartRequest(engine::Event<> complete) override;
};

// A tournament of clans for the most stars that their members collect.
class ClanStarsTournament : public Tournament {
public:
    std::string ID;

    int32_t Stars() const { return points; }

    void UpdateData(const base::JsonValue& data) override;
    void GetPlayersListRequest(ListCallback callback) override;
    void GetClanListRequest(ListCallback callback);
    void GetMyRewardRequest(ClaimCallback callback) override;
    void TournamentStartRequest(engine::Event<> complete) override;
};

}  // namespace net
