/*
 * Describes a boss to show and the thumbnail that shows it, which takes pictures and figures from
 * two tables and has an object for each kind, only one of them active at a time.
 */
#pragma once

#include <string>

#include "engine/canvas/CanvasGroup.h"
#include "engine/canvas/Image.h"
#include "foundation/tables/NamedTables.h"
#include "ui/lists/ModeledObject.h"

namespace ui {

struct BossThumbnailModel {
    std::string name;
    // Its alpha also becomes the opacity of the whole thumbnail.
    engine::Color color = engine::white;
    bool forceStaticImage = false;
};

// A boss, as a moving figure or, if there is none, as a picture.
class BossThumbnail : public ModeledObject<BossThumbnailModel> {
public:
    using ModeledObject::Populate;

protected:
    void Populate() override;

private:
    void ShowFigure(const engine::SceneObject& figure);

    engine::Ref<foundation::NamedSprites> sprites;
    // May be null. Each boss is then shown as a picture.
    engine::Ref<foundation::NamedTemplates> skeletons;
    engine::Ref<engine::Image> staticImage;
    engine::Ref<engine::SceneObject> skeletonContainer;

    ENGINE_CLASS(BossThumbnail, (ModeledObject<BossThumbnailModel>),
                 (sprites, skeletons, staticImage, skeletonContainer))
};

}  // namespace ui
