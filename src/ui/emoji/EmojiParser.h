#pragma once

#include <memory>
#include <string>
#include <string_view>
#include <vector>

#include "engine/resources/Asset.h"

namespace ui {

// What an emoji is, as regular expressions over several lines, in which blanks mean nothing.
class EmojiPatterns : public engine::Asset {
public:
    std::vector<std::string> emoji_Regex;
    // Finds what EmojiParser writes in its full form first.
    std::vector<std::string> qualified_Regex;

private:
    ENGINE_CLASS(EmojiPatterns, (engine::Asset), (emoji_Regex, qualified_Regex))
};

// Finds the emoji of a text and puts sprites in their places. Several threads may use one.
class EmojiParser {
public:
    explicit EmojiParser(const EmojiPatterns& patterns);
    ~EmojiParser();

    struct Emoji {
        std::string emoji;
        std::string name;  // of its sprite
    };
    struct Result {
        std::string text;
        std::vector<Emoji> emojies;
        // How many there are in a text of nothing else, or 0.
        int singleEmojiCount = 0;
    };
    // A text that isn't UTF-8 loses only what isn't.
    Result Replace(std::string_view source) const;

    // The name of a sprite that stands for several characters.
    static std::string GetEmojiHex(std::string_view emoji);

private:
    struct Expressions;

    std::unique_ptr<Expressions> expressions;
};

}  // namespace ui
