/*
 * Checks the list of chat rows, in which messages are mixed with rows for days and gaps. Written
 * describes a message, ToJson turns it into server data, and Describe turns the finished rows into
 * text to compare. Rows are added while the engine runs, so the fixture steps it until the
 * callback arrives. One test compares a long series of random changes with a list filled from
 * scratch, and the last one checks the delivery marks.
 */
#include "net/chat/Messages.h"

#include <Paths.h>
#include <fmt/format.h>

#include <functional>
#include <random>
#include <thread>

#include "engine/resources/Resources.h"
#include "net/AccountFixture.h"
#include "net/chat/BaseChannel.h"
#include "net/chat/UserMessageModel.h"

namespace net {
namespace {

using ChatData::Messages;

// In milliseconds, the unit of the "ct" field that is written below.
constexpr int64_t hour = 3'600'000;

// The time is an offset from the fixed moment that ToJson adds, so 0 is good enough where the day
// doesn't matter and negative values lie before it.
struct Written {
    int64_t id;
    int64_t author = 1;
    int64_t time = 0;
    std::string type = "Msg";
};

std::string ToJson(const Written& message) {
    return fmt::format(
        R"({{"id":"{}","type":"{}","profileId":"{}","ct":{},"text":"t{}","profile":{{"id":"{}"}},"actor":{{"id":"{}"}}}})",
        message.id, message.type, message.author, 1'735'000'000'000 + message.time, message.id,
        message.author, message.author);
}

// Writes the newest message first, as the server does.
std::string ToJson(std::span<const Written> messages) {
    std::string text;
    for (const Written& message : messages) text = ToJson(message) + (text.empty() ? "" : ",") + text;
    return "[" + text + "]";
}

// The rows as text: heights of gaps, days, and ids of messages. A "+" marks a message that continues a group.
std::string Describe(const Messages& messages) {
    std::string text;
    for (const MessageRow& row : messages.Data()) {
        // Gaps and days are rows like the messages, so only the dynamic type tells them apart.
        if (const auto* gap = dynamic_cast<const SpacingMessageModel*>(row.get()))
            text += fmt::format("{} ", gap->GetSpacing());
        else if (dynamic_cast<const DateMessageModel*>(row.get()))
            text += "day ";
        else
            text += (row->IsFirstSameID ? "" : "+") + (row->IsFake() ? "new" : row->ID) + " ";
    }
    return text;
}

struct MessagesTest : AccountFixture {
    MessagesTest() { engine.resources.AddFolder(paths::Templates()); }

    // Steps the engine by hand, because nothing would be added otherwise. The ten seconds are real
    // time and turn an endless wait into a failed test.
    void Wait(const std::function<bool()>& isDone) {
        const auto end = std::chrono::steady_clock::now() + std::chrono::seconds(10);
        while (!isDone()) {
            ASSERT_LT(std::chrono::steady_clock::now(), end);
            engine.Step(0.016f);
            std::this_thread::sleep_for(std::chrono::milliseconds(1));
        }
    }
    // Waits before returning, so the document stays alive while its messages are being added. The
    // messages are passed oldest first in both directions.
    void Add(Messages& messages, std::span<const Written> written, bool isOlder) {
        const base::JsonDocument document(ToJson(written));
        bool isDone = false;
        const auto done = [&](const MessageRow&) { isDone = true; };
        isOlder ? messages.AddOlder(document.Root(), 0, done) : messages.AddNewest(document.Root(), 0, done);
        Wait([&] { return isDone; });
    }
    void AddNewest(Messages& messages, std::vector<Written> written) { Add(messages, written, false); }
    void AddOlder(Messages& messages, std::vector<Written> written) { Add(messages, written, true); }

