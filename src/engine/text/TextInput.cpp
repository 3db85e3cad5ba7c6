/*
 * Edits a text of code points with a caret and an anchor, between which the selection lies. An
 * edit that goes through leaves both at the same place, and MoveTo() brings the anchor along
 * unless the selection is being extended. Steps and deletions without a selection go by whole
 * letters, so a mark isn't torn from its base.
 */
#include "engine/text/TextInput.h"

#include <algorithm>

#include "base/text/Utf.h"
#include "engine/text/TextCharacters.h"

namespace engine {

bool TextInput::SetText(std::string_view utf8) {
    std::u32string characters = base::ToUtf32(utf8);
    const bool changed = characters != text;
    text = std::move(characters);
    caret = anchor = text.size();
    return changed;
}

std::string TextInput::GetText() const { return base::ToUtf8(text); }

std::string TextInput::GetSelectedText() const {
    return base::ToUtf8(
        std::u32string_view(text).substr(GetSelectionStart(), GetSelectionEnd() - GetSelectionStart()));
}

bool TextInput::Insert(std::string_view utf8) {
    // Works on a copy without the selection, so the validator and the limit don't see the replaced
    // characters. With a limit of 5 and two characters of "abcde" selected, pasting "xyz" inserts
    // "xy".
    std::u32string edited = text;
    size_t place = GetSelectionStart();
    edited.erase(place, GetSelectionEnd() - place);
    bool accepted = false;
    while (!utf8.empty()) {
        char32_t character = base::TakeCodePoint(utf8);
        // Texts from documents also have these separators between their lines.
        constexpr char32_t nextLine = 0x85, lineSeparator = 0x2028, paragraphSeparator = 0x2029;
        if (character == nextLine || character == lineSeparator || character == paragraphSeparator)
            character = '\n';
        const bool isControl = character < 0x20 || (character >= 0x7F && character < 0xA0);
        // Of a CR LF pair only the LF can remain, so it gives one line end.
        if (isControl && !(character == '\n' && multiLine)) continue;
        if (characterLimit != 0 && edited.size() >= characterLimit) break;
        if (validator) character = validator(edited, place, character);
        if (character == 0) continue;
        edited.insert(place++, 1, character);
        accepted = true;
    }
    // If no character is accepted, the selection stays.
    if (!accepted) return false;
    // Typing "a" over a selected "a" moves the caret, but is no change.
    const bool changed = edited != text;
    text = std::move(edited);
    caret = anchor = place;
    return changed;
}

bool TextInput::DeleteBackward() {
    if (caret != anchor) return Erase(GetSelectionStart(), GetSelectionEnd());
    // With the caret at 0 the range is empty, and Erase() returns false.
    return Erase(LetterStart(text, caret), caret);
}

bool TextInput::DeleteForward() {
    if (caret != anchor) return Erase(GetSelectionStart(), GetSelectionEnd());
    return caret < text.size() && Erase(caret, LetterEnd(text, caret));
}

void TextInput::MoveTo(size_t place, bool select) {
    caret = std::min(place, text.size());
    if (!select) anchor = caret;
}

void TextInput::MoveLeft(bool select) {
    // Without "select", an existing selection collapses to its left end instead of the caret
    // moving by a letter.
    MoveTo(!select && caret != anchor ? GetSelectionStart() : LetterStart(text, caret), select);
}

void TextInput::MoveRight(bool select) {
    if (!select && caret != anchor)
        MoveTo(GetSelectionEnd());
    else
        MoveTo(caret < text.size() ? LetterEnd(text, caret) : caret, select);
}

void TextInput::SelectAll() {
    anchor = 0;
    caret = text.size();
}

bool TextInput::Erase(size_t from, size_t to) {
    text.erase(from, to - from);
    caret = anchor = from;
    return from != to;
}

}  // namespace engine
