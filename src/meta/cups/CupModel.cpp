/*
 * Loads a cup's model by the enum name, so each name needs a resource spelled the same under
 * Cups/; a failed load gives null.
 */
#include "meta/cups/CupModel.h"

#include "base/text/EnumNames.h"
#include "engine/Engine.h"
#include "engine/resources/Resources.h"

namespace meta {

engine::Ref<engine::SceneObject> MakeCup(net::CupNameEnum name, engine::Parent place) {
    auto* const cup = engine::Engine::Get().resources.Load<engine::SceneObject>(
        "Cups/" + std::string(base::EnumName(name)));
    return cup ? &engine::Instantiate(cup, place) : nullptr;
}

}  // namespace meta
