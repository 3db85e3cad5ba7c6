/*
 * Moves a stage to a place that depends on the depth of the window's camera, and fits both model
 * cameras to a rectangle of the screen.
 */
#include "meta/heroes/HeroStage.h"

#include "engine/types/DefineType.h"
#include "ui/controls/RectTransformExtension.h"

namespace meta {

ENGINE_TYPE(HeroStage);

void HeroStage::LookFrom(const engine::Canvas& window, const engine::RectTransform& place) {
    constexpr float step = 0.1f, smallStep = 0.01f;
    constexpr float away = 4000, apart = 100;
    const engine::Camera* const windowCamera = window.GetRootCanvas().GetWorldCamera();
    const float depth = windowCamera ? windowCamera->depth : 0;
    // A window camera of depth 2 puts its stage at 4000 + 100 * 2 = 4200, so windows of different
    // depths don't share a place.
    GetTransform().SetPosition({0, away + apart * depth, 0});
    const engine::Rect area = ui::RectTransformExtension::GetScreenRectWithPadding(place);
    const glm::vec2 screen = modelCamera->GetView().pictureSize;
    for (const auto& camera : {modelCamera, modelCamera2}) {
        camera->depth = depth + step;
        // The viewport is a fraction of the picture: 270 of 1080 pixels become 0.25.
        camera->viewport = {area.x / screen.x, area.y / screen.y, area.width / screen.x,
                            area.height / screen.y};
    }
    modelCamera2->depth -= smallStep;
}

}  // namespace meta
