/*
 * Swaps a part of the interface for a texture rendered from it. OnEnabled creates an invisible
 * image beside the part and starts a routine that calls RenderTarget. That creates the texture,
 * lets Capture move the part briefly to a separate canvas in front of a camera, then hides the
 * part and shows the image in its place. OnDisabled undoes this, even if the picture hasn't been
 * taken yet.
 */
#include "ui/figures/CanvasToTexture.h"

#include <algorithm>
#include <cmath>

#include "engine/Engine.h"
#include "engine/resources/Resources.h"
#include "engine/routines/Routines.h"
#include "engine/types/DefineType.h"
#include "ui/controls/RectTransformExtension.h"

namespace ui {

ENGINE_TYPE(CanvasToTexture);

namespace {

// The position and size of a rectangle in its parent.
struct Placement {
    explicit Placement(const engine::RectTransform& rect)
        : anchorMin(rect.GetAnchorMin()),
          anchorMax(rect.GetAnchorMax()),
          pivot(rect.GetPivot()),
          sizeDelta(rect.GetSizeDelta()),
          position(rect.GetAnchoredPosition()),
          scale(rect.GetLocalScale()) {}

    void Apply(engine::RectTransform& rect) const {
        rect.SetPivot(pivot);
        rect.SetAnchorMin(anchorMin);
        rect.SetAnchorMax(anchorMax);
        rect.SetSizeDelta(sizeDelta);
        rect.SetAnchoredPosition(position);
        rect.SetLocalScale(scale);
    }

    glm::vec2 anchorMin, anchorMax, pivot, sizeDelta, position;
    glm::vec3 scale;
};

}  // namespace

void CanvasToTexture::OnEnabled() {
    auto& holder = engine::SceneObject::Create(GetSceneObject().name + "Raw",
                                               mainTransform->GetSceneObject().GetParent());
    rawImage = &holder.AddComponent<engine::RawImage>();
    rawImage->takesHits = false;
    rawImage->SetAlpha(0);
    engine::StartRoutine(*this, [this]() -> engine::Routine {
        co_await engine::NextFrame();
        RenderTarget();
    });
}

void CanvasToTexture::RenderTarget() {
    const auto* camera = RectTransformExtension::FindCamera(mainTransform->GetSceneObject());
    const engine::Rect seen = RectTransformExtension::GetScreenRect(*mainTransform, camera);
    const int width = static_cast<int>(std::nearbyint(seen.width)),
              height = static_cast<int>(std::nearbyint(seen.height));
    // An empty rectangle can't be rendered. The image then stays invisible and the part itself
    // stays visible.
    if (width <= 0 || height <= 0) return;
    texture = std::make_unique<engine::RenderTexture>(width, height);

    auto& rig =
        engine::Instantiate(engine::Engine::Get().resources.Load<engine::SceneObject>("CanvasToTexture"));
    Capture(*rig.FindComponentBelow<engine::Canvas>(engine::Look::InactiveToo),
            *rig.FindComponentBelow<engine::Camera>(engine::Look::InactiveToo));
    // Capture has moved the part back by now. Otherwise it would be destroyed together with the
    // rig.
    engine::DestroyNow(&rig);

    // The part must be rendered before it is hidden, or the picture would be empty. The image is a
    // sibling of the part, not below it, so it isn't affected.
    SetAlpha(0);
    Placement(*mainTransform).Apply(rawImage->GetRect());
    rawImage->GetSceneObject().SetSiblingIndex(mainTransform->GetSceneObject().GetSiblingIndex() + 1);
    rawImage->SetTexture(texture.get());
    rawImage->SetAlpha(1);
}

void CanvasToTexture::Capture(engine::Canvas& stage, engine::Camera& camera) {
    engine::SceneObject& object = mainTransform->GetSceneObject();
    // The placement, parent, index and size must be read before the part moves to the stage,
    // because the steps below overwrite them.
    const Placement placement(*mainTransform);
    const engine::Ref<engine::SceneObject> parent = object.GetParent();
    const size_t place = object.GetSiblingIndex();
    const glm::vec2 size = mainTransform->GetSize();

    object.SetParent(&stage, false);
    mainTransform->SetPivot(glm::vec2(0.5f));
    mainTransform->SetAnchorMin(glm::vec2(0.5f));
    mainTransform->SetAnchorMax(glm::vec2(0.5f));
    mainTransform->SetSizeDelta(size);
    mainTransform->SetAnchoredPosition(glm::vec2(0));
    mainTransform->SetLocalScale(glm::vec3(1));
    camera.targetTexture = texture.get();
    // The camera sees exactly the part. For a size of 300 by 200, half the height is 100 and the
    // aspect is 1.5, so the view is 300 wide.
    camera.orthographicSize = size.y / 2;
    camera.aspect = size.x / size.y;
    camera.Render();

    object.SetParent(parent, false);
    // Anchors refer to the parent, so the placement is restored only after the part is back under
    // its own.
    placement.Apply(*mainTransform);
    object.SetSiblingIndex(place);
}

void CanvasToTexture::SetAlpha(float alpha) const {
    if (!mainTransform) return;
    for (auto* graphic :
         mainTransform->GetSceneObject().FindComponentsBelow<engine::Graphic>(engine::Look::InactiveToo))
        graphic->GetRenderer().alpha = alpha;
}

void CanvasToTexture::OnDisabled() {
    // The routine may still be waiting to take the picture.
    engine::Routines::Get().StopAll(*this);
    // The image has to go before the texture that it shows.
    if (rawImage) engine::DestroyNow(&rawImage->GetSceneObject());
    SetAlpha(1);
    texture.reset();
}

}  // namespace ui
