#pragma once

#include <array>
#include <vector>

#include "engine/core/Ref.h"

namespace engine {

class RectTransform;
class SceneObject;

enum class CanvasStage { PreLayout, Layout, PostLayout, PreRender, LatePreRender };

// A component that computes something before the next picture, when it has asked for that.
class ICanvasElement {
public:
    virtual ~ICanvasElement() = default;
    virtual SceneObject& GetElementObject() const = 0;
    virtual void Rebuild(CanvasStage stage) = 0;
    virtual void LayoutComplete() {}
    virtual void GraphicUpdateComplete() {}

private:
    friend class CanvasUpdates;

    // Its part in a pass: in the next one, and in the one that runs.
    struct Turn {
        bool waits = false;
        bool runs = false;
    };
    std::array<Turn, 2> turns;
};

// What has to be computed before the next picture: first the layout, from the top of the tree down, then what
// is seen. An element that asks while its pass runs gets its turn in the next frame; a graphic that the
// layout changes is still seen right in this one.
class CanvasUpdates {
public:
    // Once, however often an element asks.
    void RegisterForLayout(ICanvasElement& element) { Register(Layouts, element); }
    void RegisterForGraphic(ICanvasElement& element) { Register(Graphics, element); }
    // Also ends the element's part in a pass that runs.
    void Unregister(ICanvasElement& element) { element.turns = {}; }
    // The layout from this rectangle down is made again.
    void RegisterRoot(RectTransform& root);

    // Brings all canvases up to date now; the engine does so in each frame. Does nothing inside itself.
    void Run();
    bool IsRebuildingLayout() const { return isRebuildingLayout; }

private:
    using Elements = std::vector<Ref<ICanvasElement>>;
    enum Pass { Layouts, Graphics };

    void Register(Pass pass, ICanvasElement& element);
    // Those that wait for the pass.
    Elements Begin(Pass pass);
    void RebuildRoots();

    std::vector<Ref<RectTransform>> roots;
    std::array<Elements, 2> waiting;
    bool isRebuildingLayout = false;
    bool isRunning = false;
};

}  // namespace engine
