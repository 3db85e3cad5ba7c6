#pragma once

#include <boost/describe/enum.hpp>

namespace ui {

// The kind of news that a badge counts.
// clang-format off
enum class MarkType {
    Heroes, Tasks, Cup, Play, Map, Duels, DailyReward, DailyRewardVip,
    DailyRewardAndTasks, MessagesChatClan, Clan, Survival, DuelsPass, HeroesAndCupAndMoney, ChatNewMessagePrivate, ChatNewMessageClan,
    ChatNewMessageGlobal, GameStore, FreeGold, FreeChests, Coins, Baloon, NewHero, NewMessageSupportDesk,
    StarsTournament, ClanBossEvent, TalentUpgrade, FreeExp, Settings, Piggy, ChatPrivateUnread, ChatClanUnread,
};
BOOST_DESCRIBE_ENUM(MarkType,
    Heroes, Tasks, Cup, Play, Map, Duels, DailyReward, DailyRewardVip,
    DailyRewardAndTasks, MessagesChatClan, Clan, Survival, DuelsPass, HeroesAndCupAndMoney, ChatNewMessagePrivate, ChatNewMessageClan,
    ChatNewMessageGlobal, GameStore, FreeGold, FreeChests, Coins, Baloon, NewHero, NewMessageSupportDesk,
    StarsTournament, ClanBossEvent, TalentUpgrade, FreeExp, Settings, Piggy, ChatPrivateUnread, ChatClanUnread)
// clang-format on

}  // namespace ui
