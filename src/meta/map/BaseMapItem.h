#pragma once

#include <glm/vec2.hpp>

#include "engine/core/Event.h"
#include "engine/graphics/Rect.h"
#include "engine/input/PointerHandlers.h"
#include "engine/tweens/Sequence.h"
#include "foundation/audio/UISoundPlayer.h"

namespace meta {

class MapExpander;

// The base of everything that can be tapped on the map. Dragging an item scrolls the map and cancels the tap.
class BaseMapItem : public engine::Component,
                    public engine::IPotentialDragHandler,
                    public engine::IPointerDownHandler,
                    public engine::IDragHandler,
                    public engine::IPointerUpHandler {
public:
    // Raised by a tap, before the item reacts. Has a single handler, the tutorial's: use Set(), not Add().
    engine::Event<> eventClick;

    void SetMap(MapExpander& value) { map = &value; }
    // In pixels: the bounds of the visible item, and the point for the tutorial's hand.
    engine::Rect ScreenRect() const;
    glm::vec2 VisualCenterScreenPoint() const;

    // Plays the item's effect after the time that the map needs to scroll to it.
    void ShowFX();

    void OnPotentialDrag(engine::PointerEvent& event) override { event.useDragThreshold = false; }
    void OnPointerDown(engine::PointerEvent& event) override;
    void OnDrag(engine::PointerEvent& event) override;
    void OnPointerUp(engine::PointerEvent& event) override;

    void OnDisabled() override { StopFX(); }
    void OnDestroyed() override { eventClick.Clear(); }

protected:
    virtual void OnPointerDownCancel() {}
    virtual void OnPointerUpSuccess() {}
    // Whether the pointer has moved too far for a tap.
    bool IsCancelledByDrag() const;
    void PlayClickSound() const;
    void StopFX();

    engine::Ref<MapExpander> map;
    engine::Ref<engine::Transform> visualCenterTransform;
    engine::Ref<foundation::UISoundPlayer> soundPlayer;
    engine::Ref<foundation::ClipPreset> clickClip;
    engine::Ref<engine::SceneObject> searchFX;
    bool isFocused = false;
    // Only one effect plays at a time.
    engine::Sequence fxSequence;

private:
    glm::vec2 deltaDrag{0};
    bool isStoppingMap = false;

    ENGINE_CLASS(BaseMapItem,
                 (engine::Component, engine::IPotentialDragHandler, engine::IPointerDownHandler,
                  engine::IDragHandler, engine::IPointerUpHandler),
                 (map, visualCenterTransform, soundPlayer, clickClip, searchFX))
};

}  // namespace meta
