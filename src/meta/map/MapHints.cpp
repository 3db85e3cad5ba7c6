/*
 * Projects the item and then the matching anchor through one camera view, and instantiates a hint
 * there with the text of the term.
 */
#include "meta/map/MapHints.h"

#include "engine/scene/Camera.h"
#include "foundation/formatting/Terms.h"

namespace meta {

widgets::SimpleHint& MapHints::Show(const std::string& term, const engine::Transform& item,
                                    const engine::Camera& camera) const {
    const engine::CameraView view = camera.GetView();
    const auto find = [&](const engine::Transform& place) {
        return glm::vec2(view.WorldToScreen(place.GetPosition()));
    };
    // Screen y grows upwards: in a picture 1000 high, an item at 400 is low, while one at exactly
    // 500 is not.
    const bool isLow = find(item).y < view.pictureSize.y / 2;
    widgets::SimpleHint& hint = engine::Instantiate(isLow ? botAnchorHintTemplate : topAnchorHintTemplate);
    const glm::vec2 anchor = find(isLow ? *topHintAnchor : *botHintAnchor);
    hint.Initialize(foundation::Terms::Say(term), {anchor.x, anchor.y}, true);
    return hint;
}

}  // namespace meta
