/*
 * Tells taps from drags on a map item while passing each press, drag and release on to the map. A
 * press sets the focus, a long drag takes it away, and a release that still has it ends in
 * OnPointerUpSuccess or OnPointerDownCancel. ShowFX and StopFX handle the delayed effect
 * separately.
 */
#include "meta/map/BaseMapItem.h"

#include <glm/geometric.hpp>

#include "engine/input/ScreenPoints.h"
#include "engine/tweens/Shortcuts.h"
#include "engine/types/DefineType.h"
#include "meta/map/MapExpander.h"
#include "ui/figures/ModelFitting.h"

namespace meta {

ENGINE_TYPE(BaseMapItem);

namespace {

// In units of a canvas that fills the screen.
constexpr float tapDistance = 40;

}  // namespace

engine::Rect BaseMapItem::ScreenRect() const {
    // Inactive children are searched too, so a hidden model still gives its bounds. The item must
    // have a ModelBounds below it.
    const auto* const bounds =
        GetSceneObject().FindComponentBelow<ui::ModelBounds>(engine::Look::InactiveToo);
    const ui::ModelBounds::Box box = bounds->GetBounds();
    const engine::CameraView view = map->GetCamera().GetView();
    const auto toScreen = [&](const glm::vec2& corner) {
        return glm::vec2(view.WorldToScreen(GetTransform().GetPosition() + glm::vec3(corner, 0)));
    };
    const glm::vec2 low = toScreen(box.center - box.size / 2.0f),
                    high = toScreen(box.center + box.size / 2.0f);
    return {low.x, low.y, high.x - low.x, high.y - low.y};
}

glm::vec2 BaseMapItem::VisualCenterScreenPoint() const {
    return map->GetCamera().GetView().WorldToScreen(visualCenterTransform->ToWorld({0, 0, -0.1f}));
}

void BaseMapItem::ShowFX() {
    // A call during the wait is ignored, so it doesn't start the delay again.
    if (fxSequence.IsActive()) return;
    if (searchFX) searchFX->SetActive(false);
    fxSequence = engine::MakeSequence();
    fxSequence.AppendInterval(map->GetGotoTime()).AppendCallback(this, [this] {
        if (searchFX) searchFX->SetActive(true);
    });
}

void BaseMapItem::OnPointerDown(engine::PointerEvent& event) {
    // Read before the map gets the press, as handling the press may change its motion.
    isStoppingMap = map->IsFlung();
    map->OnPointerDown(event);
    isFocused = true;
    deltaDrag = {};
}

void BaseMapItem::OnDrag(engine::PointerEvent& event) {
    map->OnDrag(event);
    if (!isFocused) return;
    // Adds up movement with its direction, not the length of the path: 30 units right and 30 back
    // give 0, which is still a tap.
    deltaDrag += event.delta;
    if (!IsCancelledByDrag()) return;
    isFocused = false;
    OnPointerDownCancel();
}

void BaseMapItem::OnPointerUp(engine::PointerEvent& event) {
    map->OnPointerUp(event);
    // Without focus the release does nothing, so a tap cancelled by dragging isn't cancelled
    // twice. A press that caught the moving map ends as a cancel, too.
    if (std::exchange(isFocused, false)) isStoppingMap ? OnPointerDownCancel() : OnPointerUpSuccess();
}

void BaseMapItem::StopFX() {
    // Drops a callback that is still waiting, so a disabled item doesn't turn its effect on later.
    fxSequence.Kill();
    fxSequence = {};
}

bool BaseMapItem::IsCancelledByDrag() const {
    // The limit is scaled to pixels: at 2 pixels per unit, a tap may move up to 80 pixels.
    return glm::length(deltaDrag) > tapDistance * engine::GetPixelsPerUnit();
}

void BaseMapItem::PlayClickSound() const {
    if (soundPlayer && clickClip) soundPlayer->Play(clickClip.Get());
}

}  // namespace meta
