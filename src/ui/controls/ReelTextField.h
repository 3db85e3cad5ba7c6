#pragma once

#include <vector>

#include "engine/canvas/RectTransform.h"
#include "engine/text/Text.h"
#include "engine/tweens/Curve.h"
#include "engine/tweens/Tween.h"

namespace ui {

// One digit of the ReelTextField above: a strip with two or three labels, whose second one is seen when it
// stops.
class ReelBlock : public engine::Component {
public:
    // Spins for about so many seconds, at least one digit, to this one. When it is switched off it waits
    // until it is on.
    void Set(int digit, float seconds);

    void OnEnabled() override;
    void OnDestroyed() override { spin.Kill(); }

private:
    void StartAnimation();
    void ShowDigits(int top);
    // Of its turns so many are done.
    void Turn(int first, float turns);

    std::vector<engine::Ref<engine::Text>> textFields;
    engine::Ref<engine::RectTransform> container;
    float partsHeight = 60;                            // of one digit
    float turnDuration = 0.0835f;                      // of one digit, in seconds
    engine::Curve ease{{{0, 0, 1, 1}, {1, 1, 1, 1}}};  // of a whole spin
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
    // The shortest way, all at once.
    void Init(int value);
    // For its blocks: one has stopped.
    void MarkEndOfBlock(const ReelBlock& block);

    void OnDestroyed() override { tween.Kill(); }

private:
    // The digits, the highest first.
    std::string ParseValue(int value) const;

    std::vector<engine::Ref<ReelBlock>> blocks;
    size_t endedCount = 0;
    engine::Tween tween;
    engine::Event<> completed;

    ENGINE_CLASS(ReelTextField, (engine::RectComponent), (blocks))
};

}  // namespace ui
