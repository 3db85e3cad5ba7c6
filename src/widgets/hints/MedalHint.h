#pragma once

#include "net/events/MedalReward.h"
#include "net/events/MedalType.h"
#include "widgets/hints/SimpleHint.h"

namespace widgets {

// A bubble that lists how many medals each place in a contest wins.
class MedalHint : public SimpleHint {
public:
    void Initialize(const std::vector<net::MedalReward>& rewards, const engine::Rect& anchor,
                    net::MedalType type, bool isAnyTouchSkipEnabled);

private:
    engine::Ref<engine::Text> headerText;

    ENGINE_CLASS(MedalHint, (SimpleHint), (headerText))
};

}  // namespace widgets
