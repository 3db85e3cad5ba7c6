/*
 * The label's text drives the layout. When it changes, a routine measures the text, waits a frame,
 * and then resizes the button around it and adjusts the label's width to the target. Enabling
 * finds the parts and applies the font settings before it subscribes, and disabling unsubscribes.
 */
#include "foundation/components/TextButtonLayout.h"

#include "engine/routines/Routines.h"
#include "engine/scene/SceneObject.h"
#include "engine/types/DefineType.h"

namespace foundation {

ENGINE_TYPE(TextButtonLayout);

namespace {

engine::RectTransform* RectAbove(const engine::SceneObject* object) {
    const engine::SceneObject* above = object ? object->GetParent() : nullptr;
    return above ? engine::As<engine::RectTransform>(&above->GetTransform()) : nullptr;
}

}  // namespace

void TextButtonLayout::OnEnabled() {
    FindParts();
    if (!textLabel) return;
    SetUpLabel();
    textLabel->changed.Add<&TextButtonLayout::OnTextChanged>(this);
}

void TextButtonLayout::OnDisabled() {
    if (textLabel) textLabel->changed.Remove<&TextButtonLayout::OnTextChanged>(this);
}

void TextButtonLayout::FieldsSet() {
    Component::FieldsSet();
    // Fields can be set before OnEnabled has looked for the label, so it may still be null here.
    if (textLabel) SetUpLabel();
}

void TextButtonLayout::FindParts() {
    if (!textLabel) textLabel = GetSceneObject().FindComponent<engine::Text>();
    parent = RectAbove(&GetSceneObject());
    // The search starts from the button, so the default target is the object above the button, two
    // levels above the label.
    if (!target) target = RectAbove(GetSceneObject().GetParent());
}

void TextButtonLayout::SetUpLabel() {
    textLabel->SetMargins(marging);
    textLabel->SetMaxSize(maxFontSize);
    textLabel->SetAutoSize(true);
}

void TextButtonLayout::OnTextChanged() {
    engine::StartRoutine(*this, [this]() -> engine::Routine {
        const engine::Rect bounds = textLabel->GetBounds();
        const glm::vec2 size = bounds.GetSize() + glm::vec2(marging.x + marging.z, marging.y + marging.w);
        // The size was measured before this wait, and the button is checked after it because it
        // may have gone in the meantime.
        co_await engine::NextFrame();
        if (!parent) co_return;
        parent->SetSize(0, size.x);
        parent->SetSize(1, size.y);
        auto& own = static_cast<engine::RectTransform&>(textLabel->GetTransform());
        if (target && own.GetSizeDelta().x != target->GetSizeDelta().x)
            own.SetSize(0, target->GetSizeDelta().x);
    });
}

}  // namespace foundation
