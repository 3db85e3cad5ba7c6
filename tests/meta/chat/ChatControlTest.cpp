/*
 * Drives the chat page as a player would, against a test server whose replies the tests queue
 * beforehand. OpenChat loads a scene and discards what it sent, then touches and keys act on the
 * page, and TakeSent and See give the requests and the visible texts to compare. Updates from the
 * server are fed in directly, often while a reply is still on its way, because many rules here
 * concern that order. Translations go to a local HTTP server, whose address is set through the
 * deployment and has to be reset at the end.
 */
#include "meta/chat/ChatControl.h"

#include <malloc.h>

#include <atomic>
#include <map>
#include <thread>

#include "HttpServer.h"
#include "meta/chat/ChatAdapter.h"
#include "meta/chat/rows/ItemMessageVHs.h"
#include "net/link/Deployment.h"
#include "shell/SceneFixture.h"
#include "ui/controls/FlowTooltip.h"

namespace meta {
namespace {

struct ChatControlTest : SceneFixture {
    // Waits for the last message, because emoji are loaded on another thread.
    void OpenChat(const std::string& name, const std::string& last) {
        Open(name);
        WaitUntil([&] { return See("Panel").find(last) != std::string::npos; });
        Wait(1);
        // Opening a page may send requests of its own. They are dropped, so that a later TakeSent
        // shows only what the test caused.
        TakeSent();
    }
    InputController& Bar() { return Find<InputController>(); }
};

TEST_F(ChatControlTest, SendsWhatIsWritten) {
    OpenChat("chat", "Who comes along");
    Do("touch Bar");
    Do("type Me");
    Wait(0.3f);
    Do("touch Send");
    EXPECT_EQ(TakeSent(), "{\"cmd\":\"Channel\",\"id\":\"m\",\"action\":\"Send\",\"message\":\"Me\"}\n");
    EXPECT_EQ(Bar().GetText(), "");
    // Text of nothing but white space isn't sent.
    Bar().SetInput(" \n ");
    Bar().OnSend();
    EXPECT_EQ(TakeSent(), "");
    Bar().SetInput("");
    // The input stays open, and a message that is refused returns to it.
    const base::JsonDocument refusal(R"({"Channel":{"error":{"code":3}}})");
    // The refusal is queued before the touch, because the reply is given as soon as the request
    // arrives.
    player->server->AddReplies(refusal.Root());
    Do("type Me, too");
    Wait(0.3f);
    Do("touch Send");
    Wait(0.1f);
    EXPECT_EQ(Bar().GetText(), "Me, too");
    // Text that wasn't sent stays in its channel.
    Do("touch Conversations");
    Wait(0.5f);
    Do("touch Everybody");
    Wait(0.5f);
    EXPECT_EQ(Bar().GetText(), "Me, too");
}

TEST_F(ChatControlTest, WritesDatesAnewAtMidnight) {
    OpenChat("chat", "Who comes along");
    EXPECT_NE(See("Panel").find("Today"), std::string::npos);
    constexpr int64_t aDay = 24 * 3600 * engine::ticksPerSecond;
    // The capture holds a copy of the old clock. Reading engine.time.utcClock inside the lambda
    // would call the new clock, and so itself, without end.
    engine.time.utcClock = [before = engine.time.utcClock] { return before() + aDay; };
    // No message arrives meanwhile, so the list has to notice the new day by itself.
    Wait(1.1f);
    EXPECT_EQ(See("Panel").find("Today"), std::string::npos);
}

TEST_F(ChatControlTest, LetsNobodyJoinHisOwnClan) {
    OpenChat("chat-private", "But a duel?");
    EXPECT_NE(See("ClanHeader").find("Join"), std::string::npos);
    // The player now belongs to the clan that the invitation is from. The row already on the
    // screen has to follow: its button stays in the scene but is switched off.
    Update(R"({"profile":{"clan":{"id":"8","name":"Wolves of the North"}}})");
    EXPECT_FALSE(Find<InviteClanMessageVH>().GetSceneObject().FindDeepChild("JoinButton")->IsActive());
}

TEST_F(ChatControlTest, DrawsALineAboveWhatIsUnread) {
    OpenChat("chat-clan", "I begin");
    std::string order;
    for (const auto& row : Find<ChatAdapter>().GetChannel()->GetMessages().Data())
        if (row->ID.starts_with("213") || row->ID.starts_with("214")) order += row->ID + " ";
    // The line is a row of its own in the channel's data. It takes the ID of the first unread
    // message with "_unread" added and stands right before it.
    EXPECT_EQ(order, "213 214_unread 214 ");
}

TEST_F(ChatControlTest, TakesTheLineAwayWithTheLastUnreadMessage) {
    OpenChat("chat-clan", "I begin");
    const auto takeBack = [this](const std::string& id) {
        const base::JsonDocument removed(R"({ "channel": "c_7", "id": ")" + id + R"(" })");
        net::Account::Instance->chatManager->HandleRemoveMessage(removed.Root());
        Wait(0.1f);
        return See("Panel").find("Unread messages") == std::string::npos;
    };
    // 214 and 215 are unread. The line stays while one of them is left, even though 214, the
    // message it was named after, is gone.
    EXPECT_FALSE(takeBack("214"));
    EXPECT_TRUE(takeBack("215"));
}

TEST_F(ChatControlTest, GoesBackStepByStep) {
    OpenChat("chat-private", "But a duel?");
    // This reference is used until after the chat is hidden, so hiding must not destroy the page.
    const auto& chat = Find<ChatControl>();
    using enum ChatControl::Type;
    Do("touch Bar");
    Do("key escape");
    EXPECT_EQ(net::Account::Instance->chatManager->currentScreen, UserChannel)
        << "the back key only ends the input";
    // Each press takes back one layer: first the input, then the conversation, then the whole
    // chat.
    Do("key escape");
    EXPECT_EQ(net::Account::Instance->chatManager->currentScreen, UsersList);
    EXPECT_FALSE(chat.IsHidden());
    Wait(0.5f);
    Do("key escape");
    EXPECT_TRUE(chat.IsHidden());
}

TEST_F(ChatControlTest, DeletesAllConversationsOfWhoIsSure) {
    // The message has a line break, which the list shows as a space, hence the "One line" that
    // OpenChat waits for.
    Update(R"({"profile":{"privateChannels":[{"id":"p_2_1002","t":1798075406571,"opponent":{"id":"2"},
        "messages":[{"id":"900","type":"Msg","profileId":"2","ct":1798075406571,"text":"One\nline"}]}]}})");
    OpenChat("chat-list", "One line");
    const base::JsonDocument replies(R"({"ChannelUnsubscribe":{}})");
    player->server->AddReplies(replies.Root());
    Do("touch DeleteAll");
    Wait(0.5f);
    // The first touch only asks for confirmation, and the request goes out with Ok.
    EXPECT_EQ(TakeSent(), "");
    Do("touch Frame/Ok");
    Wait(0.5f);
    EXPECT_TRUE(TakeSent().starts_with(R"({"cmd":"ChannelUnsubscribe")"));
    EXPECT_EQ(See("Users"), "You have no conversations yet\n");
    // Without conversations there is nothing to delete, so no confirmation is shown.
    Do("touch DeleteAll");
    Wait(0.5f);
    EXPECT_EQ(See("Frame"), "");
}

