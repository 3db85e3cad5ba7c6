#pragma once

#include <cstddef>
#include <functional>
#include <string>
#include <string_view>

namespace engine {

// Judges one character that is to go into a text at a place, all in code points: the character that goes in,
// perhaps another one, or 0 to refuse it.
using TextValidator = std::function<char32_t(std::u32string_view text, size_t place, char32_t character)>;

// A text being edited: its caret and selection, without
// a picture. Each edit returns whether the text changed.
class TextInput {
public:
    TextValidator validator;
    // In code points; 0 for no limit.
    size_t characterLimit = 0;
    // Without it line ends are refused.
    bool multiLine = false;

    // Replaces everything without asking the validator; the caret goes to the end.
    bool SetText(std::string_view utf8);
    std::string GetText() const;
    const std::u32string& GetCharacters() const { return text; }

    size_t GetCaret() const { return caret; }
    size_t GetSelectionStart() const { return caret < anchor ? caret : anchor; }
    size_t GetSelectionEnd() const { return caret < anchor ? anchor : caret; }
    std::string GetSelectedText() const;

    // Puts typed or pasted characters in the place of the selection, each that is accepted.
    bool Insert(std::string_view utf8);
    // Deletes the selection, else the letter before or after the caret.
    bool DeleteBackward();
    bool DeleteForward();

    // `select` keeps the other end of the selection where it is.
    void MoveTo(size_t place, bool select = false);
    void MoveLeft(bool select = false);
    void MoveRight(bool select = false);
    void SelectAll();

private:
    bool Erase(size_t from, size_t to);

    std::u32string text;
    size_t caret = 0;
    // The end of the selection that stays; the caret itself when nothing is selected.
    size_t anchor = 0;
};

}  // namespace engine
