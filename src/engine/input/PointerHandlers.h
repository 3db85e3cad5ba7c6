#pragma once

#include <string>

#include "engine/input/PointerEvent.h"

namespace engine {

// A component takes part in what pointers do by implementing some of
// these. Which object is meant, and when, stands in EventSystem.h.

class IPointerDownHandler {
public:
    virtual ~IPointerDownHandler() = default;
    virtual void OnPointerDown(PointerEvent& event) = 0;
};

class IPointerUpHandler {
public:
    virtual ~IPointerUpHandler() = default;
    virtual void OnPointerUp(PointerEvent& event) = 0;
};

class IPointerClickHandler {
public:
    virtual ~IPointerClickHandler() = default;
    virtual void OnPointerClick(PointerEvent& event) = 0;
};

class IPointerEnterHandler {
public:
    virtual ~IPointerEnterHandler() = default;
    virtual void OnPointerEnter(PointerEvent& event) = 0;
};

class IPointerExitHandler {
public:
    virtual ~IPointerExitHandler() = default;
    virtual void OnPointerExit(PointerEvent& event) = 0;
};

// Told at the press that a drag may follow.
class IPotentialDragHandler {
public:
    virtual ~IPotentialDragHandler() = default;
    virtual void OnPotentialDrag(PointerEvent& event) = 0;
};

class IBeginDragHandler {
public:
    virtual ~IBeginDragHandler() = default;
    virtual void OnBeginDrag(PointerEvent& event) = 0;
};

// Only an object with this one is ever dragged.
class IDragHandler {
public:
    virtual ~IDragHandler() = default;
    virtual void OnDrag(PointerEvent& event) = 0;
};

class IEndDragHandler {
public:
    virtual ~IEndDragHandler() = default;
    virtual void OnEndDrag(PointerEvent& event) = 0;
};

// The wheel.
class IScrollHandler {
public:
    virtual ~IScrollHandler() = default;
    virtual void OnScroll(PointerEvent& event) = 0;
};

// One object at a time is selected: what is typed goes to it.
class ISelectionHandler {
public:
    virtual ~ISelectionHandler() = default;
    virtual void OnSelected() {}
    virtual void OnDeselected() {}
    // Whole characters, as the system's keyboard makes them.
    virtual void OnTextTyped(const std::string& /*utf8*/) {}
    // Also while it is held down; the numbers are those of WindowEvent::key, 13 is enter.
    virtual void OnKeyTyped(int /*key*/) {}
};

}  // namespace engine
