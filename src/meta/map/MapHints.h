#pragma once

#include "widgets/hints/SimpleHint.h"

namespace meta {

// The bubble of a thing on the map: above it in the lower half of the screen, else below it.
struct MapHints {
    engine::Ref<engine::Transform> topHintAnchor, botHintAnchor;
    // Named by where their arrow is.
    engine::Ref<widgets::SimpleHint> topAnchorHintTemplate, botAnchorHintTemplate;

    // The camera is the map's.
    widgets::SimpleHint& Show(const std::string& term, const engine::Transform& item,
                              const engine::Camera& camera) const;
};
BOOST_DESCRIBE_STRUCT(MapHints, (),
                      (topHintAnchor, botHintAnchor, topAnchorHintTemplate, botAnchorHintTemplate))

}  // namespace meta
