#pragma once

#include <initializer_list>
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
};

// What has to be computed before the next picture: first the layout, from the top of the tree down, then what
// is seen. An element that asks while its pass runs gets its turn in the next frame; a graphic that the
// layout changes is still seen right in this one.
class CanvasUpdates {
public:
    // Once, however often an element asks.
    void RegisterForLayout(ICanvasElement& element) { Register(layout, element); }
    void RegisterForGraphic(ICanvasElement& element) { Register(graphics, element); }
    void Unregister(ICanvasElement& element);
    // The layout from this rectangle down is made again.
    void RegisterRoot(RectTransform& root);

    // Runs both passes now; the engine does so in each frame.
    void Run();
    bool IsRebuildingLayout() const { return isRebuildingLayout; }

private:
    using Elements = std::vector<Ref<ICanvasElement>>;

    static void Register(Elements& elements, ICanvasElement& element);
    static void RunStages(const Elements& elements, std::initializer_list<CanvasStage> stages);

    std::vector<Ref<RectTransform>> roots;
    Elements layout;
    Elements graphics;
    bool isRebuildingLayout = false;
    bool isRunning = false;
};

}  // namespace engine
