/*
 * Puts an invisible, full-size button on a canvas of its own above the canvas that holds this
 * component. A tap on it runs Close(), while disabling the component just removes the blocker,
 * without raising onClosed or hiding the target.
 */
#include "ui/graphics/UIScreenBlocker.h"

#include "engine/canvas/Canvas.h"
#include "engine/input/Button.h"
#include "engine/input/Raycasters.h"
#include "engine/types/DefineType.h"
#include "ui/graphics/UIHitBox.h"

namespace ui {

ENGINE_TYPE(UIScreenBlocker);

void UIScreenBlocker::CreateBlocker() {
    const auto* canvas = GetSceneObject().FindComponentAbove<engine::Canvas>();
    if (!canvas) return;
    blocker = &engine::SceneObject::Create("Blocker", canvas);
    auto& layer = blocker->AddComponent<engine::Canvas>();
    layer.GetRect().SetPlace("fill");
    layer.overrideSorting = true;
    layer.sortingLayer = canvas->sortingLayer;
    // One above the surrounding canvas in the same layer, so the blocker gets the touches before
    // it.
    layer.sortingOrder = canvas->sortingOrder + 1;
    blocker->AddComponent<engine::CanvasRaycaster>();
    blocker->AddComponent<UIHitBox>();
    blocker->AddComponent<engine::Button>().click.Add<&UIScreenBlocker::Close>(this);
}

void UIScreenBlocker::DestroyBlocker() {
    engine::Destroy(blocker);
    blocker = nullptr;
}

void UIScreenBlocker::Close() {
    // The blocker is gone before the handlers run, so they can already enable something new.
    DestroyBlocker();
    onClosed();
    if (target) target->Hide();
}

}  // namespace ui
