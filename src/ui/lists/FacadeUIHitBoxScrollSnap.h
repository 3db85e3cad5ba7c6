/*
 * Stands in front of a SimpleScrollSnap and hands it the begin, the moves and the end of a drag
 * unchanged, so the list itself decides which page the drag ends on. Presses and clicks take a
 * separate path, for which the pressed button and the state of the list are remembered between
 * events.
 */
#pragma once

#include "ui/controls/UIButton.h"
#include "ui/lists/SimpleScrollSnap.h"

namespace ui {

// Passes drags to the list of pages below it, and clicks to the buttons there unless the list is moving.
class FacadeUIHitBoxScrollSnap : public engine::RectComponent,
                                 public engine::IPointerClickHandler,
                                 public engine::IPointerUpHandler,
                                 public engine::IPointerDownHandler,
                                 public engine::IPotentialDragHandler,
                                 public engine::IBeginDragHandler,
                                 public engine::IDragHandler,
                                 public engine::IEndDragHandler {
public:
    // Has to happen before the first drag, because the drag handlers below use the list without
    // checking it.
    void Init(SimpleScrollSnap& list) { scroll = &list; }

    void OnPointerDown(engine::PointerEvent& event) override;
    void OnPointerUp(engine::PointerEvent& event) override;
    void OnPointerClick(engine::PointerEvent& event) override;
    void OnPotentialDrag(engine::PointerEvent& event) override;
    // The list notes its start position and finger here, and OnDrag() and OnEndDrag() build on
    // them, so all three must reach the same list.
    void OnBeginDrag(engine::PointerEvent& event) override { scroll->OnBeginDrag(event); }
    void OnDrag(engine::PointerEvent& event) override { scroll->OnDrag(event); }
    void OnEndDrag(engine::PointerEvent& event) override { scroll->OnEndDrag(event); }

private:
    UIButton* GetItem(const engine::PointerEvent& event) const;

    engine::Ref<SimpleScrollSnap> scroll;
    engine::Ref<UIButton> item;  // the pressed button
    bool isMoves = false;        // whether the list was moving when it was pressed

    ENGINE_CLASS(FacadeUIHitBoxScrollSnap,
                 (engine::RectComponent, engine::IPointerClickHandler, engine::IPointerUpHandler,
                  engine::IPointerDownHandler, engine::IPotentialDragHandler, engine::IBeginDragHandler,
                  engine::IDragHandler, engine::IEndDragHandler),
                 (scroll))
};

}  // namespace ui
