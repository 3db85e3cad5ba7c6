#pragma once

#include "widgets/hints/SimpleHint.h"

namespace meta {

// The bubble of an item on the map. In the lower half of the screen it opens above the item, otherwise below.
struct MapHints {
    engine::Ref<engine::Transform> topHintAnchor, botHintAnchor;
    // Named after the side on which their arrow is.
    engine::Ref<widgets::SimpleHint> topAnchorHintTemplate, botAnchorHintTemplate;

    // Shows the hint at an item. "camera" is the one that draws the map.
    widgets::SimpleHint& Show(const std::string& term, const engine::Transform& item,
                              const engine::Camera& camera) const;
};
BOOST_DESCRIBE_STRUCT(MapHints, (),
                      (topHintAnchor, botHintAnchor, topAnchorHintTemplate, botAnchorHintTemplate))

}  // namespace meta
