#pragma once

#include "engine/canvas/Canvas.h"
#include "engine/graphics/DrawList.h"

namespace engine {

// The canvases that a camera draws, or the overlays when there is none, in the order of their drawing: the
// roots and those below that override their sorting.
std::vector<Canvas*> FindCanvases(const Camera* camera);

// The cameras of interfaces look at thin slices of the world, along its depth.
bool IsOutOfSlice(const Canvas& canvas, const CameraView& view);

// Adds what lies on a canvas, later siblings on top. A canvas below that overrides its sorting is left out.
void AddCanvas(const Canvas& canvas, const CameraView& view, DrawList& list);

}  // namespace engine
