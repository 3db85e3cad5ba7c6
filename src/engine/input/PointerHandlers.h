#pragma once

#include <string>

#include "engine/input/PointerEvent.h"

namespace engine {

// Components implement these interfaces to handle pointers. See EventSystem.h for which object is called.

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

// Called for a press that may become a drag.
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

// Only objects with this handler can be dragged.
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

// Called for the mouse wheel.
class IScrollHandler {
public:
    virtual ~IScrollHandler() = default;
    virtual void OnScroll(PointerEvent& event) = 0;
};

// Receives typed text while its object is selected. Only one object is selected at a time.
class ISelectionHandler {
public:
    virtual ~ISelectionHandler() = default;
    virtual void OnSelected() {}
    virtual void OnDeselected() {}
    // Called with whole characters, as the system's keyboard composes them.
    virtual void OnTextTyped(const std::string& /*utf8*/) {}
    // Called repeatedly while a key is held down. The numbers are those of WindowEvent::key; 13 is Enter.
    virtual void OnKeyTyped(int /*key*/) {}
};

}  // namespace engine
