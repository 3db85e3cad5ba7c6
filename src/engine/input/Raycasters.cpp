/*
 * Lists what lies under a point of the screen, topmost first, so that a caller can take the first
 * hit. FindHits() begins with the overlay canvases and then visits the cameras that show the
 * point, from the greatest depth down, with the canvases of each camera before its world objects.
 * HitSearch walks the object tree of a single canvas and tests each graphic's rectangle, groups
 * and masks against a ray. CanvasRaycaster::Raycast() uses the same search for its own canvas
 * alone.
 */
#include "engine/input/Raycasters.h"

#include <algorithm>

#include "engine/Engine.h"
#include "engine/canvas/CanvasDrawing.h"
#include "engine/canvas/CanvasGroup.h"
#include "engine/canvas/Graphic.h"
#include "engine/canvas/Masks.h"
#include "engine/input/ScreenPoints.h"
#include "engine/input/WorldRays.h"
#include "engine/scene/ComponentLists.h"
#include "engine/types/DefineType.h"

namespace engine {

ENGINE_TYPE(CanvasRaycaster);
ENGINE_TYPE(WorldRaycaster);

namespace {

// The camera that is used to find hits on a canvas, or null for an overlay.
Camera* GetEventCamera(const Canvas& canvas) {
    if (canvas.IsOverlay()) return nullptr;
    Camera* camera = canvas.GetWorldCamera();
    // A canvas without a camera of its own falls back to the main one.
    return camera ? camera : Camera::GetMain();
}

template <class T>
bool HasEnabled(const SceneObject& object) {
    const T* found = object.FindComponent<T>();
    return found && found->IsEnabled();
}

// Finds the graphics of a canvas that a ray hits, topmost first.
class HitSearch {
public:
    // With "only", nested canvases are skipped.
    HitSearch(const Canvas& canvas, Camera* camera, const Ray& ray, bool only)
        : canvas(canvas), camera(camera), ray(ray), only(only) {}

    std::vector<PointerHit> Run() {
        Look(canvas.GetSceneObject(), false);
        // Look() adds parents before children and earlier siblings before later ones. A panel, its
        // button and the button's label are therefore returned as label, button, panel.
        std::ranges::reverse(hits);
        return std::move(hits);
    }

private:
    // "isOpen" tells whether the nearest canvas has an enabled CanvasRaycaster. A closed canvas
    // gives no hits, but its children are still visited, because a nested canvas decides for
    // itself. Returning early skips the whole subtree.
    void Look(const SceneObject& object, bool isOpen) {
        if (!object.IsActiveInHierarchy()) return;
        if (const auto* own = object.FindComponent<Canvas>()) {
            if (!own->IsEnabled() || (own != &canvas && (own->overrideSorting || only))) return;
            isOpen = HasEnabled<CanvasRaycaster>(object);
        }
        if (isOpen)
            for (const auto& component : object.GetComponents())
                if (const auto* graphic = As<Graphic>(component.get()); graphic && IsHit(*graphic)) {
                    hits.push_back({const_cast<SceneObject*>(&object), camera});
                    // One graphic is enough, so an object is listed once per search.
                    break;
                }
        for (const auto& child : object.GetChildren()) Look(*child, isOpen);
    }

    bool IsHit(const Graphic& graphic) const {
        if (!graphic.takesHits || !graphic.IsEnabled()) return false;
        const RectTransform& rect = graphic.GetRect();
        const auto local = FindLocalPoint(rect, ray);
        const SceneObject& object = graphic.GetSceneObject();
        // The graphic's own test comes last and only gets points that exist and lie inside the
        // rectangle.
        return local && rect.GetRect().Contains(*local) && GetGroupState(object).blocksRaycasts &&
               (!graphic.IsMaskable() || IsInsideMasks(object)) && graphic.IsHit(*local);
    }

