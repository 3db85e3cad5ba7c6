#pragma once

#include <vector>

#include "engine/canvas/Image.h"
#include "engine/scene/SceneObject.h"
#include "engine/text/Text.h"
#include "net/rankings/ContainerData.h"

namespace meta {

// A row of a ranking. Each kind of ranking has a derived class.
class LeaderboardBaseItem : public engine::RectComponent {
public:
    virtual void UpdateData(const net::ModelItem& /*model*/) {}
    virtual void UIClick() {}
    // Called before the height of the row is measured.
    virtual void UpdateSize() {}

    // The player's own row hides its content while a copy of it is pinned to the edge.
    void SetVisible(bool isVisible) { node->SetActive(isVisible); }

protected:
    // Places count from 0. The first three have a medal instead of a number.
    void UpdatePlace(int32_t place);
    void UpdateBackground(bool isMine);

    engine::Ref<engine::Text> valueText;

private:
    engine::Ref<engine::SceneObject> node;
    engine::Ref<engine::Text> position;
    std::vector<engine::Ref<engine::SceneObject>> placeIcon;
    // The first background is for other players, the second for the player's own row.
    std::vector<engine::Ref<engine::SceneObject>> backgrounds;

    ENGINE_CLASS(LeaderboardBaseItem, (engine::RectComponent),
                 (node, position, placeIcon, backgrounds, valueText, UIClick))
};

}  // namespace meta