// The reply comes when the player has opened another page or is already typing.
TEST_F(ChatControlTest, LeavesWhatThePlayerDoesMeanwhile) {
    const base::JsonDocument replies(R"({"ChannelUnsubscribe":{},"ChannelClear":{},
        "ChannelOpen":{"channel":{"id":"p_2_1002","opponent":{"id":"2"}}}})");
    OpenChat("chat-private", "But a duel?");
    player->server->AddReplies(replies.Root());
    Do("touch Partner");
    Wait(0.5f);
    Do("touch Content/Clear");
    // The new text is set before the reply to Clear is handled. The reply has to empty the
    // conversation without touching the input.
    Bar().SetInput("Anew");
    Wait(0.5f);
    EXPECT_EQ(See("Private").find("But a duel?"), std::string::npos);
    EXPECT_EQ(Bar().GetText(), "Anew");

    Do("touch Partner");
    Wait(0.5f);
    Do("touch Content/Delete");
    const auto other = net::Account::Instance->sharedProfiles->GetProfileByID("4");
    // The page changes while the deletion is still unanswered. Its reply would normally lead back
    // to the list, but by then the player is in another conversation and stays there.
    Find<ChatControl>().OpenPrivateChat(other, false, true);
    Wait(0.5f);
    EXPECT_EQ(net::Account::Instance->chatManager->currentScreen, ChatControl::Type::UserChannel);
}

