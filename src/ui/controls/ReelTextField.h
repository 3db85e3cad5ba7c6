#pragma once

#include <vector>

#include "engine/canvas/RectTransform.h"
#include "engine/text/Text.h"
#include "engine/tweens/Curve.h"
#include "engine/tweens/Tween.h"

namespace ui {

// A digit of a ReelTextField: a strip with two or three labels. After a spin, the second one is visible.
class ReelBlock : public engine::Component {
public:
    // Spins to a digit for about this many seconds, even if the digit is visible already. If the object is
    // inactive, the spin begins when it is enabled.
    void Set(int digit, float seconds);

    void OnEnabled() override;
    void OnDestroyed() override { spin.Kill(); }

private:
    void StartAnimation();
    void ShowDigits(int top);
    // Shows the state of a spin that started at the digit "first" and has passed this many digits.
    void Turn(int first, float turns);

    std::vector<engine::Ref<engine::Text>> textFields;
    engine::Ref<engine::RectTransform> container;
    float partsHeight = 60;                            // height of a digit
    float turnDuration = 0.0835f;                      // seconds per digit
    engine::Curve ease{{{0, 0, 1, 1}, {1, 1, 1, 1}}};  // for a whole spin
    int value = 0;
    float duration = 0;
    int lastTopValue = 0;
    bool needStart = false;
    engine::Tween spin;

    ENGINE_CLASS(ReelBlock, (engine::Component), (textFields, container, partsHeight, turnDuration, ease))
};

// A number as a row of reels that start and stop one after the other.
class ReelTextField : public engine::RectComponent {
public:
    // Throws std::invalid_argument for more digits than reels.
    void Set(int value, engine::Event<> onComplete, float duration);
    // Like Set(), but all reels start at the same time, and spin as briefly as possible.
    void Init(int value);
    // Called by a block when it stops.
    void MarkEndOfBlock(const ReelBlock& block);

    void OnDestroyed() override { tween.Kill(); }

private:
    // Returns the digits, with leading zeros for the other reels.
    std::string ParseValue(int value) const;

    std::vector<engine::Ref<ReelBlock>> blocks;
    size_t endedCount = 0;
    engine::Tween tween;
    engine::Event<> completed;

    ENGINE_CLASS(ReelTextField, (engine::RectComponent), (blocks))
};

}  // namespace ui
