#pragma once

#include "engine/text/Text.h"
#include "ui/controls/IntAnimatedCounter.h"

namespace battle {
struct Hero;
}

namespace meta {

// A number, and in green what the next upgrade would add to it. After an upgrade it counts up.
class TextWithBonus : public engine::RectComponent {
public:
    int32_t CurrValue = 0;
    int32_t NextValue = 0;
    int32_t Delta() const { return NextValue - CurrValue; }

    // An animated count has ended.
    engine::Event<TextWithBonus&> Completed;

    // A hero's power, and what his next level adds to it. The last one has nothing behind it.
    void ShowPower(const battle::Hero& hero, bool animate);
    // Shows both. While the number counts up, the bonus goes down to nothing.
    void UpdateValue(bool animate);
    // Lets the next bonus appear.
    void PrepareCounterNext() { nextCounter->SetValue(Delta(), true); }
    // Ends the counts at their targets.
    void Complete();
    bool IsActive() const { return currCounter->IsCounting() || nextCounter->IsCounting(); }

    // Lets something rise from the number.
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
