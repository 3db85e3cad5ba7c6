#pragma once

#include "meta/daily/DailyGiftController.h"

namespace meta {

// The calendar of daily gifts that opens after the log-in.
class DailyGiftDialog : public ui::UIControl {
public:
    void OnCreated() override;

private:
    void onDailyGiftItemClick(DailyGiftItem& item);

    engine::Ref<DailyGiftController> dailyGiftPanel;

    ENGINE_CLASS(DailyGiftDialog, (ui::UIControl), (dailyGiftPanel))
};

}  // namespace meta
