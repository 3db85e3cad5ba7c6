#pragma once

#include "engine/routines/Routine.h"
#include "engine/text/Text.h"

namespace ui {

// Types the text beside it, letter by letter, also while the game stands still. With a TextLimiter it drives
// that, and leaves the text alone.
class TextAnimator : public engine::Component {
public:
    // One call for each text. Without SetText it is the one that the label has.
    void Animate();
    void SetText(const std::string& value);
    // From 0: the one that is being typed, where a TextLimiter shows the text.
    int GetCurrentLine() const { return currentLine; }

    // The text has got higher, begun a line, or ended.
    engine::Event<engine::Text&> TextUpdate;
    engine::Event<> TextAnimationComplete;

    void OnEnabled() override;

private:
    engine::Routine Type();
    // Both show what is typed up to the letter that is faint.
    void ShowStep();
    void ShowLimitedStep();
    void ShowAll();

    // The next letter, behind a tag with all that it holds.
    size_t FindNext(size_t from) const;
    // The step's text. A word that won't fit begins a line of its own from the start.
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
    size_t place = 0;  // of the faint letter
    float lastHeight = 0;
    int currentLine = 0;

    ENGINE_CLASS(TextAnimator, (engine::Component),
                 (animateOnEnableMode, fullAnimationTimeMode, fullAnimationTime, everySymbolAnimationTime,
                  Animate, SetText))
};

}  // namespace ui
