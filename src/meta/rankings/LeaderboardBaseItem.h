#pragma once

#include <vector>

#include "engine/canvas/Image.h"
#include "engine/scene/SceneObject.h"
#include "engine/text/Text.h"
#include "net/rankings/ContainerData.h"

namespace meta {

// A row of a ranking. Each kind of ranking fills a kind of its own.
class LeaderboardBaseItem : public engine::RectComponent {
public:
    virtual void UpdateData(const net::ModelItem& /*model*/) {}
    // Of its button.
    virtual void UIClick() {}
    // Before its height is taken.
    virtual void UpdateSize() {}

    // The player's own row hides its content while a copy of it is pinned to the edge.
    void SetVisible(bool isVisible) { node->SetActive(isVisible); }

protected:
    // The first three have medals in place of their numbers. From 0.
    void UpdatePlace(int32_t place);
    void UpdateBackground(bool isMine);

    engine::Ref<engine::Text> valueText;

private:
    engine::Ref<engine::SceneObject> node;
    engine::Ref<engine::Text> position;
    std::vector<engine::Ref<engine::SceneObject>> placeIcon;
    std::vector<engine::Ref<engine::SceneObject>> backgrounds;  // others', the own one

    ENGINE_CLASS(LeaderboardBaseItem, (engine::RectComponent),
                 (node, position, placeIcon, backgrounds, valueText, UIClick))
};

}  // namespace meta
