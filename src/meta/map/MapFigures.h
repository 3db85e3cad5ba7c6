#pragma once

#include <string>

#include "engine/scene/SceneObject.h"

namespace meta {

// Creates the figure of a hero or boss by name. Bosses without a template of their own share one.
engine::SceneObject& MakeMapFigure(const std::string& name, const engine::Ref<engine::SceneObject>& parent);

}  // namespace meta
