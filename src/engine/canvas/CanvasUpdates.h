#pragma once

#include <array>
#include <vector>

#include "engine/core/Ref.h"

namespace engine {

class RectTransform;
class SceneObject;

enum class CanvasStage { PreLayout, Layout, PostLayout, PreRender, LatePreRender };

// A component that is updated before the next frame is drawn, if it has registered for that.
class ICanvasElement {
public:
    virtual ~ICanvasElement() = default;
    virtual SceneObject& GetElementObject() const = 0;
    virtual void Rebuild(CanvasStage stage) = 0;
    virtual void LayoutComplete() {}
    virtual void GraphicUpdateComplete() {}

private:
    friend class CanvasUpdates;

    // Whether the element waits for the next run of a pass, and whether it takes part in the current one.
    struct Turn {
        bool waits = false;
        bool runs = false;
    };
    std::array<Turn, 2> turns;
};

// Runs the updates that are due before a frame is drawn: first the layout, from the top of the tree down,
// then the graphics, including those that the layout has just changed. An element that registers during its
// own pass waits for the next frame.
class CanvasUpdates {
public:
    // These two request a single update of an element, however often they are called.
    void RegisterForLayout(ICanvasElement& element) { Register(Layouts, element); }
    void RegisterForGraphic(ICanvasElement& element) { Register(Graphics, element); }
    // Removes the element, also from a pass that is running.
    void Unregister(ICanvasElement& element) { element.turns = {}; }
    // Queues the layout of a rectangle and of everything below it.
    void RegisterRoot(RectTransform& root);

    // Updates all canvases now; the engine calls this in each frame. A nested call does nothing.
    void Run();
    bool IsRebuildingLayout() const { return isRebuildingLayout; }

private:
    using Elements = std::vector<Ref<ICanvasElement>>;
    enum Pass { Layouts, Graphics };

    void Register(Pass pass, ICanvasElement& element);
    // Returns the elements that wait for a pass, and clears its queue.
    Elements Begin(Pass pass);
    void RebuildRoots();

    std::vector<Ref<RectTransform>> roots;
    std::array<Elements, 2> waiting;
    bool isRebuildingLayout = false;
    bool isRunning = false;
};

}  // namespace engine
