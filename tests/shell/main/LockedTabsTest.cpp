/*
 * Checks which tabs of the main screen show a lock as the player's level rises.
 */
#include "net/account/Activities.h"
#include "net/account/Events.h"
#include "net/account/Profile.h"
#include "shell/GameFixture.h"

namespace shell {
namespace {

using LockedTabsTest = GameFixture;

TEST_F(LockedTabsTest, OpenWithThePlayersLevel) {
    const auto seeLocked = [this] {
        // The test writes the fields directly, so the tabs learn of the change only through this
        // event.
        net::Events::EventAccountUpdated();
        std::string seen;
        for (const auto& tab : Main().Canvas().Tabs().GetTabs())
            if (tab->GetSceneObject().FindChild("Lock")->IsActive()) seen += tab->GetSceneObject().name + ' ';
        return seen;
    };
    EXPECT_EQ(seeLocked(), "Store Talents Clan ");
    // One level short keeps the clan tab locked. Reaching exactly this value opens it.
    net::Activities::ClansLockValue = net::Account::Instance->profile->level + 1;
    EXPECT_EQ(seeLocked(), "Store Talents Clan ");
    net::Account::Instance->profile->level++;
    EXPECT_EQ(seeLocked(), "Store Talents ");
}

}  // namespace
}  // namespace shell
