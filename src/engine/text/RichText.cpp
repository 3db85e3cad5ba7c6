/*
 * Splits marked-up UTF-8 into plain characters, runs of equal style, sprites and links. Parser
 * walks the text and either applies a tag or copies one code point; MarkupReader checks the syntax
 * of a tag, and knownTags says what it does to the style. Each kept character also records its
 * position in the source with tags counted, so both forms of the text can be matched. CutWithDots
 * shortens such a result and keeps its lists consistent.
 */
#include "engine/text/RichText.h"

#include <algorithm>
#include <array>
#include <charconv>
#include <utility>

#include "base/text/Utf.h"
#include "engine/text/TextCharacters.h"

namespace engine {

namespace {

// A tag with a larger size than this is shown as plain text, because players may write tags, too.
constexpr float largestLength = 10000;

bool ReadColor(std::string_view value, TextStyle& style) {
    const std::optional<Color8> color = ParseColor(value);
    if (color) style.color = color;
    return color.has_value();
}

// Leaves the length unchanged when it returns false.
bool ReadLength(std::string_view value, TextLength& length) {
    float number = 0;
    const char* end = value.data() + value.size();
    const auto [stop, error] = std::from_chars(value.data(), end, number, std::chars_format::fixed);
    // The range test is negated so that it also refuses NaN, for which both comparisons are false.
    if (error != std::errc() || !(number >= 0 && number <= largestLength)) return false;
    const std::string_view unit(stop, end);
    // For example, "150%" and "1.5em" both give {1.5, 0}, which is 30 at a font size of 20, while
    // "20" and "20px" give {0, 20} at any font size.
    if (unit == "em")
        length = {number, 0};
    else if (unit == "%")
        length = {number / 100, 0};
    else if (unit.empty() || unit == "px")
        length = {0, number};
    else
        return false;
    return true;
}

struct Tag {
    std::string_view name;
    // Applies the tag to the style. Returns false for an invalid value.
    bool (*open)(std::string_view value, TextStyle& style, RichText& text);
    // Restores only what the tag has changed, because tags may end in any order.
    void (*close)(TextStyle& style, const TextStyle& before);
};

// The position of a tag in this table also selects its stack in Parser::before.
constexpr Tag knownTags[] = {
    {"color", [](std::string_view value, TextStyle& style, RichText&) { return ReadColor(value, style); },
     [](TextStyle& style, const TextStyle& before) { style.color = before.color; }},
    {"b",
     [](std::string_view value, TextStyle& style, RichText&) {
         // The style may be changed before the value is checked, because TakeTag passes a copy and
         // drops it when this returns false.
         style.bold = true;
         return value.empty();
     },
     [](TextStyle& style, const TextStyle& before) { style.bold = before.bold; }},
    {"u",
     [](std::string_view value, TextStyle& style, RichText&) {
         style.underline = true;
         return value.empty();
     },
     [](TextStyle& style, const TextStyle& before) { style.underline = before.underline; }},
    {"size",
     [](std::string_view value, TextStyle& style, RichText&) { return ReadLength(value, style.size); },
     [](TextStyle& style, const TextStyle& before) { style.size = before.size; }},
    {"mspace",
     [](std::string_view value, TextStyle& style, RichText&) { return ReadLength(value, style.monospace); },
     [](TextStyle& style, const TextStyle& before) { style.monospace = before.monospace; }},
    {"link",
     [](std::string_view value, TextStyle& style, RichText& text) {
         // Checked before the link is added, because the text, unlike the style, is not a copy
         // that can be dropped.
         if (value.empty()) return false;
         style.link = static_cast<int>(text.links.size());
         text.links.emplace_back(value);
         return true;
     },
     [](TextStyle& style, const TextStyle& before) { style.link = before.link; }},
    {"sprite",
     [](std::string_view value, TextStyle&, RichText& text) {
         if (value.empty()) return false;
         // The place is the index that the sprite's character is about to get; TakeTag appends
         // that character right after the tag is counted.
         text.sprites.push_back({text.characters.size(), std::string(value)});
         return true;
     },
     [](TextStyle&, const TextStyle&) {}},
};

// A tag as it stands between "<" and ">".
struct Markup {
    std::string_view name, value;
    bool closes = false;
    size_t length = 0;
};

class MarkupReader {
public:
    // The text must begin with "<", which is skipped here but still counts towards the length.
    explicit MarkupReader(std::string_view text) : all(text), rest(text.substr(1)) {}

    std::optional<Markup> Read() {
        Markup markup;
        markup.closes = Skip("/");
        markup.name = TakeWhile([](char c) { return c >= 'a' && c <= 'z'; });
        // A sprite needs a blank and "name=" before its value, other tags just "=". A sprite tag
        // written with "=Gold" therefore fails at the equals sign and stays text.
        const bool hasValue =
            markup.name == "sprite" && !markup.closes ? SkipBlanks() && Skip("name=") : Skip("=");
        if (hasValue && (markup.closes || !TakeValue(markup.value))) return std::nullopt;
        SkipBlanks();
        if (!markup.closes) Skip("/");
        if (!Skip(">")) return std::nullopt;
        markup.length = all.size() - rest.size();
        return markup;
    }

private:
    bool Skip(std::string_view expected) {
        if (!rest.starts_with(expected)) return false;
        rest.remove_prefix(expected.size());
        return true;
    }

    bool SkipBlanks() {
        return !TakeWhile([](char c) { return c == ' '; }).empty();
    }

