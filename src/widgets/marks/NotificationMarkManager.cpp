/*
 * Keeps the marks up to date for all badges. The constructor subscribes to the game's events; an
 * account update recounts everything, the others only a few marks. A recount takes its rules from
 * the table in MarkCounts.cpp and writes the sums into the marks, which notify their listeners.
 * Support desk messages are counted up here one by one instead, and reach the player through the
 * Settings mark.
 */
#include "widgets/marks/NotificationMarkManager.h"

#include "net/account/Account.h"
#include "net/account/Events.h"
#include "net/campaign/BonusesManager.h"
#include "net/chat/ChatManager.h"
#include "net/daily/DailyTasksManager.h"
#include "net/duels/DuelsManager.h"
#include "net/heroes/HeroManager.h"
#include "net/tutorial/TutorialManager.h"
#include "widgets/marks/MarkCounts.h"

using ui::MarkType;

namespace widgets {

NotificationMarkManager& NotificationMarkManager::Instance() {
    static NotificationMarkManager instance;
    return instance;
}

NotificationMarkManager::NotificationMarkManager() {
    using enum MarkType;
    const auto countHeroes = [this] { Recount({HeroesAndCupAndMoney, Heroes}); };
    // Play has to be named too, because Recount() doesn't go on from a part to the totals that
    // contain it.
    const auto countDuels = [this] { Recount({DuelsPass, Duels, Play}); };
    net::Events::EventAccountUpdated.Add(nullptr, [this] { RecountAll(); });
    net::Events::NewMessageSupportDesk.Add(nullptr, [this] { CountSupportDeskMessage(); });
    net::Events::ClanMessageOkPressed.Add(nullptr, [this] { Recount({Clan}); });
    net::HeroManager::EventHeroesUpdated.Add(nullptr, countHeroes);
    // Captures countHeroes by copy, because the local variable is gone once the constructor
    // returns.
    net::HeroManager::EventHeroUpgraded.Add(nullptr, [countHeroes](battle::Hero&) { countHeroes(); });
    net::DailyTasksManager::eventTasksUpdated.Add(nullptr, [this] { Recount({Tasks, DailyRewardAndTasks}); });
    net::BonusesManager::EventBonusesUpdated.Add(nullptr, [this] { Recount({Map, Play}); });
    net::DuelsManager::EventUpdated.Add(nullptr, countDuels);
    net::DuelsManager::EventPassUpdated.Add(nullptr, countDuels);
    net::DuelsManager::EventPassInited.Add(nullptr, countDuels);
    net::ChatManager::UpdatedForNotification.Add(nullptr, [this] {
        Recount({ChatNewMessagePrivate, ChatNewMessageClan, ChatNewMessageGlobal});
    });
    net::TutorialManager::eventStateChanged.Add(nullptr, [this] {
        Recount({FreeExp, FreeGold, FreeChests, Piggy, GameStore});
    });
    // Without an account this changes nothing, and the first account update fills the marks.
    RecountAll();
}

void NotificationMarkManager::SetMarkHidden(MarkType type, bool isHidden) {
    Mark& mark = marks[type];
    if (mark.ShouldBeHidden()) return;
    mark.SetHidden(isHidden);
    // A hidden mark counts as 0, so the totals that contain it must be summed again. The recount
    // leaves it hidden unless its own count has grown.
    RecountAll();
}

void NotificationMarkManager::ClearSupportDeskMessagesCounter() {
    marks[MarkType::NewMessageSupportDesk].SetCount(0);
    Recount({MarkType::Settings});
}

void NotificationMarkManager::CountSupportDeskMessage() {
    Mark& mark = marks[MarkType::NewMessageSupportDesk];
    mark.SetCount(mark.Count() + 1);
    Recount({MarkType::Settings});
}

void NotificationMarkManager::RecountAll() {
    for (const MarkCount& count : GetMarkCounts()) Recount(count);
}

void NotificationMarkManager::Recount(std::initializer_list<MarkType> types) {
    // Goes by the order of the table, not of the arguments, so that parts are ready before their
    // totals.
    for (const MarkCount& count : GetMarkCounts())
        if (std::ranges::count(types, count.type)) Recount(count);
}

void NotificationMarkManager::Recount(const MarkCount& count) {
    const auto account = net::Account::Instance;
    if (!account) return;
    int32_t sum = count.own ? count.own(*account) : 0;
    // A part of -1 adds 0: with Duels at 4, ClanBossEvent at -1 and the other parts at 0, Play
    // becomes 4 and not 3.
    for (const MarkType part : count.parts) sum += std::max(marks[part].Count(), 0);
    marks[count.type].SetCount(sum);
}

}  // namespace widgets
