/*
 * Adapts sizes, scales and aspect ratios of UI objects to their content, a sprite or the canvas,
 * and sets the term of a group of localized texts. The components act on their own through engine
 * callbacks such as OnStart() or OnRectSizeChanged(), while TextHelper is called directly.
 */
#include "ui/controls/SizeFitters.h"

#include <algorithm>

#include "engine/canvas/Canvas.h"
#include "engine/text/LocalizedText.h"
#include "engine/types/DefineType.h"

namespace ui {

ENGINE_TYPE(ContentSizeFitterClamped);
ENGINE_TYPE(UIChildContentScaler);
ENGINE_TYPE(UIImageAspectFitter);
ENGINE_TYPE(UIScreenWidthFitter);
ENGINE_TYPE(TextGroupLocalization);

void ContentSizeFitterClamped::SetLayout(int axis) {
    const engine::FitMode fit = axis == 0 ? GetHorizontalFit() : GetVerticalFit();
    // An unconstrained axis keeps its size, and its limits have no effect.
    if (fit == engine::FitMode::Unconstrained) return;
    const engine::LayoutSize wanted = engine::GetLayoutSize(GetSceneObject(), axis);
    const auto least = static_cast<float>(axis == 0 ? minWidth : minHeight);
    const auto most = static_cast<float>(axis == 0 ? maxWidth : maxHeight);
    const float size = fit == engine::FitMode::MinSize ? wanted.min : wanted.preferred;
    // Limits of 100 and 300 turn 80 into 100 and 400 into 300. Unlike std::clamp, this is also
    // defined while the minimum exceeds the maximum, which can happen because the setters change
    // one limit at a time.
    GetRect().SetSize(axis, size < least ? least : std::min(size, most));
}

void UIChildContentScaler::Scale() {
    // An empty child keeps its scale, as its size is the divisor below.
    if (!child || child->GetSize().x <= 0 || child->GetSize().y <= 0) return;
    child->SetLocalScale({GetRect().GetSize() / child->GetSize(), 1});
}

void UIImageAspectFitter::CalculateAspect() {
    const engine::Sprite* sprite = image ? image->GetShownSprite() : nullptr;
    if (sprite && fitter && sprite->rect.height > 0)
        fitter->SetRatio(sprite->rect.width / sprite->rect.height);
}

void UIScreenWidthFitter::Fit() {
    const auto* const canvas = GetSceneObject().FindComponentAbove<engine::Canvas>();
    if (!canvas) return;
    const float width = canvas->GetRootCanvas().GetRect().GetSize().x + 2 * margin;
    // This runs in each frame, so the size is written only when it differs.
    if (GetRect().GetSize().x != width) GetRect().SetSize(0, width);
}

void TextGroupLocalization::OnStart() {
    // Only direct children are visited, and those without a LocalizedText are skipped.
    for (const auto& child : GetSceneObject().GetChildren())
        if (auto* text = child->FindComponent<engine::LocalizedText>()) text->SetTerm(Term);
}

void TextHelper::FitSizeToContent(engine::Text& text) {
    // Measured once, before the width changes, so both sizes belong to the same measurement.
    const glm::vec2 size = text.Measure();
    text.GetRect().SetSize(0, size.x);
    text.GetRect().SetSize(1, size.y);
    engine::RebuildLayoutNow(text.GetRect());
}

}  // namespace ui
