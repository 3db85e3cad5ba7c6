/*
 * Hands out one gift a day from a list. The table gift keeps how many gifts the player took in the
 * present run and on which day the last one was; ReadCalendar() turns that into the state which
 * the command, the profile member and IsGiftTaken() share. ReadGifts() adapts the list to the
 * player's progress, and both the list shown and the gift paid come from it, so they agree. A
 * VIP's gems are added only on payment.
 */
#include "server/commands/Gifts.h"

#include <fmt/format.h>

#include "server/commands/Campaign.h"
#include "server/commands/Chests.h"
#include "server/commands/Families.h"
#include "server/commands/Store.h"

// A gift for each day. After the last one they start again.

namespace server {

using base::JsonWriter;

namespace {

struct Calendar {
    // Also the index, from 0, of the gift that comes next.
    int64_t taken = 0;
    bool isTakenToday = false;
};

Calendar ReadCalendar(Call& call) {
    Calendar calendar;
    int64_t day = 0;
    call.db.Load(std::tie(calendar.taken, day), "SELECT taken, day FROM gift WHERE player = ?1", call.player);
    calendar.isTakenToday = call.IsToday(day);
    // The new run begins only on a later day. With 7 gifts, the count stays 7 for the rest of the
    // last day, so that all are shown as done, and reads as 0 from the next day on. The row itself
    // changes when the next gift is taken.
    if (calendar.taken >= std::ssize(call.tables.gifts) && !calendar.isTakenToday) calendar.taken = 0;
    return calendar;
}

// The amount of a gift of this type. Chests have none.
int32_t* AmountOf(GiftType type, Money& money) {
    // The pointer leads into the caller's money, so MoneyOf() can write through it and ReadGifts()
    // can read the grown amount back.
    switch (type) {
        case GiftType::EXP:
            return &money.exp;
        case GiftType::GOLD:
        case GiftType::GOLD_BIG:
            return &money.gold;
        case GiftType::GEMS:
        case GiftType::GEMS_BIG:
            return &money.gems;
        case GiftType::STARS:
        case GiftType::STARS_BIG:
            return &money.stars;
        case GiftType::CHEST:
            break;
    }
    return nullptr;
}

Money MoneyOf(const Gift& gift) {
    Money money;
    if (int32_t* const amount = AmountOf(gift.type, money)) *amount = gift.value;
    return money;
}

// Returns the gifts as this player gets them.
std::vector<Gift> ReadGifts(Call& call) {
    // A copy, because the loop below changes the gifts for this player and the table serves all
    // players.
    std::vector<Gift> gifts = call.tables.gifts;
    const bool isLate = CountWonTowers(call) >= call.tables.growthTower;
    for (Gift& gift : gifts) {
        if (isLate && gift.late)
            std::tie(gift.type, gift.value) = std::tie(gift.late->type, gift.late->value);
        // The amount goes into a Money for Grow() and then back into the gift. A chest has no
        // amount and keeps its value.
        Money money = Grow(call, MoneyOf(gift));
        if (const int32_t* const amount = AmountOf(gift.type, money)) gift.value = *amount;
    }
    return gifts;
}

void DailyRewardGet(Call& call) {
    const Calendar calendar = ReadCalendar(call);
    // The client names the gift it expects, so a repeated or outdated request is refused.
    // ReadCalendar() has started the run again if it was over, so the index below is within the
    // list, provided that the list isn't empty.
    if (calendar.isTakenToday || call.Number("index") != calendar.taken) Call::Refuse("This gift isn't due");
    const Gift gift = ReadGifts(call)[static_cast<size_t>(calendar.taken)];
    call.db.Run("INSERT OR REPLACE INTO gift (player, taken, day) VALUES (?1, ?2, ?3)", call.player,
                calendar.taken + 1, call.Today());
    call.Changed("dailyRewards");
    const int32_t vipGems = IsVip(call) ? call.tables.shop.vipGems : 0;
    const std::string reason = fmt::format("{}gift {}", vipGems > 0 ? "a VIP's " : "", calendar.taken + 1);
    // With a chest, the VIP's gems go into the chest's content, so this branch ends before
    // Grant().
    if (gift.chest) {
        LogReward(call, fmt::format("chest {}", *gift.chest), reason);
        WriteObject(call.reply, "reward",
                    [&] { OpenChest(call, *gift.chest, "Gift", {.moreGems = vipGems}); });
        return;
    }
    Money reward = MoneyOf(gift);
    reward.gems += vipGems;
    WriteObject(call.reply, "reward", [&] { WriteMoney(call.reply, reward); });
    // The client expects the player's level-up in this reply, not in an event.
    if (const auto up = Grant(call, reward, reason))
        WriteObject(call.reply, "NewLevel", [&] { up->Write(call.reply); });
}

void WriteGifts(Call& call, JsonWriter& writer) {
    const Calendar calendar = ReadCalendar(call);
    WriteObject(writer, [&] {
        WriteArray(writer, "baseList", [&] {
            int64_t index = 0;
            for (const Gift& gift : ReadGifts(call)) {
                const bool isDone = index < calendar.taken;
                WriteObject(writer, [&] {
                    WriteProperty(writer, "type", base::EnumName(gift.type));
                    WriteProperty(writer, "value", gift.value);
                    if (gift.chest) WriteProperty(writer, "chest", *gift.chest);
                    WriteProperty(writer, "done", isDone);
                    // With 3 gifts taken, the one at index 3 is 0 days away, or 1 if the third was
                    // taken today.
                    WriteProperty(writer, "days",
                                  isDone ? 0 : index - calendar.taken + (calendar.isTakenToday ? 1 : 0));
                });
                index++;
            }
        });
        WriteArray(writer, "vipList", [] {});
    });
}

}  // namespace

bool IsGiftTaken(Call& call) { return ReadCalendar(call).isTakenToday; }

const Family gifts{
    .name = "gifts",
    .schema =
        {"CREATE TABLE gift (player INTEGER PRIMARY KEY, taken INTEGER NOT NULL, day INTEGER NOT NULL)"},
    .members = {{"dailyRewards", WriteGifts}},
    .commands = {{"DailyRewardGet", DailyRewardGet}},
};

}  // namespace server
