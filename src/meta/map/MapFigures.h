#pragma once

#include <string>

#include "engine/scene/SceneObject.h"

namespace meta {

// Whoever stands on the map, a hero or a boss, by name. Bosses without a figure of their own share one.
engine::SceneObject& MakeMapFigure(const std::string& name, const engine::Ref<engine::SceneObject>& parent);

}  // namespace meta
