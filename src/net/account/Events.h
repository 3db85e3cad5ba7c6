#pragma once

#include "engine/core/Event.h"

namespace net {

struct LeagueUpEvent;
struct LevelUpArgs;
struct Profile;
struct RateUsEvent;

// What happens to the player's account, for all screens. They listen while they are active.
namespace Events {

// Data of the server was applied: whoever shows the account shows it anew.
inline engine::Event<> EventAccountUpdated;
// Once after each log-in, before the first update.
inline engine::Event<> EventAccountInitialized;
inline engine::Event<> EventAccountClosed;
inline engine::Event<const LeagueUpEvent&> EventLeagueUp;
inline engine::Event<const LevelUpArgs&> EventLevelUp;
inline engine::Event<const RateUsEvent&> EventRateUs;
inline engine::Event<Profile&> EventClanMemberOffline;
inline engine::Event<Profile&> EventClanMemberOnline;
inline engine::Event<> NewMessageSupportDesk;
inline engine::Event<> EventClanMessageUpdated;
inline engine::Event<> ClanMessageOkPressed;

}  // namespace Events
}  // namespace net
