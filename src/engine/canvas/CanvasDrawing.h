#pragma once

#include "engine/canvas/Canvas.h"
#include "engine/graphics/DrawList.h"

namespace engine {

// Returns the canvases that a camera draws, or the overlays for null, in the order of their drawing. These
// are the roots, and the canvases below that override their sorting.
std::vector<Canvas*> FindCanvases(const Camera* camera);

// Whether a canvas can't be seen, because it lies outside the depth range of an orthographic camera.
bool IsOutOfSlice(const Canvas& canvas, const CameraView& view);

// Adds what lies on a canvas, later siblings on top. A canvas below that overrides its sorting is left out.
void AddCanvas(const Canvas& canvas, const CameraView& view, DrawList& list);

}  // namespace engine
