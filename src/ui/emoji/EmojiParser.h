#pragma once

#include <memory>
#include <string>
#include <string_view>
#include <vector>

#include "engine/resources/Asset.h"

namespace ui {

// The regular expressions for emoji. They extend over several lines, and white space in them is ignored.
class EmojiPatterns : public engine::Asset {
public:
    std::vector<std::string> emoji_Regex;
    // Matches emoji that are replaced with their fully-qualified form before emoji_Regex is applied.
    std::vector<std::string> qualified_Regex;

private:
    ENGINE_CLASS(EmojiPatterns, (engine::Asset), (emoji_Regex, qualified_Regex))
};

// Finds the emoji in a text and replaces them with sprites. Several threads may use the same parser.
class EmojiParser {
public:
    explicit EmojiParser(const EmojiPatterns& patterns);
    ~EmojiParser();

    struct Emoji {
        std::string emoji;
        std::string name;  // the sprite's name
    };
    struct Result {
        std::string text;
        std::vector<Emoji> emojies;
        // The number of emoji in a text that contains nothing else, and otherwise 0.
        int singleEmojiCount = 0;
    };
    // Invalid UTF-8 in the source is replaced. The rest of the text is processed as usual.
    Result Replace(std::string_view source) const;

    // Returns the name of the sprite for an emoji that consists of several characters.
    static std::string GetEmojiHex(std::string_view emoji);

private:
    struct Expressions;

    std::unique_ptr<Expressions> expressions;
};

}  // namespace ui