// A new message moves another conversation into the row whose menu is open.
TEST_F(ChatControlTest, AMenuIsAboutWhomItWasOpenedFor) {
    OpenChat("chat-list", "Спасибо");
    Do("touch More");
    Wait(0.5f);
    Update(R"({"profile":{"privateChannels":[{"id":"p_4_1002","t":1798076406571,"opponent":{"id":"4"}}]}})");
    Do("touch Content/Block");
    // The menu has to remember the profile it was opened with. If it asked its row only now, it
    // would block 4.
    EXPECT_EQ(TakeSent(), "{\"cmd\":\"BanlistAdd\",\"profile\":\"2\"}\n");
}

// The menu closes with the back key, which leaves the page open, and when a push message opens another page.
TEST_F(ChatControlTest, AMenuGoesWithItsPage) {
    OpenChat("chat-private", "But a duel?");
    using enum ChatControl::Type;
    // The order counts: the first round leaves the conversation open, so the second can open the
    // menu again, while the second ends on the list.
    for (const auto after : {UserChannel, UsersList}) {
        Do("touch Partner");
        Wait(0.5f);
        EXPECT_NE(See("Content/Clear"), "");
        after == UserChannel ? Do("key escape") : Find<ChatControl>().SwitchScreen(after);
        Wait(0.1f);
        EXPECT_EQ(See("Content/Clear"), "");
        EXPECT_EQ(net::Account::Instance->chatManager->currentScreen, after);
    }
}

// The player leaves the page before the server has created the conversation for the first message.
TEST_F(ChatControlTest, SendsTheFirstWordsOfWhoGoesOn) {
    OpenChat("chat-list", "Спасибо");
    const base::JsonDocument replies(
        R"({"ChannelOpen":{"channel":{"id":"p_120_1002","opponent":{"id":"120"}}}})");
    player->server->AddReplies(replies.Root());
    auto& chat = Find<ChatControl>();
    // There is no conversation with this profile yet, so the message has to wait for the reply to
    // ChannelOpen.
    chat.OpenPrivateChat(net::Account::Instance->sharedProfiles->GetProfileByID("120"), false, false);
    Wait(0.1f);
    Bar().SetInput("Hello");
    // Drops what opening the page has sent, so that only the message and its preparation remain.
    TakeSent();
    Bar().OnSend();
    // Going back follows the sending without any wait, so the reply finds the page closed. The
    // text must still be sent, and the reply must not reopen the conversation.
    chat.OnBackButton();
    Wait(0.5f);
    EXPECT_NE(TakeSent().find(R"("action":"Send","message":"Hello")"), std::string::npos);
    EXPECT_EQ(net::Account::Instance->chatManager->currentScreen, ChatControl::Type::UsersList);
}

// The server refuses to load older messages, because the other player's account was deleted.
TEST_F(ChatControlTest, AsksOnceForWhatIsRefused) {
    Update(
        R"({"profile":{"privateChannels":[{"id":"p_2_1002","t":1798075406571,"hasMore":true,"opponent":{"id":"2"},
        "messages":[{"id":"900","type":"Msg","profileId":"2","ct":1798075406571,"text":"Hello"}]}]}})");
    OpenChat("chat-list", "Hello");
    Find<ChatControl>().OpenPrivateChat(net::Account::Instance->sharedProfiles->GetProfileByID("2"), false,
                                        true);
    // This is long enough for a second request, if the page asked again after the refusal.
    Wait(2);
    const std::string asked = TakeSent();
    EXPECT_NE(asked.find("LoadMore"), std::string::npos);
    // The first and the last occurrence are the same, so there was exactly one request.
    EXPECT_EQ(asked.find("LoadMore"), asked.rfind("LoadMore"));
    // A tooltip says that the conversation can't be cleared.
    Do("touch Partner");
    Wait(0.5f);
    Do("touch Content/Clear");
    Wait(0.1f);
    // Find throws when there is no such component, so this asks whether the tooltip exists.
    EXPECT_NO_THROW(Find<ui::FlowTooltip>());
}

TEST_F(ChatControlTest, ListsNothingThatWasTakenBack) {
    OpenChat("chat-list", "Спасибо");
    const base::JsonDocument removed(R"({ "channel": "p_4_1002", "id": "290" })");
    net::Account::Instance->chatManager->HandleRemoveMessage(removed.Root());
    // The update brings an empty list of messages for the conversation. The text taken back must
    // not return from what was known before.
    Update(
        R"({"profile":{"privateChannels":[{"id":"p_4_1002","t":1798059146571,"opponent":{"id":"4"},"messages":[]}]}})");
    EXPECT_EQ(See("Users").find("Спасибо"), std::string::npos);
}

