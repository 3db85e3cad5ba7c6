/*
 * Checks the dialogs that offer gems or gold when a price can't be paid. The caller passes a
 * callback, which hears true once the price is covered and false when the player closes the
 * dialog. The tests change the balance through account updates and read the answers collected in a
 * string.
 */
#include "meta/store/BuyDialogs.h"

#include "meta/store/StoreFixture.h"

namespace meta {
namespace {

using Currency = foundation::PriceInfo::CurrencyType;

struct BuyDialogsTest : StoreFixture {
    BaseBuyDialog::Callback Tell() {
        // The answers are added up, so a callback that comes twice or in the wrong order shows in
        // the text.
        return {nullptr, [this](bool canPay) { told += canPay ? "can pay; " : "gives up; "; }};
    }
    std::string told;
};

TEST_F(BuyDialogsTest, MakeWayOnceThePriceCanBePaid) {
    BuyGemsDialog::Show(Tell(), foundation::PriceInfo(Currency::Gems, 120));
    Wait(1);
    EXPECT_NE(See("BuyGemsDialog").find("0.99"), std::string::npos);
    // One gem short of the price of 120, so the dialog must stay silent.
    Update(R"({ "profile": { "gems": 119 } })");
    Wait(1);
    EXPECT_EQ(told, "");
    // Five gems aren't shown yet, because they are reserved for the celebration of a new level.
    net::Account::Instance->gemsController.Reserv(5);
    Update(R"({ "profile": { "gems": 145 } })");
    // The dialog goes as soon as 145 gems arrive, 140 of them shown. The caller is told by the end
    // of the wait.
    EXPECT_FALSE(ui::UIControlStack::GetActive()->HasControl<BuyGemsDialog>());
    Wait(2);
    EXPECT_EQ(told, "can pay; ");
}

TEST_F(BuyDialogsTest, TellWhoGivesUp) {
    BuyGoldDialog::Show(Tell(), foundation::PriceInfo(Currency::Gold, 5000));
    // Closing it from code counts as giving up, just like the tap on the close button below.
    ui::UIControlStack::GetActive()->GetLastItem()->Hide(true);
    Wait(1);
    EXPECT_EQ(told, "gives up; ");
    // If no price was passed, the dialog stays open however much gold arrives.
    BuyGoldDialog::Show(Tell(), {});
    Update(R"({ "profile": { "gold": 9000 } })");
    Wait(1);
    ASSERT_TRUE(ui::UIControlStack::GetActive()->HasControl<BuyGoldDialog>());
    Do("touch BuyGoldDialog/Page/Sheet/Close");
    Wait(1);
    EXPECT_EQ(told, "gives up; gives up; ");
}

TEST_F(BuyDialogsTest, ExchangeWhatTheServerAllows) {
    BuyGoldDialog::Show(Tell(), {});
    Wait(1);
    const auto exchange = [&] {
        Do("touch First/Two");
        Wait(1);
        Do("touch Ok");
        Wait(0.5f);
    };
    Update(R"({ "profile": { "gems": 60 } })");
    exchange();
    EXPECT_EQ(TakeSent(), R"({"cmd":"ExchangeCurrency","gold":1000})"
                          "\n");
    // Read after the command was sent, so a later rise in gold would mean that a refused exchange
    // was paid out.
    const int64_t gold = net::Account::Instance->goldController.Visual();
    Wait(2);
    EXPECT_EQ(net::Account::Instance->goldController.Visual(), gold) << "the purchase was refused";
}

}  // namespace
}  // namespace meta
