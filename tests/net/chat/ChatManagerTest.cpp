/*
 * Checks the player search used for invitations: the request it sends, the profiles passed to the
 * callback and the refusal of a second search while one is running. The names found are joined
 * into the trace.
 */
#include "net/chat/ChatManager.h"

#include "net/CommandFixture.h"
#include "net/account/Profile.h"

namespace net {
namespace {

using ChatManagerTest = CommandFixture;

TEST_F(ChatManagerTest, FindsPlayers) {
    ChatManager& chat = *Account::Instance->chatManager;
    const auto names = CallWith<const ChatManager::Profiles&>([](const ChatManager::Profiles& found) {
        std::string text;
        for (const auto& profile : found) text += profile->name + " ";
        return text;
    });
    Check({[&] {
               EXPECT_TRUE(chat.FindPlayersForInvite("ro", names));
               // The same search is still waiting for its reply, so this call returns false and
               // sends no second request.
               EXPECT_FALSE(chat.FindPlayersForInvite("ro", names));
           },
           R"({"cmd":"FindPlayer","search":"ro","invite":true,"minLevel":6})",
           R"({"profiles":[{"id":"1","name":"Rook"},{"id":"2","name":"Rowan"}]})", "CRook Rowan "});
    // A reply without profiles still runs the callback, with an empty list.
    Check({[&] { chat.FindPlayersForInvite("", names, true); },
           R"({"cmd":"FindPlayer","search":"","invite":true,"minLevel":6,"recommended":true})", "{}", "C"});
}

}  // namespace
}  // namespace net