    bool IsInsideMasks(const SceneObject& object) const {
        // A nested canvas with its own sorting is clipped by outer RectMasks, but not by outer ShapeMasks.
        bool isCutByShapes = true;
        for (const SceneObject* one = &object; one; one = one->GetParent()) {
            const bool hasShape = HasEnabled<ShapeMask>(*one) && HasEnabled<Graphic>(*one);
            // A mask cuts only the objects below it, not its own. A ShapeMask counts only together
            // with an enabled graphic.
            const bool cuts = one != &object && (HasEnabled<RectMask>(*one) || (isCutByShapes && hasShape));
            if (cuts) {
                const auto& rect = static_cast<const RectTransform&>(one->GetTransform());
                const auto local = FindLocalPoint(rect, ray);
                if (!local || !rect.GetRect().Contains(*local)) return false;
            }
            // Checked after the masks of this object, so a ShapeMask on the canvas object itself
            // still cuts what is below it. Only those further out stop counting.
            if (const auto* own = one->FindComponent<Canvas>(); own && own->overrideSorting)
                isCutByShapes = false;
        }
        return true;
    }

    const Canvas& canvas;
    Camera* const camera;
    const Ray ray;
    const bool only;
    std::vector<PointerHit> hits;
};

void Append(std::vector<PointerHit>& hits, const std::vector<PointerHit>& more) {
    hits.insert(hits.end(), more.begin(), more.end());
}

void AddCanvases(Camera* camera, const Ray& ray, std::vector<PointerHit>& hits) {
    auto canvases = FindCanvases(camera);
    // Puts the last canvas of the list first, to match the topmost-first order of the hits.
    std::ranges::reverse(canvases);
    for (const Canvas* canvas : canvases)
        if (GetEventCamera(*canvas) == camera) Append(hits, HitSearch(*canvas, camera, ray, false).Run());
}

void AddWorld(Camera& camera, const Ray& ray, std::vector<PointerHit>& hits) {
    const auto* raycaster = camera.GetSceneObject().FindComponent<WorldRaycaster>();
    if (!raycaster || !raycaster->IsActive()) return;
    // A layer must be in both masks: 0110 and 0011 leave 0010. What the camera doesn't draw can't
    // be hit.
    const LayerMask seen = raycaster->layers.bits & camera.cullingMask.bits;
    for (const RayHit& hit : CastRay(ray, seen, camera.farPlane)) hits.push_back({hit.object, &camera});
}

// Whether the camera shows this pixel of the screen.
bool Sees(const Camera& camera, const glm::vec2& point) {
    // A camera that draws into a texture doesn't show its picture at this place of the screen.
    if (!camera.IsActive() || camera.targetTexture) return false;
    // The viewport is in shares of the picture. In one of 1920 by 1080, the point (960, 270)
    // becomes (0.5, 0.25).
    return camera.viewport.Contains(point / camera.GetView().pictureSize);
}

}  // namespace

std::vector<PointerHit> CanvasRaycaster::Raycast(const PointerEvent& event) const {
    const auto* canvas = GetSceneObject().FindComponent<Canvas>();
    if (!canvas || !IsActive()) return {};
    Camera* camera = GetEventCamera(*canvas);
    // Passing true leaves nested canvases out, whatever their sorting.
    return HitSearch(*canvas, camera, GetScreenRay(camera, event.position), true).Run();
}

std::vector<PointerHit> FindHits(const glm::vec2& point) {
    std::vector<PointerHit> hits;
    AddCanvases(nullptr, GetScreenRay(nullptr, point), hits);
    auto cameras = Engine::Get().components.Find<Camera>();
    // Sorting stably and then reversing puts the later of two equal cameras first. Depths 0, 1, 1
    // of A, B, C give C, B, A.
    std::ranges::stable_sort(cameras, {}, &Camera::depth);
    std::ranges::reverse(cameras);
    for (Camera* camera : cameras) {
        if (!Sees(*camera, point)) continue;
        const Ray ray = GetScreenRay(camera, point);
        AddCanvases(camera, ray, hits);
        AddWorld(*camera, ray, hits);
    }
    return hits;
}

}  // namespace engine