    std::shared_ptr<Messages> clan = std::make_shared<Messages>(BaseChannel::EnumTypeChannel::Clan);
};

TEST_F(MessagesTest, StandInDaysAndGroups) {
    // Read the text as gap, row, gap, row: 5 separates messages of one group, 27 follows a change
    // of author, and 47 surrounds days and the CLevelUp message. The Rumour, 6, follows message 5
    // without a gap. Message 7 is 30 hours later and so gets a new day.
    AddNewest(*clan,
              {{1}, {2}, {3, 2}, {4, 2, 0, "CLevelUp"}, {5, 2}, {6, 2, 0, "Rumour"}, {7, 2, 30 * hour}});
    EXPECT_EQ(Describe(*clan), "47 day 47 1 5 +2 27 3 47 4 47 5 6 47 day 47 7 ");
    // A message of the same day and author continues the group.
    AddNewest(*clan, {{8, 2, 30 * hour}});
    EXPECT_EQ(Describe(*clan), "47 day 47 1 5 +2 27 3 47 4 47 5 6 47 day 47 7 5 +8 ");
}

TEST_F(MessagesTest, GrowAtBothEnds) {
    AddNewest(*clan, {{10}, {11}});
    // Message 10 used to be the first of its group. With 8 and 9 in front of it, it has to become
    // a continuation, "+10", so adding older messages also changes a row that is already there.
    AddOlder(*clan, {{8}, {9}, {10}});
    EXPECT_EQ(Describe(*clan), "47 day 47 8 5 +9 5 +10 5 +11 ") << "message 10 arrived twice";
    AddOlder(*clan, {{7, 1, -30 * hour}});
    EXPECT_EQ(Describe(*clan), "47 day 47 7 47 day 47 8 5 +9 5 +10 5 +11 ");
    // An empty page still has to call back, or Add would wait in vain.
    AddOlder(*clan, {});
    EXPECT_EQ(Describe(*clan), "47 day 47 7 47 day 47 8 5 +9 5 +10 5 +11 ");
}

TEST_F(MessagesTest, GoWithTheirGaps) {
    AddNewest(*clan, {{1}, {2, 2}, {3}});
    // Message 2 was the only one by another author. Without it, 1 and 3 are neighbours, so the two
    // gaps of 27 turn into one of 5 and 3 continues the group.
    clan->DeleteMessage("2");
    EXPECT_EQ(Describe(*clan), "47 day 47 1 5 +3 ");
    clan->DeleteMessage("3");
    clan->DeleteMessage("1");
    EXPECT_EQ(Describe(*clan), "47 day ") << "the row of a day stays";
    // The row of the day is still there and is used again instead of being doubled.
    AddNewest(*clan, {{4}});
    EXPECT_EQ(Describe(*clan), "47 day 47 4 ");

    // A message never appears if it is deleted, or its channel is cleared, while it is still being added.
    for (const bool isCleared : {false, true}) {
        const base::JsonDocument document(ToJson(Written{5}));
        bool isDone = false;
        // The callback comes even though nothing was added, but with an empty row.
        clan->AddNewest(document.Root(), 0, [&](const MessageRow& newest) {
            isDone = true;
            EXPECT_FALSE(newest);
        });
        // Runs before the engine is stepped, so message 5 is still on its way.
        isCleared ? clan->Clear() : clan->DeleteMessage("5");
        Wait([&] { return isDone; });
    }
    // The last round cleared the channel, which removes the row of the day too.
    EXPECT_EQ(Describe(*clan), "");
}

// After each random change, the list and a copy that only follows the events have to be the same as a list
// that is filled from scratch.
TEST_F(MessagesTest, AreAlwaysAsIfFilledAfresh) {
    // The fixed seed gives the same changes in each run, so a failing step can be repeated.
    std::mt19937 random(7);
    std::vector<MessageRow> seen;
    // Copies the new rows out of the list during the event. This works only if the list is already
    // changed when the event is raised and the index fits the list at that moment.
    const auto follow = [&](const Messages::ChangeData& change) {
        const auto place = clan->Data().begin() + change.index;
        seen.insert(seen.begin() + change.index, place, place + change.count);
    };
    clan->EventHead.Add(nullptr, follow);
    clan->EventInsert.Add(nullptr, follow);
    clan->EventRemove.Add(nullptr, [&](const Messages::ChangeData& change) {
        seen.erase(seen.begin() + change.index, seen.begin() + change.index + change.count);
    });
    std::vector<Written> all;
    // At 3 hours apart, eight messages fall on one day, so the changes often cross a day's border.
    // About one in four is a CLevelUp, which breaks up the groups.
    for (int64_t id = 1; id <= 300; id++)
        all.push_back({id, static_cast<int64_t>(random() % 3 + 1), id * 3 * hour,
                       random() % 4 == 0 ? "CLevelUp" : "Msg"});
    // The messages from first up to, but not including, last have been added so far. Starting in
    // the middle leaves 150 for each direction.
    size_t first = 150, last = 150;
    std::vector<Written> there;
    for (int step = 0; step < 120; step++) {
        const size_t count = 1 + random() % 6;
        switch (random() % 4) {
            case 0:
                // Too few older messages are left. The check also keeps the unsigned subtraction
                // below from wrapping around.
                if (first < count) break;
                first -= count;
                AddOlder(*clan, {all.begin() + first, all.begin() + first + count});
                there.insert(there.begin(), all.begin() + first, all.begin() + first + count);
                break;
            case 1:
                if (last + count > all.size()) break;
                AddNewest(*clan, {all.begin() + last, all.begin() + last + count});
                there.insert(there.end(), all.begin() + last, all.begin() + last + count);
                last += count;
                break;
            default:
                // The place is drawn from 1 to size - 2, so both neighbours read below exist. With
                // 5 messages it is 1, 2 or 3; with 2 the remainder would be taken by 0.
                if (there.size() < 3) break;
                // Never deletes a day's only message, because the row of the day would stay.
                const size_t place = 1 + random() % (there.size() - 2);
                const auto day = [&](size_t i) { return (1'735'000'000'000 + there[i].time) / (24 * hour); };
                if (day(place) != day(place - 1) && day(place) != day(place + 1)) break;
                clan->DeleteMessage(std::to_string(there[place].id));
                there.erase(there.begin() + place);
        }
        const auto fresh = std::make_shared<Messages>(BaseChannel::EnumTypeChannel::Clan);
        AddNewest(*fresh, there);
        // Compared after each step, so the number printed names the change that broke the list.
        ASSERT_EQ(Describe(*clan), Describe(*fresh)) << step;
        ASSERT_EQ(seen, clan->Data());
    }
}

TEST_F(MessagesTest, ShowHowFarTheyHaveCome) {
    // The first lastRead is 2^53 + 1, which a double can't hold, so it must not pass through one.
    // The opponent's values show that an id may come as text or as a number.
    const base::JsonDocument data(
        R"({"id":"p","t":1,"lastRead":9007199254740993,"opponent":{"id":"2","lastRead":"50","lastDelivered":60}})");
    const auto channel = std::make_shared<BaseChannel>(data.Root(), "2");
    EXPECT_EQ(channel->LastReadMe, 9007199254740993);
    AddNewest(channel->GetMessages(), {{49}, {50}, {55}, {60}, {61}});
    const auto marks = [&] {
        std::string text;
        for (const MessageRow& row : channel->GetMessages().Data())
            if (const auto* message = dynamic_cast<const UserMessageModel*>(row.get()))
                text += std::to_string(static_cast<int>(message->TypeDelivery));
        return text;
    };
    // Messages up to lastRead, 50, get 3, those up to lastDelivered, 60, get 2, and 61 gets 1.
    // Both limits are inclusive.
    EXPECT_EQ(marks(), "33221");
    const base::JsonDocument later(R"({"opponent":{"lastRead":"60","lastDelivered":"61"}})");
    // Rows that already exist have to follow the new limits: 55 and 60 rise to 3, and 61 rises to
    // 2.
    channel->Update(later.Root());
    EXPECT_EQ(marks(), "33332");
}

}  // namespace
}  // namespace net
