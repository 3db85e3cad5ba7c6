/*
 * Makes the server refuse a claim on several screens and checks that each screen is usable
 * afterwards. For each case the error reply is registered before the first tap, and the text seen
 * before it is the measure for both attempts.
 */
#include "shell/SceneFixture.h"

namespace meta {
namespace {

struct RefusedClaimsTest : SceneFixture {};

// After a refusal the texts are the same, no reward flies, and another tap repeats the request.
TEST_F(RefusedClaimsTest, LeaveAllAsItWas) {
    const struct {
        const char *scene, *seen, *button, *command;
    } cases[] = {{"event-winter", "Screen", "Item2/Buy", "BuyNYItem"},
                 {"event-survivors", "Screen", "Item1/Buy", "BuySVItem"},
                 {"tournament-won", "Screen", "Prize/Own/Claim", "StarsTournamentGetReward"},
                 {"chest-shop", "UIChestsControl", "Star/Buy", "OpenStarsChest"}};
    for (const auto& [scene, seen, button, command] : cases) {
        SCOPED_TRACE(scene);
        Open(scene);
        const base::JsonDocument refusal(std::string("{\"") + command + R"(":{"error":{"code":3}}})");
        player->server->AddReplies(refusal.Root());
        const std::string before = See(seen);
        // If the path found no text, the comparisons below would hold without proving anything.
        EXPECT_NE(before, "");
        for (int attempt = 0; attempt < 2; attempt++) {
            // Discards what was sent so far. Otherwise the second attempt could pass on the
            // request of the first.
            TakeSent();
            Do(std::string("touch ") + button);
            Wait(2);
            EXPECT_NE(TakeSent().find(command), std::string::npos);
            EXPECT_EQ(See(seen), before);
        }
        const net::Account& account = *net::Account::Instance;
        // Gold, gems or stars still held back for a flying reward would make the two amounts
        // differ.
        for (const auto* amount :
             {&account.goldController, &account.gemsController, &account.starsController})
            EXPECT_EQ(amount->Visual(), amount->Real());
    }
}

}  // namespace
}  // namespace meta
