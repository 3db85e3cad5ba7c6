/*
 * Keeps a whole-number value with its maximum and redraws the label, the pictures and the effect
 * for a full bar whenever the value is set. The setters all end in the virtual UpdateProgress().
 * FilledDiscreteBar extends it by counting the enabled pictures before and after the base class
 * has redrawn them, and animates the last one if there are more.
 */
#include "widgets/progress/DiscreteProgressBar.h"

#include <algorithm>
#include <cmath>

#include "engine/tweens/Shortcuts.h"
#include "engine/types/DefineType.h"
#include "foundation/formatting/Utils.h"
#include "ui/controls/LevelProgress.h"

namespace widgets {

ENGINE_TYPE(DiscreteProgressBar);
ENGINE_TYPE(FilledDiscreteBar);

void DiscreteProgressBar::Init(int64_t initialValue, int64_t full) {
    // Must be set before SetValue(), whose redraw already uses it.
    fullValue = full;
    SetValue(initialValue);
}

void DiscreteProgressBar::SetValue(int64_t value) {
    currentValue = value;
    UpdateProgress();
}

float DiscreteProgressBar::GetNormalizedValue() const { return ui::GetShare(currentValue, fullValue); }

void DiscreteProgressBar::SetNormalizedValue(float value) {
    // Halves are rounded to the even number: 2.5 becomes 2.
    SetValue(static_cast<int64_t>(std::nearbyint(static_cast<float>(fullValue) * value)));
}

void DiscreteProgressBar::UpdateProgress() {
    constexpr int64_t longLimit = 100'000;
    if (label)
        label->SetText(foundation::Utils::FormatShortValue(currentValue, longLimit) + "/" +
                       foundation::Utils::FormatShortValue(fullValue, longLimit));
    // The index is cast to the signed type, so that a negative value enables no picture. With 3
    // pictures and a value of 5, all 3 are enabled.
    for (size_t i = 0; i < progressImages.size(); ++i)
        progressImages[i]->SetEnabled(static_cast<int64_t>(i) < currentValue);
    if (EffectFull) EffectFull->SetActive(currentValue >= fullValue);
}

size_t FilledDiscreteBar::CountShown() const {
    return std::ranges::count_if(progressImages, [](const auto& image) { return image->IsEnabled(); });
}

void FilledDiscreteBar::UpdateProgress() {
    // Must be counted before the base class overwrites the enabled states.
    const size_t before = CountShown();
    DiscreteProgressBar::UpdateProgress();
    const size_t shown = CountShown();
    if (shown <= before) return;
    // The enabled pictures form an unbroken row from index 0, so the last one is at shown - 1.
    // When the value goes from 2 to 4, index 3 bounces and index 2 simply appears.
    const engine::Ref<engine::Image> newest = progressImages[shown - 1];
    newest->SetFillAmount(0);
    // Drops finished tweens, so that the list doesn't grow with each gain. Running ones stay for
    // OnDestroyed() to kill.
    std::erase_if(tweens, [](const engine::Tween& tween) { return !tween.IsActive(); });
    tweens.push_back(engine::TweenValue(newest.Get(), 0, 1, fillAnimationTime, [newest](float amount) {
                         newest->SetFillAmount(amount);
                     }).SetEase(engine::Ease::OutBounce));
}

void FilledDiscreteBar::OnDestroyed() {
    for (const engine::Tween& tween : tweens) tween.Kill();
}

}  // namespace widgets
