#pragma once

#include <vector>

#include "engine/text/Text.h"
#include "engine/tweens/Tween.h"
#include "meta/passes/PassTrack.h"

namespace meta {

class BasePassItem;

// The label for the value that a step requires.
class LeagueItemRateLabel : public engine::RectComponent {
public:
    void SetValue(int value) { SetValue(std::to_string(value)); }
    void SetValue(const std::string& value) { valueText->SetText(value); }

private:
    engine::Ref<engine::Text> valueText;

    ENGINE_CLASS(LeagueItemRateLabel, (engine::RectComponent), (valueText))
};

// The bar beside the steps of a pass, filled up to the player's value. A label there shows the value.
class BasePassProgressBar : public engine::RectComponent {
public:
    using Steps = std::vector<engine::Ref<BasePassItem>>;

    // Adds a label with the required value beside each step. Call this when the steps have been laid out.
    void Create(const Steps& steps);
    void Clear();
    void UpdateData(int value, bool animated);

    // These two return heights above the lower end of the bar.
    float CurrentPosition() const { return currentPosition; }
    float FindCenter(const BasePassItem& step) const;

    void OnDestroyed() override { tween.Kill(); }

private:
    void SetFill(float height);

    engine::Ref<engine::RectTransform> fill, floatRectTransform;
    engine::Ref<engine::Text> floatText;
    engine::Ref<LeagueItemRateLabel> prefabRateLabel;
    engine::Ref<engine::RectTransform> labels;

    std::vector<PassMark> marks;
    float currentPosition = 0, shownPosition = 0;
    engine::Tween tween;

    ENGINE_CLASS(BasePassProgressBar, (engine::RectComponent),
                 (fill, floatRectTransform, floatText, prefabRateLabel, labels))
};

}  // namespace meta
