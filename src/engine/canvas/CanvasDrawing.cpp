/*
 * Finds the canvases to draw for a camera or the overlay, sorts them back to front, and turns each
 * one's object tree into entries of a draw list. The walk goes from parent to child and hands down
 * opacity, a clip rectangle and a mask depth. A nested canvas that overrides sorting is left out
 * of its parent's walk and gets its own, so what it inherits is gathered from the objects above it
 * first.
 */
#include "engine/canvas/CanvasDrawing.h"

#include <algorithm>
#include <cmath>

#include "engine/Engine.h"
#include "engine/canvas/CanvasGroup.h"
#include "engine/canvas/Graphic.h"
#include "engine/canvas/Masks.h"
#include "engine/scene/Camera.h"
#include "engine/scene/ComponentLists.h"
#include "engine/scene/WorldRenderer.h"

namespace engine {

namespace {

// The opacity and the masks that an object inherits from its parents.
struct Surroundings {
    float alpha = 1;
    // No value means that nothing is clipped, while a rectangle of size 0 hides whatever is
    // clipped by it.
    std::optional<PixelRect> clip;
    uint8_t maskDepth = 0;
};

// Returns the upright box around the projected corners, so a turned rectangle is clipped by its
// bounding box, not by its outline.
PixelRect GetSeenPixels(const RectTransform& rect, const CameraView& view) {
    glm::vec2 low(INFINITY), high(-INFINITY);
    for (const glm::vec3& corner : rect.GetWorldCorners()) {
        const glm::vec2 pixel = view.WorldToScreen(corner);
        low = glm::min(low, pixel);
        high = glm::max(high, pixel);
    }
    // The edges are rounded, not the size, so rectangles that share an edge still meet without a
    // gap. Edges at 10.4 and 20.6 become 10 and 21, which gives a width of 11.
    const glm::ivec2 from = glm::round(low), to = glm::round(high);
    return {from.x, from.y, to.x - from.x, to.y - from.y};
}

PixelRect Intersect(const PixelRect& a, const PixelRect& b) {
    const int x = std::max(a.x, b.x), y = std::max(a.y, b.y);
    // Without an overlap the size becomes 0 rather than negative: for 0 to 10 and 20 to 30, x is
    // 20 and the width is max(0, 10 - 20) = 0.
    return {x, y, std::max(0, std::min(a.x + a.width, b.x + b.width) - x),
            std::max(0, std::min(a.y + a.height, b.y + b.height) - y)};
}

void Cut(Surroundings& around, const RectMask& mask, const CameraView& view) {
    const PixelRect seen = GetSeenPixels(mask.GetRect(), view);
    around.clip = around.clip ? Intersect(*around.clip, seen) : seen;
}

// Walks one canvas's objects depth first and adds their entries in drawing order, parents before
// children. It only refers to the canvas, view and list, so these must outlive it.
class Collector {
public:
    Collector(const Canvas& canvas, const CameraView& view, DrawList& list)
        : canvas(canvas), view(view), list(list) {}

    // "around" is a copy, so what an object changes reaches its children but not its siblings.
    void Add(const SceneObject& object, Surroundings around) {
        if (!object.IsActiveInHierarchy()) return;
        const CanvasGroup* group = nullptr;
        const RectMask* rectMask = nullptr;
        const ShapeMask* shapeMask = nullptr;
        Graphic* graphic = nullptr;
        std::vector<WorldRenderer*> renderers;
        for (const auto& component : object.GetComponents()) {
            // This comes before the test for enabled components, because a disabled nested canvas
            // must hide its whole branch. One with its own sorting is skipped here, as
            // FindCanvases() lists it separately. The canvas being drawn is exempt, or its own
            // walk would end at once.
            if (const auto* below = As<Canvas>(component.get());
                below && below != &canvas && (!below->IsEnabled() || below->overrideSorting))
                return;
            if (!component->IsEnabled()) continue;
            if (auto* found = As<Graphic>(component.get()))
                graphic = found;
            else if (auto* found = As<CanvasGroup>(component.get()))
                group = found;
            else if (auto* found = As<RectMask>(component.get()))
                rectMask = found;
            else if (auto* found = As<ShapeMask>(component.get()))
                shapeMask = found;
            else if (auto* found = As<WorldRenderer>(component.get()))
                renderers.push_back(found);
        }
        // The group also fades the graphic on its own object, so this comes before drawing. A
        // group of 0.5 within 0.8 gives 0.4, or 0.5 if it ignores its parents.
        if (group) around.alpha = group->GetAlpha() * (group->IgnoresParentGroups() ? 1 : around.alpha);
        if (graphic && !(shapeMask && !shapeMask->showsGraphic)) AddGraphic(*graphic, around, MaskStep::None);
        for (WorldRenderer* renderer : renderers)
            if (IsSeen(object.layer))
                renderer->AddTo({list, view, around.clip, around.alpha, around.maskDepth, true});
        // Cutting only now leaves the object's own graphic and renderers whole; the mask applies
        // to what follows.
        if (rectMask) Cut(around, *rectMask, view);
        // The graphic supplies the mask's shape, so a ShapeMask without one cuts nothing.
        const bool cuts = shapeMask && graphic;
        if (cuts) {
            AddGraphic(*graphic, around, MaskStep::Open);
            // Open is added with the outer depth, the children and Close with the raised one. For
            // an outermost mask these are 0, 1 and 1.
            ++around.maskDepth;
        }
        for (const auto& child : object.GetChildren()) Add(*child, around);
        // Close must follow the last child and match its Open, or later siblings would be drawn
        // against a mask that isn't theirs.
        if (cuts) AddGraphic(*graphic, around, MaskStep::Close);
    }

private:
    // Whether the canvas's camera sees the layer; for an overlay, whether any camera does.
    bool IsSeen(uint8_t layer) const {
        const auto sees = [layer](const Camera* camera) { return camera->cullingMask.Has(layer); };
        if (const Camera* camera = canvas.GetRootCanvas().GetWorldCamera()) return sees(camera);
        return std::ranges::any_of(Engine::Get().components.Find<Camera>(), sees);
    }
    void AddGraphic(Graphic& graphic, const Surroundings& around, MaskStep step) {
        const GraphicRenderer& renderer = graphic.GetRenderer();
        // Mask steps ignore the opacity. If a faded graphic dropped its Open step, children that
        // ignore the parent groups would be drawn at a depth that was never opened.
        const float alpha = step == MaskStep::None ? around.alpha * renderer.alpha : 1;
        if (alpha <= 0) return;
        // A graphic that isn't maskable escapes both the clip and the mask depth, but its mask
        // steps are still cut, so a nested mask can't reach beyond the outer one.
        const bool isCut = graphic.IsMaskable() || step != MaskStep::None;
        for (const auto& slot : renderer.slots) {
            list.Add({.mesh = slot.mesh ? slot.mesh : &renderer.mesh,
                      .material = slot.material,
                      .texture = slot.texture,
                      .matrix = graphic.GetTransform().GetMatrix(),
                      .clip = isCut ? around.clip : std::nullopt,
                      .alpha = alpha,
                      .light = renderer.light,
                      .maskDepth = isCut ? around.maskDepth : uint8_t(0),
                      .maskStep = step});
        }
    }

