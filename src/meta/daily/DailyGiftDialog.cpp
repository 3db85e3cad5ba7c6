#include "meta/daily/DailyGiftDialog.h"

#include "engine/types/DefineType.h"

namespace meta {

ENGINE_TYPE(DailyGiftDialog);

void DailyGiftDialog::OnCreated() {
    UIControl::OnCreated();
    dailyGiftPanel->DailyGiftItemClickedEvent.Add<&DailyGiftDialog::onDailyGiftItemClick>(this);
}

void DailyGiftDialog::onDailyGiftItemClick(DailyGiftItem& item) {
    // Chests are opened on a screen of their own, so the dialog closes immediately.
    const bool isChest = item.Info() && item.Info()->type == net::DailyRewardInfo::RewardType::CHEST;
    item.Claim(true, {this, [this] {
                          if (!IsHidden()) Hide();
                      }});
    if (isChest) Hide();
}

}  // namespace meta
