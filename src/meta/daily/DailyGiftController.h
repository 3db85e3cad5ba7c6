#pragma once

#include "meta/daily/DailyGiftItem.h"
#include "widgets/BaseView.h"

namespace meta {

// The calendar of daily gifts, as sent by the server.
class DailyGiftController : public widgets::BaseView {
public:
    engine::Event<DailyGiftItem&> DailyGiftItemClickedEvent;

    // For testers: moves the time forward by a day.
    void UIPlus1Day();

protected:
    void OnUpdateData(bool animated) override;

private:
    std::vector<engine::Ref<DailyGiftItem>> simpleElements;  // one per day

    ENGINE_CLASS(DailyGiftController, (widgets::BaseView), (simpleElements, UIPlus1Day))
};

}  // namespace meta
