/*
 * Gives a child object a new random local height whenever the component is enabled, measured from
 * the height it had at creation.
 */
#include "presentation/effects/RandomObjectOffset.h"

#include "engine/core/Random.h"
#include "engine/scene/Transform.h"
#include "engine/types/DefineType.h"

namespace presentation {

ENGINE_TYPE(RandomObjectOffset);

void RandomObjectOffset::OnCreated() {
    if (objectToMove) defaultHeight = objectToMove->GetTransform().GetLocalPosition().y;
}

void RandomObjectOffset::OnEnabled() {
    if (!objectToMove) return;
    glm::vec3 place = objectToMove->GetTransform().GetLocalPosition();
    // Starting from defaultHeight keeps the offsets from adding up. With a default of 1 and an
    // offset of 2, the height stays between 1 and 3.
    place.y = defaultHeight + engine::RandomFloat(0, offset);
    objectToMove->GetTransform().SetLocalPosition(place);
}

}  // namespace presentation
