/*
 * Shows a boss by activating either the container for figures or the picture, and colors what is
 * shown. Populate decides between them, and ShowFigure puts a copy of the template into the
 * container.
 */
#include "ui/figures/BossThumbnail.h"

#include "engine/types/DefineType.h"
#include "foundation/SceneHelpers.h"
#include "ui/figures/Skeleton.h"
#include "ui/lists/TransformUtils.h"

namespace ui {

template <>
ENGINE_TYPE(ModeledObject<BossThumbnailModel>);
ENGINE_TYPE(BossThumbnail);

void BossThumbnail::Populate() {
    // Most bosses have only a picture.
    const bool isFigure = !model.forceStaticImage && skeletons && skeletons->Has(model.name);
    // A null template also leads to the picture.
    const engine::SceneObject* figure = isFigure ? skeletons->GetTemplate(model.name) : nullptr;
    staticImage->GetSceneObject().SetActive(!figure);
    skeletonContainer->SetActive(figure != nullptr);
    if (figure) {
        ShowFigure(*figure);
    } else {
        staticImage->SetSprite(sprites->GetSpriteOrDefault(model.name));
        staticImage->SetColor(model.color);
    }
    foundation::GetOrAddComponent<engine::CanvasGroup>(GetSceneObject()).SetAlpha(model.color.a);
}

void BossThumbnail::ShowFigure(const engine::SceneObject& figure) {
    // Populate may run again for another boss, so the former figure has to go first.
    TransformUtils::RemoveChildren(*skeletonContainer);
    const engine::SceneObject& shown = engine::Instantiate(&figure, skeletonContainer);
    shown.GetTransform().SetLocalScale(glm::vec3(1));
    shown.GetTransform().SetLocalPosition(glm::vec3(0));
    // A figure with a Skeleton is colored through that alone. Otherwise each graphic in it gets
    // the color, even an inactive one.
    if (auto* skeleton = shown.FindComponentBelow<Skeleton>(engine::Look::InactiveToo))
        return skeleton->SetColor(model.color);
    for (auto* graphic : shown.FindComponentsBelow<engine::Graphic>(engine::Look::InactiveToo))
        graphic->SetColor(model.color);
}

}  // namespace ui
