#pragma once

#include "meta/daily/DailyGiftItem.h"
#include "widgets/BaseView.h"

namespace meta {

// The calendar of the gifts, one a day, as the server has filled it.
class DailyGiftController : public widgets::BaseView {
public:
    engine::Event<DailyGiftItem&> DailyGiftItemClickedEvent;

    // For testers.
    void UIPlus1Day();

protected:
    void OnUpdateData(bool animated) override;

private:
    std::vector<engine::Ref<DailyGiftItem>> simpleElements;  // one a day

    ENGINE_CLASS(DailyGiftController, (widgets::BaseView), (simpleElements, UIPlus1Day))
};

}  // namespace meta
