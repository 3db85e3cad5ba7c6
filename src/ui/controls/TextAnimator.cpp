/*
 * Types a label's text letter by letter. Animate() finds the label and an optional limiter and
 * starts the routine Type(), which moves "place" forward with FindNext() and shows each step.
 * Without a limiter, a step rewrites the label and breaks the line early before a word that won't
 * fit. With one, the label gets the whole text at once and only the visible count grows. SetText()
 * belongs before Animate(), which falls back on the label's own text while "text" is empty.
 */
#include "ui/controls/TextAnimator.h"

#include <fmt/format.h>

#include <algorithm>
#include <cmath>

#include "base/text/Utf.h"
#include "engine/Engine.h"
#include "engine/routines/Routines.h"
#include "engine/types/DefineType.h"
#include "foundation/formatting/Utils.h"

namespace ui {

ENGINE_TYPE(TextAnimator);

namespace {

bool IsSame(float a, float b) { return std::abs(a - b) < 1e-3f; }

constexpr std::u32string_view blanks = U" \n";

bool IsBlank(char32_t letter) { return blanks.find(letter) != blanks.npos; }

// Returns the end of the tag that begins at this position, or the position itself if there is none.
size_t FindTagEnd(const std::u32string& text, size_t from) {
    if (from >= text.size() || text[from] != U'<') return from;
    const size_t end = text.find(U'>', from);
    return end == text.npos ? from : end + 1;
}

}  // namespace

void TextAnimator::OnEnabled() {
    if (animateOnEnableMode) Animate();
}

void TextAnimator::SetText(const std::string& value) { text = base::ToUtf32(value); }

void TextAnimator::Animate() {
    if (!GetSceneObject().IsActiveInHierarchy()) return;
    label = GetSceneObject().FindComponent<engine::Text>();
    limiter = GetSceneObject().FindComponent<engine::TextLimiter>();
    // The text is kept afterwards, so a second call types it again even if the label was changed
    // meanwhile.
    if (text.empty()) text = base::ToUtf32(label->GetText());
    lastHeight = label->GetPreferredSize(1);
    currentLine = 0;
    if (limiter) {
        label->SetText(base::ToUtf8(text));
        limiter->SetVisible(0);
        limiter->SetLastAlpha(128);
    } else {
        label->SetText("");
    }
    engine::StartRoutine(*this, [this] { return Type(); });
}

engine::Routine TextAnimator::Type() {
    // Tags and blanks count too, and the minimum of 1 avoids a division by zero. With a full time
    // of 1 second, 40 characters give 0.025 seconds a step.
    const auto count = static_cast<float>(std::max(text.size(), size_t(1)));
    const float seconds = fullAnimationTimeMode ? fullAnimationTime / count : everySymbolAnimationTime;
    // An absolute time that grows by a fixed amount, so late frames don't add up.
    double due = engine::Engine::Get().time.realSeconds;
    // Begins with the second letter, so the first one appears together with it.
    place = FindNext(0);
    if (place == 0) place = FindNext(1);
    while (place < text.size()) {
        limiter ? ShowLimitedStep() : ShowStep();
        due += seconds;
        // If a frame takes longer than a letter, the next letter follows without a wait.
        const double rest = due - engine::Engine::Get().time.realSeconds;
        if (rest > 0) co_await engine::RealSeconds(rest);
        place = FindNext(place + 1);
    }
    ShowAll();
    TextUpdate(*label);
    TextAnimationComplete();
}

size_t TextAnimator::FindNext(size_t from) const {
    // Repeats for tags that follow each other directly. From 0, a tag of 3 characters, 2 letters
    // inside it and a closing tag of 4 lead to position 9.
    for (size_t end = FindTagEnd(text, from); end != from; end = FindTagEnd(text, from)) {
        // A tag is skipped together with its content, or alone if it isn't closed.
        const size_t nameEnd = text.find_first_of(U" =>", from);
        const std::u32string closing = U"</" + text.substr(from + 1, nameEnd - from - 1) + U">";
        const size_t close = text.find(closing, end);
        from = close == text.npos ? end : close + closing.size();
    }
    return from;
}

void TextAnimator::ShowStep() {
    const bool startsLine = DoesWordGoToNewLine();
    label->SetText(MakeStepText(startsLine));
    const float height = label->GetPreferredSize(1);
    if (startsLine || !IsSame(height, lastHeight)) TextUpdate(*label);
    lastHeight = height;
}

// Only this copy gets the line break. In "Hello world" at place 6, the blank at 5 is replaced by
// it. The first word has no blank before it, so there the break is inserted in front.
std::string TextAnimator::MakeStepText(bool startsLine) const {
    const std::string color = foundation::Utils::HexConverter(label->GetColor(), 0.6f);
    std::u32string typed = text.substr(0, place);
    const size_t word = FindWordStart();
    if (startsLine && word > 0)
        typed[word - 1] = U'\n';
    else if (startsLine)
        typed.insert(0, 1, U'\n');
    return fmt::format("{}<color={}>{}</color>", base::ToUtf8(typed), color,
                       base::ToUtf8(text.substr(place, 1)));
}

// Returns the position after the last blank that isn't part of a tag.
size_t TextAnimator::FindWordStart() const {
    size_t start = 0;
    for (size_t i = 0; i < place; ++i) {
        if (const size_t end = FindTagEnd(text, i); end != i)
            i = end - 1;
        else if (IsBlank(text[i]))
            start = i + 1;
    }
    return start;
}

// Compares the height with the word typed up to "place" to that with the whole word. This leaves
// the measured text in the label, so ShowStep() has to set the real one afterwards.
bool TextAnimator::DoesWordGoToNewLine() {
    if (IsBlank(text[place])) return false;
    const std::string step = MakeStepText(false);
    const size_t end = std::min(text.find_first_of(blanks, place), text.size());
    label->SetText(step);
    const float height = label->GetPreferredSize(1);
    label->SetText(step + base::ToUtf8(text.substr(place + 1, end - place - 1)));
    return !IsSame(height, label->GetPreferredSize(1));
}

void TextAnimator::ShowLimitedStep() {
    const auto typed = text.begin() + static_cast<ptrdiff_t>(place) + 1;
    // Counts the characters up to and including "place" except spaces: 2 for "a b" at place 2.
    limiter->SetVisible(
        static_cast<int>(std::count_if(text.begin(), typed, [](char32_t one) { return one != U' '; })));
    if (currentLine + 1 >= label->GetLineCount()) return;
    // Moves on by one line at most, and just when the newest letter is the first of the next line.
    if (label->GetFirstCharacter(currentLine + 1) != static_cast<int>(place)) return;
    ++currentLine;
    TextUpdate(*label);
}

void TextAnimator::ShowAll() {
    if (limiter)
        limiter->SetVisible(static_cast<int>(text.size()) + 1);
    else
        label->SetText(base::ToUtf8(text));
}

}  // namespace ui
