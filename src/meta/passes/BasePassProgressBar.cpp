/*
 * Draws the bar's fill and the labels beside it in heights measured from its lower end. Create
 * records a mark for each step, and UpdateData turns a value into a height from these marks.
 * Create appends, so Clear has to run before the steps are measured again.
 */
#include "meta/passes/BasePassProgressBar.h"

#include "engine/tweens/Shortcuts.h"
#include "engine/types/DefineType.h"
#include "meta/passes/BasePassItem.h"
#include "ui/lists/TransformUtils.h"

namespace meta {

ENGINE_TYPE(LeagueItemRateLabel);
ENGINE_TYPE(BasePassProgressBar);

void BasePassProgressBar::Create(const Steps& steps) {
    for (const auto& step : steps) {
        const float center = FindCenter(*step);
        marks.push_back({step->GetValue(), center});
        LeagueItemRateLabel& label = engine::Instantiate(prefabRateLabel, labels);
        label.GetSceneObject().SetActive(true);
        label.SetValue(step->GetLabel());
        label.GetRect().SetAnchoredPosition({label.GetRect().GetAnchoredPosition().x, center});
    }
}

float BasePassProgressBar::FindCenter(const BasePassItem& step) const {
    // The bounds are relative to the pivot. In a bar 400 high with a centered pivot the rect's y
    // is -200, so a center at 50 becomes 250.
    return engine::GetBounds(step.GetRect(), GetTransform()).GetCenter().y - GetRect().GetRect().y;
}

void BasePassProgressBar::Clear() {
    marks.clear();
    ui::TransformUtils::RemoveChildren(labels->GetSceneObject());
}

void BasePassProgressBar::UpdateData(int value, bool animated) {
    constexpr float seconds = 0.07f;
    currentPosition = FindPassFill(marks, GetRect().GetSize().y, value);
    floatText->SetText(std::to_string(value));
    tween.Kill();
    if (!animated) return SetFill(currentPosition);
    // Starts from the height shown now, so an interrupted animation goes on without a jump.
    tween = engine::TweenValue(this, shownPosition, currentPosition, seconds,
                               [this](float height) { SetFill(height); });
}

void BasePassProgressBar::SetFill(float height) {
    shownPosition = height;
    fill->SetSizeDelta({fill->GetSizeDelta().x, height});
    floatRectTransform->SetAnchoredPosition({floatRectTransform->GetAnchoredPosition().x, height});
}

}  // namespace meta
