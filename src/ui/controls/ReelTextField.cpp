/*
 * Shows a number on reels that spin to their digits. The field splits the number into one digit
 * per block, and each block runs its own tween, which moves a strip of labels and rewrites their
 * digits. A block that stops reports to the field above it, which counts these reports and, after
 * the last one, plays a punch and calls the completion event.
 */
#include "ui/controls/ReelTextField.h"

#include <algorithm>
#include <cmath>
#include <stdexcept>

#include "engine/routines/Routines.h"
#include "engine/tweens/Shortcuts.h"
#include "engine/types/DefineType.h"

namespace ui {

ENGINE_TYPE(ReelBlock);
ENGINE_TYPE(ReelTextField);

void ReelBlock::OnEnabled() {
    // Without a running spin, the strip is reset first, so a pending spin starts from 0.
    if (!spin.IsActive()) Turn(0, 0);
    if (std::exchange(needStart, false)) StartAnimation();
}

void ReelBlock::Set(int digit, float seconds) {
    value = digit;
    duration = seconds;
    needStart = !GetSceneObject().IsActiveInHierarchy();
    if (!needStart) StartAnimation();
}

void ReelBlock::StartAnimation() {
    spin.Kill();
    // The digit that is visible now, from which the spin starts.
    const int first = lastTopValue + (container->GetAnchoredPosition().y > partsHeight / 2 ? 1 : 0);
    int turns = std::max(static_cast<int>(duration / turnDuration), 0);
    // Adds 1 to 10 turns so that the spin ends on the value. From 3 to 7 with 11 turns, the
    // remainder is 2, which makes 14 turns, and 3 + 14 ends in 7. The inner + 10 is needed because
    // % keeps the sign of a negative number. If the digit is visible already and the duration is
    // 0, this gives a full 10 turns.
    turns += 1 + ((value - first - turns - 1) % 10 + 10) % 10;
    spin = engine::TweenValue(this, 0, static_cast<float>(turns), static_cast<float>(turns) * turnDuration,
                              [this, first](float done) { Turn(first, done); })
               .SetEase(ease)
               .OnComplete(this, [this] {
                   // Cleared before the field is told, because the completion event may start a
                   // new spin, whose handle would be lost if this came later.
                   spin = {};
                   auto* field =
                       GetSceneObject().FindComponentAbove<ReelTextField>(engine::Look::InactiveToo);
                   if (field) field->MarkEndOfBlock(*this);
               });
}

void ReelBlock::Turn(int first, float turns) {
    // The strip moves up by one label per turn. At the start of the next turn it jumps back, with new digits.
    const float whole = std::max(std::ceil(turns) - 1, 0.0f);
    // Using ceil - 1 instead of floor lets a whole number of turns end with the second label in
    // view: 14 turns give 13 and an offset of one full label, while 13.25 gives 13 and a quarter.
    ShowDigits((first + static_cast<int>(whole)) % 10);
    container->SetAnchoredPosition({container->GetAnchoredPosition().x, (turns - whole) * partsHeight});
}

void ReelBlock::ShowDigits(int top) {
    lastTopValue = top;
    for (size_t i = 0; i < textFields.size(); ++i)
        textFields[i]->SetText(std::to_string((top + static_cast<int>(i)) % 10));
}

// For 42 and four blocks, this returns "0042". The value must not be negative, as the callers take
// each character for a digit.
std::string ReelTextField::ParseValue(int value) const {
    const std::string digits = std::to_string(value);
    if (digits.size() > blocks.size()) throw std::invalid_argument(" Нужно больше блоков для этого числа! ");
    return std::string(blocks.size() - digits.size(), '0') + digits;
}

void ReelTextField::Set(int value, engine::Event<> onComplete, float duration) {
    // Parsed first, so a number that is too long throws before the state of the field changes.
    const std::string digits = ParseValue(value);
    completed = std::move(onComplete);
    endedCount = 0;
    engine::StartRoutine(*this, [this, digits, duration]() -> engine::Routine {
        for (size_t i = 0; i < blocks.size(); ++i) {
            // With a duration of 1, the third reel starts after about 0.6 seconds and is given 6
            // seconds, so the reels stop from first to last.
            blocks[i]->Set(digits[i] - '0', duration + 2.5f * static_cast<float>(i));
            co_await engine::Seconds(0.3);
        }
    });
}

void ReelTextField::Init(int value) {
    const std::string digits = ParseValue(value);
    endedCount = 0;
    for (size_t i = 0; i < blocks.size(); ++i) blocks[i]->Set(digits[i] - '0', 0);
}

void ReelTextField::MarkEndOfBlock(const ReelBlock& block) {
    // Only blocks in the list count, since a block reports to whichever field it finds above it.
    if (std::ranges::find(blocks, &block, &engine::Ref<ReelBlock>::Get) == blocks.end()) return;
    if (++endedCount != blocks.size()) return;
    tween = engine::PunchScale(&GetRect(), glm::vec3(0.1f), 0.35f);
    completed();
}

}  // namespace ui
