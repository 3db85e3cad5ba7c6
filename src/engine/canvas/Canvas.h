#pragma once

#include "engine/canvas/RectComponent.h"
#include "engine/graphics/CameraView.h"

namespace engine {

class Camera;

enum class CanvasMode {
    Overlay,  // over every picture; the world's units are pixels of the screen
    Camera,   // in front of its camera, and drawn by no other
    World,    // wherever it stands
};

BOOST_DESCRIBE_ENUM(CanvasMode, Overlay, Camera, World)

// What an interface is drawn on. The size, scale and place of a canvas without another one above follow the
// screen, where it is never smaller than the reference on either axis.
class Canvas : public RectComponent {
public:
    CanvasMode GetMode() const { return mode; }
    void SetMode(CanvasMode value);
    // Of the root; without one a canvas in camera mode is an overlay.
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

    // Fits a root to the screen or its camera. It happens by itself when the screen or a field changes.
    void Fit();
    // Fits it when its camera has changed; CanvasUpdates does so before each picture.
    void FollowCamera();

    // Higher ones are drawn later. A canvas below another one is drawn in its place unless it overrides that.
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
    // None for an overlay.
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
