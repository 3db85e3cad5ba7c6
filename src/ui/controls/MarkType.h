#pragma once

#include <boost/describe/enum.hpp>

namespace ui {

// What a badge has news of.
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
