/*
 * Creates the chest's object from a template chosen by the name of its type, and passes animation
 * states to its animator. Destroy() clears both references, so that Play() has no effect until the
 * next Create().
 */
#include "meta/rewards/ChestBody.h"

#include "base/text/EnumNames.h"
#include "engine/Engine.h"
#include "engine/canvas/RectTransform.h"
#include "engine/resources/Resources.h"

namespace meta {

void ChestBody::Create(foundation::ChestTypeEnum value, engine::RectTransform& place) {
    Destroy();
    type = value;
    engine::Resources& resources = engine::Engine::Get().resources;
    const std::string own = "ChestsOpen/" + std::string(base::EnumName(type));
    // A type without a template of its own uses the StarGray one, while GetType() still returns
    // the requested type.
    const auto* const original =
        resources.Load<engine::SceneObject>(resources.Has(own) ? own : "ChestsOpen/StarGray");
    object = &engine::Instantiate(original, &place);
    object->name = "Chest";
    animator = object->FindComponentBelow<engine::Animator>(engine::Look::InactiveToo);
}

void ChestBody::Destroy() {
    if (object) engine::Destroy(object.Get());
    object = nullptr;
    animator = nullptr;
}

void ChestBody::Play(std::string_view state) {
    if (animator) animator->Play(state);
}

}  // namespace meta
