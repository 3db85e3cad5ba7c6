#pragma once

#include <glm/vec4.hpp>

#include "engine/canvas/RectTransform.h"
#include "engine/scene/Component.h"
#include "engine/text/Text.h"

namespace foundation {

// Resizes a button to fit its label. This component belongs to the label, a child of the button.
class TextButtonLayout : public engine::Component {
public:
    void OnEnabled() override;
    void OnDisabled() override;
    void FieldsSet() override;

private:
    void FindParts();
    void SetUpLabel();
    void OnTextChanged();

    engine::Ref<engine::Text> textLabel;
    engine::Ref<engine::RectTransform> target;  // the label gets the same width
    float maxFontSize = 24;
    glm::vec4 marging{0};                       // left, top, right, bottom
    engine::Ref<engine::RectTransform> parent;  // the button

    ENGINE_CLASS(TextButtonLayout, (engine::Component), (textLabel, target, maxFontSize, marging))
};

}  // namespace foundation