    template <class Accepts>
    std::string_view TakeWhile(Accepts accepts) {
        const auto end = std::find_if_not(rest.begin(), rest.end(), accepts);
        const std::string_view taken = rest.substr(0, static_cast<size_t>(end - rest.begin()));
        rest.remove_prefix(taken.size());
        return taken;
    }

    // A quoted value may contain blanks and angle brackets, and may be empty; it is then up to the
    // tag to refuse it. An unquoted value must have at least one character.
    bool TakeValue(std::string_view& value) {
        if (Skip("\"")) {
            value = TakeWhile([](char c) { return c != '"' && c != '\n'; });
            return Skip("\"");
        }
        value = TakeWhile([](char c) { return c != ' ' && c != '>' && c != '<' && c != '"' && c != '\n'; });
        // The slash of a tag that closes itself, as in "<sprite name=Gold/>", isn't part of the value.
        if (value.ends_with('/') && rest.starts_with('>')) value.remove_suffix(1);
        return !value.empty();
    }

    std::string_view all, rest;
};

class Parser {
public:
    explicit Parser(std::string_view utf8) : rest(utf8) {
        text.characters.reserve(utf8.size());
        text.written.reserve(utf8.size() + 1);
        // A first run always exists, so Append can compare with the last one without checking for
        // an empty list.
        text.runs.push_back({0, {}});
    }

    RichText Parse(bool tags) {
        while (!rest.empty()) {
            // A failed TakeTag has consumed nothing, so the "<" is then copied like any other
            // character.
            if (tags && rest.front() == '<' && TakeTag()) continue;
            const char32_t character = base::TakeCodePoint(rest);
            Count(character);
            Append(character);
        }
        text.written.push_back(count);
        // The text is a member and wouldn't be moved implicitly. The parser is spent after this.
        return std::move(text);
    }

private:
    void Count(char32_t character) {
        ++count.place;
        if (character != ' ') ++count.visible;
    }

    void Append(char32_t character) {
        // Runs begin with a character and not with a tag, so tags that have no characters between
        // them leave no empty runs.
        if (text.runs.back().style != style) {
            // This replaces the initial run when the text starts with a tag: a bold "Hi" followed
            // by " x" gives runs at 0 and 2, not an extra one at 0.
            if (text.runs.back().first == text.characters.size()) text.runs.pop_back();
            text.runs.push_back({text.characters.size(), style});
        }
        text.characters += character;
        // Count has already included this character, hence the 1 less. In "a b" after a bold tag
        // of three characters, "a" gets place 3 and visible 4, the space 4 and 4, "b" 5 and 5, and
        // the end 6 and 5.
        text.written.push_back({count.place - 1, count.visible});
    }

    bool TakeTag() {
        const std::optional<Markup> markup = MarkupReader(rest).Read();
        if (!markup) return false;
        const auto tag = std::find_if(std::begin(knownTags), std::end(knownTags),
                                      [&](const Tag& known) { return known.name == markup->name; });
        if (tag == std::end(knownTags)) return false;

        const size_t spritesBefore = text.sprites.size();
        std::vector<TextStyle>& opened = before[static_cast<size_t>(tag - std::begin(knownTags))];
        if (markup->closes) {
            // An end tag without an open one has no effect, but is still removed from the text.
            if (!opened.empty()) {
                tag->close(style, opened.back());
                opened.pop_back();
            }
        } else {
            TextStyle changed = style;
            if (!tag->open(markup->value, changed, text)) return false;
            // Keeps the style from before the tag for its end tag. A sprite changes no style, so
            // it has nothing to restore.
            if (tag->name != "sprite") opened.push_back(std::exchange(style, changed));
        }
        // The characters of the tag are counted although they are dropped, because places refer to
        // the text as written.
        std::string_view skipped = rest.substr(0, markup->length);
        rest.remove_prefix(markup->length);
        while (!skipped.empty()) Count(base::TakeCodePoint(skipped));
        if (text.sprites.size() > spritesBefore) Append(spriteCharacter);
        return true;
    }

    RichText text;
    std::string_view rest;
    // The count of characters up to this point.
    RichText::Written count{};
    TextStyle style;
    // For each kind of tag, the styles to return to when its open tags end.
    std::array<std::vector<TextStyle>, std::size(knownTags)> before;
};

}  // namespace

RichText ParseRichText(std::string_view utf8) { return Parser(utf8).Parse(true); }
RichText PlainText(std::string_view utf8) { return Parser(utf8).Parse(false); }

// The end must not be beyond the last character. Cutting "Hello world" at 6 also drops the space,
// so 5 letters and the dots remain, with 7 entries in written.
RichText CutWithDots(RichText text, size_t end) {
    while (end > 0 && IsBlank(text.characters[end - 1])) --end;
    text.characters.resize(end);
    text.characters += U'\u2026';
    // The entry of the first removed character now belongs to the dots, and its copy marks the end
    // of the text.
    text.written.resize(end + 1);
    text.written.push_back(text.written.back());
    // The first run stays even if nothing is left before the dots, because a text needs at least
    // one run. The dots take the style of the last run that remains.
    std::erase_if(text.runs, [end](const RichText::Run& run) { return run.first > 0 && run.first >= end; });
    std::erase_if(text.sprites, [end](const RichText::Sprite& sprite) { return sprite.place >= end; });
    return text;
}

uint32_t CountVisible(std::string_view utf8) { return PlainText(utf8).written.back().visible; }

}  // namespace engine
