/*
 * Hides the text, shows the control, and starts typing once the control has appeared.
 */
#include "widgets/hints/TutorialBubbleShowAnimHelper.h"

#include "engine/types/DefineType.h"

namespace widgets {

ENGINE_TYPE(TutorialBubbleShowAnimHelper);

void TutorialBubbleShowAnimHelper::OnStart() {
    control = GetSceneObject().FindComponent<ui::UIControl>();
    // Added before Show(), so that the event is caught even if it is raised at once. OnShown()
    // removes itself, so the text is typed once.
    control->ShowCompleteEvent.Add<&TutorialBubbleShowAnimHelper::OnShown>(this);
    if (textAnimator) textAnimator->GetSceneObject().SetActive(false);
    control->Show();
}

void TutorialBubbleShowAnimHelper::OnShown(ui::UIControl& shown) {
    shown.ShowCompleteEvent.Remove<&TutorialBubbleShowAnimHelper::OnShown>(this);
    if (!textAnimator) return;
    textAnimator->GetSceneObject().SetActive(true);
    textAnimator->Animate();
}

}  // namespace widgets
