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

    // When it ends, by the server's clock, which tells it from the next one: by the client's own it is a
    // little different each time.
    int64_t serverFinishTime = 0;
    TournamentEventState State{};
    int32_t serverState = 0;
    // The player's or his clan's, from 1.
    int32_t place = 0;
    // Or stars.
    int32_t points = 0;
    // The player has joined.
    bool started = false;

    int32_t Place() const { return place; }
    int32_t Points() const { return points; }
    bool Started() const { return started; }
    // Menus show it.
    bool IsActive() const;
    void ResetData() { ShouldHideTournamentUI = false; }

    void UpdateData(const base::JsonValue& data) override;
    // Calls back with the ranking of its players.
    virtual void GetPlayersListRequest(ListCallback callback) = 0;
    // The player joins.
    virtual void TournamentStartRequest(engine::Event<> complete) = 0;

protected:
    // The same for any tournament, by its command.
    static void GetPlayersListRequest(std::string_view command, ListCallback callback);
    static void TournamentStartRequest(std::string_view command, engine::Event<> complete);

private:
    void SetEventState();
};

// For who collects the most stars.
class StarsTournament : public Tournament {
public:
    void GetPlayersListRequest(ListCallback callback) override;
    void GetMyRewardRequest(ClaimCallback callback) override;
    void TournamentStartRequest(engine::Event<> complete) override;
};

// For who comes the farthest.
class SurvivalTournament : public Tournament {
public:
    // The leader's.
    int32_t top1Distance = 0;

    void UpdateData(const base::JsonValue& data) override;
    void GetPlayersListRequest(ListCallback callback) override;
    void GetMyRewardRequest(ClaimCallback callback) override;
    void TournamentStartRequest(engine::Event<> complete) override;
};

// For the clan whose members collect the most stars.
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
