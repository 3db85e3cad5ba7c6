/*
 * Instantiates a map figure from the resource that bears its name, or from the shared default when
 * there is none, and gives the copy the requested name either way.
 */
#include "meta/map/MapFigures.h"

#include "engine/Engine.h"
#include "engine/resources/Resources.h"

namespace meta {

engine::SceneObject& MakeMapFigure(const std::string& name, const engine::Ref<engine::SceneObject>& parent) {
    engine::Resources& resources = engine::Engine::Get().resources;
    const std::string path = "Map/Heroes/" + name;
    const auto* const figure =
        resources.Load<engine::SceneObject>(resources.Has(path) ? path : "Map/Heroes/DefaultBoss");
    engine::SceneObject& made = engine::Instantiate(figure, parent);
    made.name = name;
    return made;
}

}  // namespace meta
