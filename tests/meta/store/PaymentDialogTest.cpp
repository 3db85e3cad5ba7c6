/*
 * Follows a payment on the web from its dialog to the choice of a bank, and watches the state of
 * the pack being bought. The pack is Purchasing while the dialog is open and must become Available
 * again however the dialog ends. The choice of a bank is stored and decides the order of the list
 * next time.
 */
#include "meta/store/PaymentDialog.h"

#include "engine/storage/Preferences.h"
#include "foundation/formatting/Terms.h"
#include "meta/store/SBPDialog.h"
#include "meta/store/StoreFixture.h"
#include "net/store/StoreManager.h"

namespace meta {
namespace {

struct PaymentDialogTest : StoreFixture {
    // The payment starts here, so each test of this fixture begins with the dialog already
    // opening.
    PaymentDialogTest() { Find<Buying>().PayOnWeb(); }
    // The language is shared by the whole program, and the dialog's texts appear in Russian, so
    // English is set again.
    ~PaymentDialogTest() override { foundation::Terms::SetLanguage("en"); }

    static net::StoreItem& Pack() { return *net::Account::Instance->storeManager->GetGemsItems().front(); }
};

TEST_F(PaymentDialogTest, FreesThePackHoweverItCloses) {
    EXPECT_EQ(Pack().State, net::StoreItemState::Purchasing);
    Wait(1);
    EXPECT_EQ(See("Bank"), "В приложении банка\n");
    Do("touch PaymentDialog/Page/Sheet/Close");
    Wait(1);
    EXPECT_FALSE(ui::UIControlStack::GetActive()->HasControl<PaymentDialog>());
    EXPECT_EQ(Pack().State, net::StoreItemState::Available);
    // The dialog can be closed while it still slides in.
    Find<Buying>().PayOnWeb();
    // No wait comes before this, so the dialog is told to hide during its opening.
    Find<PaymentDialog>().OnClickHide(true);
    Wait(1);
    EXPECT_FALSE(ui::UIControlStack::GetActive()->HasControl<PaymentDialog>());
}

TEST_F(PaymentDialogTest, FollowsThePacksTitle) {
    Wait(1);
    // The item holds its product as const, so the cast lets the test change the title in place.
    // The dialog learns of it through the event on the next line.
    std::const_pointer_cast<net::Product>(Pack().Product)->localizedTitle = "A few gems";
    Pack().EventUpdated();
    EXPECT_EQ(See("Sheet/Title"), "A few gems\n");
}

TEST_F(PaymentDialogTest, OffersTheBanksThatAreThere) {
    Wait(1);
    Do("touch Fast");
    Wait(1);
    EXPECT_EQ(See("SBPDialog/Page/Sheet/List"), "Golden Oak\nRaven & Sons\n");
    // Picks the second bank, so that its move to the top of the list can be seen later.
    Find<SBPDialog>().GetSceneObject().FindComponentsBelow<SBPButtonBank>().at(1)->OnClick();
    Wait(1);
    EXPECT_TRUE(ui::UIControlStack::GetActive()->IsEmpty());
    EXPECT_EQ(Pack().State, net::StoreItemState::Available);
    // A new register is made for this question, so the count must come from storage.
    EXPECT_EQ(BanksUsageRegister().GetBankUsage("bank100000000902"), 1);
    // The bank that was used before is now the first in the list.
    Find<Buying>().PayOnWeb();
    Wait(1);
    Do("touch Fast");
    Wait(1);
    EXPECT_EQ(See("SBPDialog/Page/Sheet/List"), "Raven & Sons\nGolden Oak\n");
}

TEST_F(PaymentDialogTest, GivesUpWhereNoPageAnswers) {
    Wait(1);
    // Closes the dialog opened by the constructor, so that the next payment meets the error
    // prepared below.
    Do("touch PaymentDialog/Page/Sheet/Close");
    Wait(1);
    const base::JsonDocument replies(R"({"UMoneyInitPayment":{"error":{"code":3}}})");
    player->server->AddReplies(replies.Root());
    Find<Buying>().PayOnWeb();
    Wait(1);
    EXPECT_FALSE(ui::UIControlStack::GetActive()->HasControl<PaymentDialog>());
    EXPECT_EQ(Pack().State, net::StoreItemState::Available);
}

TEST(BanksUsageRegisterTest, KeepsItsOrder) {
    foundation::OpenPreferences(":memory:");
    engine::Preferences& stored = foundation::GetPreferences();
    stored.SetString("banks usage", R"({"banks usage":[{"id":"x","usageCount":5}]})");
    // Made after the text was stored, so it starts with x used 5 times. The unknown y is then
    // added behind it with a count of 1.
    BanksUsageRegister banks;
    banks.MarkBankUsed("y");
    EXPECT_EQ(stored.GetString("banks usage"),
              R"({"banks usage":[{"id":"x","usageCount":5},{"id":"y","usageCount":1}]})");
    // Unreadable text must count as no usage at all, without an exception.
    stored.SetString("banks usage", "no JSON");
    EXPECT_EQ(BanksUsageRegister().GetBankUsage("x"), 0);
}

}  // namespace
}  // namespace meta
