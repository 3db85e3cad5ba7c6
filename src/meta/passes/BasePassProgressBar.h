#pragma once

#include <vector>

#include "engine/text/Text.h"
#include "engine/tweens/Tween.h"
#include "meta/passes/PassTrack.h"

namespace meta {

class BasePassItem;

// What a step needs, beside it.
class LeagueItemRateLabel : public engine::RectComponent {
public:
    void SetValue(int value) { SetValue(std::to_string(value)); }
    void SetValue(const std::string& value) { valueText->SetText(value); }

private:
    engine::Ref<engine::Text> valueText;

    ENGINE_CLASS(LeagueItemRateLabel, (engine::RectComponent), (valueText))
};

// Fills beside the steps of a pass up to what the player has, which a label at its end tells.
class BasePassProgressBar : public engine::RectComponent {
public:
    using Steps = std::vector<engine::Ref<BasePassItem>>;

    // Once the steps have their places. The bar is as high as they are together.
    void Create(const Steps& steps);
    void Clear();
    void UpdateData(int value, bool animated);

    // Heights above the foot of the track.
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
