#pragma once

#include "engine/core/Event.h"

namespace net {

struct LeagueUpEvent;
struct LevelUpArgs;
struct Profile;
struct RateUsEvent;

// Events of the player's account. Most screens only subscribe while they are active.
namespace Events {

// Raised after data of the server was applied, so that screens refresh. Guarded, because an exception in a
// screen must not end the connection whose reply is being handled.
inline engine::GuardedEvent<> EventAccountUpdated;
// Raised once after each log-in, when the main screen is ready.
inline engine::Event<> EventAccountInitialized;
inline engine::GuardedEvent<> EventAccountClosed;
inline engine::Event<const LeagueUpEvent&> EventLeagueUp;
inline engine::Event<const LevelUpArgs&> EventLevelUp;
inline engine::Event<const RateUsEvent&> EventRateUs;
inline engine::GuardedEvent<Profile&> EventClanMemberOffline;
inline engine::GuardedEvent<Profile&> EventClanMemberOnline;
inline engine::GuardedEvent<> NewMessageSupportDesk;
inline engine::GuardedEvent<> EventClanMessageUpdated;
inline engine::Event<> ClanMessageOkPressed;

}  // namespace Events
}  // namespace net