    const Canvas& canvas;
    const CameraView& view;
    DrawList& list;
};

// Returns the opacity and the clipping that a canvas inherits from the groups and RectMasks around it.
Surroundings GetSurroundings(const Canvas& canvas, const CameraView& view) {
    // A canvas without a parent keeps these defaults: full opacity, no clip and depth 0.
    Surroundings around;
    const SceneObject* above = canvas.GetSceneObject().GetParent();
    if (!above) return around;
    around.alpha = GetGroupState(*above).alpha;
    for (const RectMask* mask : above->FindComponentsAbove<RectMask>())
        if (mask->IsEnabled()) Cut(around, *mask, view);
    return around;
}

}  // namespace

bool IsOutOfSlice(const Canvas& canvas, const CameraView& view) {
    const glm::vec3 facing = canvas.GetTransform().GetForward(), look = view.rotation * glm::vec3(0, 0, 1);
    // Only a canvas that faces along the view, within about 0.8 degrees, has nearly the same depth
    // everywhere, so that its position can stand for the whole. A tilted one may be partly inside
    // the slice and is kept.
    if (!view.isOrthographic || glm::dot(facing, look) < 0.9999f) return false;
    const float depth = view.WorldToScreen(canvas.GetTransform().GetPosition()).z;
    return depth < view.nearPlane || depth > view.farPlane;
}

// With a null camera this returns the overlays, otherwise the canvases which that camera draws.
std::vector<Canvas*> FindCanvases(const Camera* camera) {
    std::vector<Canvas*> canvases;
    const CameraView view = camera ? camera->GetView() : CameraView();
    for (Canvas* canvas : Engine::Get().components.Find<Canvas>()) {
        if (!canvas->IsEnabled() || (!canvas->IsRoot() && !canvas->overrideSorting)) continue;
        const bool isWorld = canvas->GetRootCanvas().GetMode() == CanvasMode::World;
        // Skips overlays when there is a camera, and the other canvases when there is none.
        if (canvas->IsOverlay() == (camera != nullptr)) continue;
        if (camera && !isWorld && canvas->GetWorldCamera() != camera) continue;
        if (camera && isWorld && IsOutOfSlice(*canvas, view)) continue;
        if (!camera || camera->cullingMask.Has(canvas->GetSceneObject().layer)) canvases.push_back(canvas);
    }
    const auto distance = [&](const Canvas& canvas) {
        // Overlays have no depth, so those with equal layer and order keep the order in which they
        // were found, thanks to the stable sort.
        return camera ? view.WorldToScreen(canvas.GetTransform().GetPosition()).z : 0;
    };
    std::ranges::stable_sort(canvases, [&](const Canvas* a, const Canvas* b) {
        if (a->sortingLayer != b->sortingLayer) return a->sortingLayer < b->sortingLayer;
        if (a->sortingOrder != b->sortingOrder) return a->sortingOrder < b->sortingOrder;
        // The farther canvas comes first, so nearer ones are drawn over it: depths 5 and 9 are
        // drawn as 9, then 5.
        return distance(*a) > distance(*b);
    });
    return canvases;
}

void AddCanvas(const Canvas& canvas, const CameraView& view, DrawList& list) {
    Collector(canvas, view, list).Add(canvas.GetSceneObject(), GetSurroundings(canvas, view));
}

}  // namespace engine
