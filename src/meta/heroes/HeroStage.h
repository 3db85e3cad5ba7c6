#pragma once

#include "engine/canvas/Canvas.h"
#include "engine/scene/Camera.h"
#include "meta/heroes/StoreSkinResourseHelper.h"

namespace meta {

// What a screen has in the world to show a hero: where he stands, who looks at him, and what is around him.
class HeroStage : public engine::Component {
public:
    engine::Ref<engine::Transform> modelPointTransform;
    // The second one sees the look that is going while another one comes.
    engine::Ref<engine::Camera> modelCamera, modelCamera2;
    std::vector<engine::Ref<engine::SpriteRenderer>> platforms;
    std::vector<engine::Ref<engine::Transform>> flames;

    // The picture lies over the window, and below the next one, in the place of the rectangle. Each window's
    // stage has a place of its own in the world, far from what other cameras see.
    void LookFrom(const engine::Canvas& window, const engine::RectTransform& place);

private:
    ENGINE_CLASS(HeroStage, (engine::Component),
                 (modelPointTransform, modelCamera, modelCamera2, platforms, flames))
};

}  // namespace meta
