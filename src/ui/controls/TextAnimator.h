#pragma once

#include "engine/routines/Routine.h"
#include "engine/text/Text.h"

namespace ui {

// Types the text on the same object, letter by letter, even while the game is paused. With a TextLimiter it
// reveals the letters instead of changing the text.
class TextAnimator : public engine::Component {
public:
    // Types the text of SetText(), or that of the label. Call it once per text: earlier calls aren't stopped.
    void Animate();
    void SetText(const std::string& value);
    // The line that is being typed, from 0. Only updated with a TextLimiter.
    int GetCurrentLine() const { return currentLine; }

    // Raised when the text gets higher, begins a new line, or is complete.
    engine::Event<engine::Text&> TextUpdate;
    engine::Event<> TextAnimationComplete;

    void OnEnabled() override;

private:
    engine::Routine Type();
    // These two show the text up to the letter at "place", which is still faint.
    void ShowStep();
    void ShowLimitedStep();
    void ShowAll();

    // Returns the position of the next letter to type. Tags are skipped together with their content.
    size_t FindNext(size_t from) const;
    // Returns the text typed so far. startsLine breaks the line before the current word, which won't fit.
    std::string MakeStepText(bool startsLine) const;
    bool DoesWordGoToNewLine();
    size_t FindWordStart() const;

    bool animateOnEnableMode = false;
    bool fullAnimationTimeMode = true;
    float fullAnimationTime = 1;
    float everySymbolAnimationTime = 0.025f;

    engine::Ref<engine::Text> label;
    engine::Ref<engine::TextLimiter> limiter;
    std::u32string text;
    size_t place = 0;  // index of the newest letter, which is still faint
    float lastHeight = 0;
    int currentLine = 0;

    ENGINE_CLASS(TextAnimator, (engine::Component),
                 (animateOnEnableMode, fullAnimationTimeMode, fullAnimationTime, everySymbolAnimationTime,
                  Animate, SetText))
};

}  // namespace ui
