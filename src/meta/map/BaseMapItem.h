#pragma once

#include <glm/vec2.hpp>

#include "engine/core/Event.h"
#include "engine/graphics/Rect.h"
#include "engine/input/PointerHandlers.h"
#include "engine/tweens/Sequence.h"
#include "foundation/audio/UISoundPlayer.h"

namespace meta {

class MapExpander;

// What can be tapped on the map. A press that moves on is no tap any more; the map goes with it all the same.
class BaseMapItem : public engine::Component,
                    public engine::IPotentialDragHandler,
                    public engine::IPointerDownHandler,
                    public engine::IDragHandler,
                    public engine::IPointerUpHandler {
public:
    // The tutorial's, set whole: the item was tapped, and does now what it does.
    engine::Event<> eventClick;

    void SetMap(MapExpander& value) { map = &value; }
    // In pixels: around what is seen of it, and what a hand points at.
    engine::Rect ScreenRect() const;
    glm::vec2 VisualCenterScreenPoint() const;

    // It draws the eye once the map has come to it.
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
    // Has moved farther than a tap may.
    bool IsCancelledByDrag() const;
    void PlayClickSound() const;
    void StopFX();

    engine::Ref<MapExpander> map;
    engine::Ref<engine::Transform> visualCenterTransform;
    engine::Ref<foundation::UISoundPlayer> soundPlayer;
    engine::Ref<foundation::ClipPreset> clickClip;
    engine::Ref<engine::SceneObject> searchFX;
    bool isFocused = false;
    // One at a time.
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
