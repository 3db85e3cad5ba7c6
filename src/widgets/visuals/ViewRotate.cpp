/*
 * Turns two panels like the sides of a card, swapping them at the moment when they are seen
 * edge-on.
 */
#include "widgets/visuals/ViewRotate.h"

#include "engine/tweens/Sequence.h"
#include "engine/tweens/Shortcuts.h"
#include "engine/types/DefineType.h"

namespace widgets {

ENGINE_TYPE(ViewRotate);

namespace {

glm::quat Turned(float degrees) { return glm::angleAxis(glm::radians(degrees), glm::vec3(0, 1, 0)); }

}  // namespace

void ViewRotate::Turn(const engine::Ref<engine::RectTransform>& from,
                      const engine::Ref<engine::RectTransform>& to, float edge) {
    constexpr float seconds = 0.2f;
    tween.Kill();
    // With an edge of 90, "from" turns to 90 degrees, then "to" starts at -90 and turns to 0, so
    // the motion goes on in one direction. Both halves take 0.4 seconds together.
    tween = engine::TweenRotation(from, Turned(edge), seconds).OnComplete(this, [this, from, to, edge] {
        from->GetSceneObject().SetActive(false);
        to->GetSceneObject().SetActive(true);
        to->SetLocalRotation(Turned(-edge));
        tween = engine::TweenRotation(to, Turned(0), seconds);
    });
}

}  // namespace widgets
