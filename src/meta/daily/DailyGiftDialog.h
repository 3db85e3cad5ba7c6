#pragma once

#include "meta/daily/DailyGiftController.h"

namespace meta {

// The day's gift, right after the log-in.
class DailyGiftDialog : public ui::UIControl {
public:
    void OnCreated() override;

private:
    void onDailyGiftItemClick(DailyGiftItem& item);

    engine::Ref<DailyGiftController> dailyGiftPanel;

    ENGINE_CLASS(DailyGiftDialog, (ui::UIControl), (dailyGiftPanel))
};

}  // namespace meta