TEST_F(ChatControlTest, LeavesRoomForTheTime) {
    OpenChat("chat", "Who comes along");
    auto& text = *Find<UserMessageVH>().GetSceneObject().FindComponentBelow<MessageContentTextUser>();
    text.SetText("One line", 0);
    constexpr float wide = 2000, time = 100, between = 5, below = 40;
    // The arguments are the greatest width, the width of the time and whether the message has a
    // button. With a time of 0 this is the size of the text alone.
    const glm::vec2 alone = text.CalculatePreffered(wide, 0, false);
    EXPECT_EQ(text.CalculatePreffered(wide, time, false), alone + glm::vec2(time + between, 0));
    // The time goes below the text if it doesn't fit beside it, or if the message has a button. "spare" is
    // the room that the minimum height of a message leaves around a single line.
    constexpr float spare = 10;
    // The time needs 5 units more than this for the gap, so it just fails to fit and moves below.
    const float narrow = alone.x + time;
    EXPECT_EQ(text.CalculatePreffered(narrow, time, false).x, narrow);
    EXPECT_NEAR(text.CalculatePreffered(narrow, time, false).y, alone.y + below, spare);
    EXPECT_EQ(text.CalculatePreffered(wide, time, true).x, text.CalculatePreffered(wide, 0, true).x);
    EXPECT_NEAR(text.CalculatePreffered(wide, time, true).y, alone.y + below, spare);
    // The last line is shorter than the widest, so the time finds room beside it and adds no
    // height, even with a button.
    text.SetText("One line\nand a short one, then a\nlong one", 0);
    EXPECT_EQ(text.CalculatePreffered(wide, time, true).y, text.CalculatePreffered(wide, 0, true).y);
    // A lone emoji has the time below it although there is plenty of width.
    text.SetText("😀", 1);
    EXPECT_EQ(text.CalculatePreffered(wide, time, false).y,
              text.CalculatePreffered(wide, 0, false).y + below);
}

// Rows are updated while the server's data is read, where an exception would end the connection.
TEST_F(ChatControlTest, ABrokenRowIsOnlyLogged) {
    OpenChat("chat", "Who comes along");
    const engine::SceneObject& row = Find<UserMessageVH>().GetSceneObject();
    // Takes away a part that the row refers to, so that the next update of this row fails.
    engine::DestroyNow(&row.FindComponentBelow<MessageTimeAndNotifilcation>()->GetSceneObject());
    EXPECT_NO_THROW(Find<ChatAdapter>().GetChannel()->UpdateView());
    EXPECT_NE(complaints.find("ChatAdapter: A Ref to a MessageTimeAndNotifilcation is null"),
              std::string::npos);
    complaints.clear();
}

TEST_F(ChatControlTest, HasTwoLinesTranslatedAtOnce) {
    std::map<std::string, int> asked;  // written by the server's thread, and read after the last request
    std::atomic<int32_t> most = 0;
    const HttpServer server(0, [&](const HttpServer::Request& request) {
        // Delays the first reply, so that the second request arrives before it even on a busy machine.
        const auto delay = std::chrono::milliseconds(asked.empty() ? 1000 : 50);
        // Keeps the highest number of requests that were open at once.
        most = std::max<int32_t>(most, request.open);
        asked[request.fields.at("list")]++;
        return HttpServer::Reply{.body = "Translated", .delay = delay};
    });
    OpenChat("chat", "Who comes along");
    net::ReadDeployment(R"({"translatorAddress":")" + server.GetAddress() + "\"}");
    auto& list = Find<ChatAdapter>();
    std::vector<std::shared_ptr<net::UserMessageModel>> messages;
    for (const auto& row : list.GetChannel()->GetMessages().Data())
        if (const auto message = std::dynamic_pointer_cast<net::UserMessageModel>(row))
            if (!message->IsMy && message->IsMaybeTranslated()) messages.push_back(message);
    // With two messages or fewer, a missing limit would go unnoticed.
    ASSERT_GT(messages.size(), 3U);
    // The second turn asks for the same messages while the first is still running, which must not
    // cause further requests.
    for (int turn = 0; turn < 2; turn++)
        for (const auto& message : messages) list.Translate(message, false);
    WaitUntil([&] {
        return std::ranges::all_of(messages, [](const auto& message) { return message->IsTranslated(); });
    });
    // Two is both reached and never passed: the lines are neither translated one by one nor all
    // together.
    EXPECT_EQ(most, 2);
    for (const auto& [text, times] : asked) EXPECT_EQ(times, 1) << text;
    net::ReadDeployment("{}");
}

