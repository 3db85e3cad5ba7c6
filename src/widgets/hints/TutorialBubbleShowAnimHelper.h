#pragma once

#include "ui/controls/TextAnimator.h"
#include "ui/controls/UIControl.h"

namespace widgets {

// Shows the control on the same object as soon as it is laid out, and then types its text. Bubbles with a
// TutorialMessage don't need this.
class TutorialBubbleShowAnimHelper : public engine::Component {
public:
    void OnStart() override;

private:
    void OnShown(ui::UIControl& shown);

    engine::Ref<ui::TextAnimator> textAnimator;
    engine::Ref<ui::UIControl> control;

    ENGINE_CLASS(TutorialBubbleShowAnimHelper, (engine::Component), (textAnimator))
};

}  // namespace widgets
