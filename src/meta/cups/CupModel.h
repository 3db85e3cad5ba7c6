#pragma once

#include "engine/scene/SceneObject.h"
#include "net/account/CupShort.h"

namespace meta {

// Instantiates the large picture of the cup below the given parent. Returns null if there is none.
engine::Ref<engine::SceneObject> MakeCup(net::CupNameEnum name, engine::Parent place);

}  // namespace meta
