#pragma once

#include "engine/text/Text.h"
#include "ui/controls/IntAnimatedCounter.h"

namespace battle {
struct Hero;
}

namespace meta {

// A number, followed by what the next upgrade adds to it. After an upgrade the number counts up.
class TextWithBonus : public engine::RectComponent {
public:
    int32_t CurrValue = 0;
    int32_t NextValue = 0;
    int32_t Delta() const { return NextValue - CurrValue; }

    // Raised when an animated count has ended.
    engine::Event<TextWithBonus&> Completed;

    // Shows a hero's power and what the next level adds, if there is one.
    void ShowPower(const battle::Hero& hero, bool animate);
    // Shows the number and the bonus. If animated, the number counts up while the bonus counts down to 0.
    void UpdateValue(bool animate);
    // Lets the bonus count up to what the next upgrade adds.
    void PrepareCounterNext() { nextCounter->SetValue(Delta(), true); }
    // Ends running counts immediately, at their final values.
    void Complete();
    bool IsActive() const { return currCounter->IsCounting() || nextCounter->IsCounting(); }

    // These three let a message rise from the number.
    void FlyMessage(engine::RectTransform& content, bool isBack);
    void FlyMessagePower(int32_t value, bool isBack);
    void FlyMessageNewSkin();

    void OnCreated() override;

private:
    void ShowCurrent() { currTextTMP->SetText(std::to_string(currCounter->GetCurrentValue())); }
    void ShowNext();
    void OnCounted(ui::IntAnimatedCounter& counter, bool isAnimated);

    engine::Ref<engine::Text> currTextTMP, nextTextTMP;
    engine::Ref<ui::IntAnimatedCounter> currCounter, nextCounter;

    ENGINE_CLASS(TextWithBonus, (engine::RectComponent), (currTextTMP, nextTextTMP, currCounter, nextCounter))
};

}  // namespace meta
