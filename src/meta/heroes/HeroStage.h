#pragma once

#include "engine/canvas/Canvas.h"
#include "engine/scene/Camera.h"
#include "meta/heroes/StoreSkinResourseHelper.h"

namespace meta {

// The part of the world in which a screen shows a hero, with cameras, platforms and flames.
class HeroStage : public engine::Component {
public:
    engine::Ref<engine::Transform> modelPointTransform;
    // modelCamera2 shows the old skin while a new one appears.
    engine::Ref<engine::Camera> modelCamera, modelCamera2;
    std::vector<engine::Ref<engine::SpriteRenderer>> platforms;
    std::vector<engine::Ref<engine::Transform>> flames;

    // Draws the hero over the window but below windows that open later, in the area of "place". The stage of
    // each window moves to a position of its own, far from what other cameras see.
    void LookFrom(const engine::Canvas& window, const engine::RectTransform& place);

private:
    ENGINE_CLASS(HeroStage, (engine::Component),
                 (modelPointTransform, modelCamera, modelCamera2, platforms, flames))
};

}  // namespace meta
