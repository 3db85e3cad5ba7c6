#pragma once

#include "engine/canvas/RectComponent.h"
#include "engine/graphics/CameraView.h"

namespace engine {

class Camera;

enum class CanvasMode {
    Overlay,  // drawn over everything else; its world coordinates are pixels of the screen
    Camera,   // in front of its camera; no other camera draws it
    World,    // placed freely in the world
};

BOOST_DESCRIBE_ENUM(CanvasMode, Overlay, Camera, World)

// The surface that an interface is drawn on. Unless its mode is World, the outermost canvas fills the screen,
// and the size of its units is chosen so that at least Engine::referenceSize fits into the safe area.
class Canvas : public RectComponent {
public:
    CanvasMode GetMode() const { return mode; }
    void SetMode(CanvasMode value);
    // The root canvas's camera. Without a camera, a canvas in camera mode is an overlay.
    Camera* GetWorldCamera() const;
    void SetWorldCamera(Camera* camera);
    float GetPlaneDistance() const { return planeDistance; }
    void SetPlaneDistance(float value);

    // The outermost canvas above, or this one.
    Canvas& GetRootCanvas() const;
    bool IsRoot() const { return &GetRootCanvas() == this; }
    bool IsOverlay() const;
    // Pixels for each unit of the root's rectangle.
    float GetScaleFactor() const { return GetRootCanvas().scaleFactor; }

    // Fits a root canvas to the screen or its camera. Called when the screen, the camera or a field changes.
    void Fit();
    // Fits the canvas if its camera has changed. CanvasUpdates calls this before each frame is drawn.
    void FollowCamera();

    // Canvases with higher values are drawn later. Nested canvases use these only with overrideSorting.
    int sortingLayer = 0;
    int sortingOrder = 0;
    bool overrideSorting = false;
    float referencePixelsPerUnit = 100;
    bool pixelPerfect = false;

    void OnCreated() override;
    void OnParentChanged() override { Fit(); }
    void FieldsSet() override;

private:
    // The pixels that the canvas covers.
    Rect GetPixels() const;
    // Returns nullopt without a camera.
    std::optional<CameraView> GetCameraView() const;

    CanvasMode mode = CanvasMode::Overlay;
    Ref<Camera> worldCamera;
    float planeDistance = 100;
    float scaleFactor = 1;
    std::optional<CameraView> fittedTo;

    ENGINE_CLASS(Canvas, (RectComponent),
                 (mode, worldCamera, planeDistance, sortingLayer, sortingOrder, overrideSorting,
                  referencePixelsPerUnit, pixelPerfect))
};

}  // namespace engine
