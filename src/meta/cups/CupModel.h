#pragma once

#include "engine/scene/SceneObject.h"
#include "net/account/CupShort.h"

namespace meta {

// Puts the cup of that name, as it is seen on its own screens, into its place. None when there is no such
// cup.
engine::Ref<engine::SceneObject> MakeCup(net::CupNameEnum name, engine::Parent place);

}  // namespace meta