TEST_F(ChatControlTest, OffersATranslationAgainThatFailed) {
    std::atomic<bool> isSeen = false;  // the translator replies with an error once this is true
    // The reply is held back until the waiting sign has been checked, so the test doesn't depend
    // on timing. isSeen must become true once a request is made, or this handler would never end.
    const HttpServer server(0, [&](const HttpServer::Request&) {
        while (!isSeen) std::this_thread::sleep_for(std::chrono::milliseconds(1));
        return HttpServer::Reply{"", 500};
    });
    OpenChat("chat", "Who comes along");
    net::ReadDeployment(R"({"translatorAddress":")" + server.GetAddress() + "\"}");
    auto& list = Find<ChatAdapter>();
    const auto& rows = list.GetChannel()->GetMessages().Data();
    const auto row = std::ranges::find(rows, "111", &net::BaseChatMessageModel::ID);
    ASSERT_NE(row, rows.end());
    const std::string text = See("111");
    // The button is looked up anew each time, because reopening the chat replaces the rows.
    const auto button = [this] {
        return Find<ChatAdapter>().GetSceneObject().FindDeepChild("111")->FindDeepChild("TranslateButton");
    };
    const auto isBusy = [&] { return button()->FindDeepChild("Busy")->IsActive(); };
    list.Translate(std::static_pointer_cast<net::UserMessageModel>(*row), false);
    EXPECT_TRUE(isBusy());
    Update("{}");
    EXPECT_TRUE(isBusy()) << "an account update doesn't hide the waiting sign";
    OpenChat("chat", "Who comes along");
    EXPECT_TRUE(isBusy()) << "the reopened chat shows the waiting sign again";
    isSeen = true;
    WaitUntil([&] { return !isBusy(); });
    // After the error the button is offered again and the message reads as before.
    EXPECT_TRUE(button()->IsActive());
    EXPECT_EQ(See("111"), text);
    net::ReadDeployment("{}");
}

// The connection is lost at many different moments while messages, emoji and translations are loading.
TEST_F(ChatControlTest, LeavesNothingBehindWhenTheLinkIsLost) {
#ifdef __SANITIZE_ADDRESS__
    constexpr int times = 10;
#else
    constexpr int times = 100;
#endif
    const HttpServer server(0, [](const HttpServer::Request&) {
        return HttpServer::Reply{.body = "Translated 😀", .delay = std::chrono::milliseconds(5)};
    });
    net::ReadDeployment(R"({"translatorAddress":")" + server.GetAddress() + "\"}");
    // Weak pointers let the test watch the objects without keeping them alive itself.
    std::vector<std::weak_ptr<net::ChatManager>> chats;
    std::vector<std::weak_ptr<net::BaseChannel>> channels;
    const auto countKept = [](const auto& all) {
        return std::ranges::count_if(all, [](const auto& one) { return !one.expired(); });
    };
    size_t memory = 0;
    for (int i = 0; i < times; i++) {
        Open(i % 2 == 0 ? "chat" : "chat-clan");
        auto& list = Find<ChatAdapter>();
        for (const auto& row : list.GetChannel()->GetMessages().Data())
            if (const auto message = std::dynamic_pointer_cast<net::UserMessageModel>(row))
                list.Translate(message, false);
        list.GetChannel()->Loading({});
        chats.push_back(net::Account::Instance->chatManager);
        channels.push_back(list.GetChannel());
        // The wait runs through seven lengths from 0 to 0.12 seconds. Since the scenes alternate
        // and 7 is odd, a long run meets both scenes with each length.
        Wait(0.02f * static_cast<float>(i % 7));
        // The old player has to be gone before the new one is made. A plain assignment would
        // create the new one first, and both would exist for a moment.
        player.reset();
        player = std::make_unique<Player>();
        // Memory is measured only halfway, after what is allocated once has been allocated. The
        // second half may then add 2000 bytes a round, 100000 for 50 rounds.
        if (i == times / 2) memory = mallinfo2().uordblks;
    }
    // Callbacks that are still running may hold a chat or channel a little longer, so the test
    // waits for the last one and doesn't check at once.
    WaitUntil([&] { return countKept(chats) + countKept(channels) == 0; });
    // The bytes that the test itself keeps each time. A page of messages that isn't freed would take more.
    constexpr size_t noted = 2000;
    // Requests that still run take memory, too.
    WaitUntil([&] { return mallinfo2().uordblks < memory + noted * times / 2; });
    net::ReadDeployment("{}");
}

}  // namespace
}  // namespace meta
