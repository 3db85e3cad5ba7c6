#pragma once

#include "engine/text/Text.h"

namespace ui {

// Gives texts another color where a highlight slides below them.
class SlidingInk : public engine::Component {
public:
    void OnLateUpdate() override;

private:
    void Paint(engine::Text& text);

    engine::Ref<engine::RectTransform> slider;
    engine::Ref<engine::SceneObject> texts;  // the parent of the texts
    engine::Color ink = engine::white;       // of texts on the highlight
    engine::Color paper = engine::white;     // of texts beside the highlight

    ENGINE_CLASS(SlidingInk, (engine::Component), (slider, texts, ink, paper))
};

}  // namespace ui
