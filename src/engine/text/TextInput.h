#pragma once

#include <cstddef>
#include <functional>
#include <string>
#include <string_view>

namespace engine {

// Checks a character before it is inserted at a place, in code points. Returns the character to insert, which
// may be another one, or 0 to refuse it.
using TextValidator = std::function<char32_t(std::u32string_view text, size_t place, char32_t character)>;

// The text, caret and selection of an input field, without graphics. Edits return whether the text changed.
class TextInput {
public:
    TextValidator validator;
    // In code points; 0 for no limit.
    size_t characterLimit = 0;
    // Whether line ends are accepted.
    bool multiLine = false;

    // Replaces everything without asking the validator; the caret goes to the end.
    bool SetText(std::string_view utf8);
    std::string GetText() const;
    const std::u32string& GetCharacters() const { return text; }

    size_t GetCaret() const { return caret; }
    size_t GetSelectionStart() const { return caret < anchor ? caret : anchor; }
    size_t GetSelectionEnd() const { return caret < anchor ? anchor : caret; }
    std::string GetSelectedText() const;

    // Replaces the selection by typed or pasted characters, as far as they are accepted.
    bool Insert(std::string_view utf8);
    // Deletes the selection, else the letter before or after the caret.
    bool DeleteBackward();
    bool DeleteForward();

    // With "select", the other end of the selection stays where it is.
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
