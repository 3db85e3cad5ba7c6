#pragma once

#include "ui/controls/UITween.h"
#include "widgets/hints/SimpleHint.h"

namespace meta {

// Explains the button on the same object when it first appears, once per account.
class TipsButtonHint : public engine::Component {
public:
    void OnEnabled() override;
    void OnDisabled() override;

private:
    void Explain();

    engine::Ref<ui::UITween> buttonTween;
    engine::Ref<widgets::SimpleHint> hintTemplate;
    engine::Ref<engine::RectTransform> hintContainer;

    ENGINE_CLASS(TipsButtonHint, (engine::Component), (buttonTween, hintTemplate, hintContainer))
};

}  // namespace meta
