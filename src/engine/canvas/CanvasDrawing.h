#pragma once

#include "engine/canvas/Canvas.h"
#include "engine/graphics/DrawList.h"

namespace engine {

// Returns the canvases that a camera draws, in drawing order; for a null camera, the overlays. Nested
// canvases are only included if they have overrideSorting.
std::vector<Canvas*> FindCanvases(const Camera* camera);

// Whether a canvas can't be seen, because it lies outside the depth range of an orthographic camera.
bool IsOutOfSlice(const Canvas& canvas, const CameraView& view);

// Adds everything on a canvas, later siblings on top. Nested canvases with overrideSorting are left out.
void AddCanvas(const Canvas& canvas, const CameraView& view, DrawList& list);

}  // namespace engine
