/*
 * Parses the text of an art table into entries. Lines without indentation are either settings,
 * which hold for all entries below them, or heads that open a block; indented lines add animations
 * to that block. A block is only kept as text until the next head, setting or the end of the table
 * closes it, and then each of its names becomes an entry with a copy of the settings of that
 * moment. Every fault throws a TableError with the number of the line to blame, so the first one
 * ends the reading.
 */
#include "ArtTable.h"

#include <fmt/format.h>

#include <algorithm>
#include <cctype>
#include <map>
#include <optional>
#include <set>
#include <utility>

#include "base/text/ParseNumber.h"

namespace art {
namespace {

using tables::Cut;
using tables::Trim;

// Both ends of the range belong to it. A number outside is treated like text that is no number, so
// callers have one failure to handle.
std::optional<int> ParseNumber(std::string_view text, int from, int to, int base = 10) {
    const auto number = ::base::ParseNumber<int>(text, base);
    return number && *number >= from && *number <= to ? number : std::nullopt;
}

// The text is hexadecimal, as red, green and blue: FF8000 gives 255, 128 and 0. The color is
// always opaque.
std::optional<Pixel> ParseColor(std::string_view text) {
    const auto color = ParseNumber(text, 0, 0xFFFFFF, 16);
    if (!color) return {};
    return Pixel{uint8_t(*color >> 16), uint8_t(*color >> 8), uint8_t(*color), 255};
}

bool IsName(std::string_view text) {
    // isalnum is undefined for negative values, which the bytes of an emoji can have as char;
    // hence the cast.
    const auto fits = [](char c) { return isalnum(static_cast<unsigned char>(c)) || c == '_'; };
    return !text.empty() && std::ranges::all_of(text, fits);
}

// Whether the text is a path below the folder of pictures. A typo in the table mustn't lead to other files.
bool IsPath(std::string_view text) {
    // There is no dot among these characters, so a path can't climb to a parent folder with "..",
    // nor name an extension.
    const auto fits = [](char c) {
        return isalnum(static_cast<unsigned char>(c)) ||
               std::string_view("_-+/").find(c) != std::string_view::npos;
    };
    return !text.empty() && text.front() != '/' && std::ranges::all_of(text, fits);
}

// Holds the state of one reading: the settings in force, the animations of the last "each", the
// open block and the finished entries. It is good for one table only, because Read moves the
// entries out and resets nothing.
class Reader {
public:
    std::vector<Entry> Read(std::string_view text) {
        tables::ForEachLine(text, [&](int number, bool indented, std::string_view content) {
            // Has to be set before the line is read, because Fail takes the number from here.
            line = number;
            indented ? ReadAnimation(content) : ReadHead(content);
        });
        // No further head follows the last block, so it is closed here.
        FinishBlock();
        return std::move(entries);
    }

private:
    // A line of the table, and the indented lines below it.
    struct Block {
        // The number of the head, which the entries keep and which is blamed for faults in their
        // still pictures.
        int line = 0;
        // Whether the animations are defaults for the entries below, instead of belonging to
        // names.
        bool each = false;
        std::vector<std::string> names;
        std::string path;
        // The pictures after the path, unparsed. Empty means the path itself.
        std::string still;
        std::optional<Bust> bust;
        std::optional<Pixel> dye;
        // The number and the unparsed text of each indented line.
        std::vector<std::pair<int, std::string>> animations;
        std::optional<Shape> shape;
    };

    void ReadHead(std::string_view head) {
        // The previous block must be closed before a setting can change, because its entries copy
        // the settings only now.
        FinishBlock();
        std::string_view rest = head;
        const std::string_view word = Cut(rest, ' ');
        // The word reaches to the first space, so "width: icons/width" is an entry: its first word
        // is "width:", with the colon, and no setting has that name.
        if (const auto setting = settingReaders.find(word); setting != settingReaders.end()) {
            if (!(this->*setting->second)(Trim(rest))) Fail("{} can't be \"{}\"", word, Trim(rest));
            // The block stays empty after a setting, so an indented line directly below it is
            // refused by ReadAnimation.
            return;
        }
        block.line = line;
        if (head == "each") {
            block.each = true;
            // A new "each" replaces the earlier defaults completely. Its own animations follow in
            // the next lines and get into "defaults" when the block ends.
            defaults.clear();
            return;
        }
        rest = head;
        // Cut moves "rest" behind the colon, so the names are on the left and the picture or shape
        // remains.
        std::string_view names = Cut(rest, ':');
        while (!names.empty()) ReadName(Trim(Cut(names, ',')));
        rest = Trim(rest);
        // A shape takes the whole rest of the line and leaves the path empty.
        if (rest.starts_with("round ") || rest.starts_with("symbol ")) {
            block.shape = ReadShape(rest);
            return;
        }
        // Without anything after the colon the path is empty too. Such an entry gets a frame
        // without a picture.
        block.path = Cut(rest, ' ');
        rest = Trim(rest);
        if (rest.starts_with("around ")) {
            block.bust = ReadBust(rest);
        } else if (rest.starts_with("dyed ")) {
            block.dye = ParseColor(rest.substr(rest.find(' ') + 1));
            if (!block.dye) Fail("\"{}\" is no color", rest);
        } else {
            block.still = rest;
        }
        if (!block.path.empty() && !IsPath(block.path) && !IsEmoji(block.path))
            Fail("\"{}\" is no picture", block.path);
    }

    // Reads a name, or a range of numbered names such as Archer_0..2.
    void ReadName(std::string_view name) {
        // For Archer_0..2 the dots are at 8 and the digits before them start at 7, which leaves
        // "Archer_" and the numbers 0 to 2.
        const size_t dots = name.find("..");
        if (dots == std::string_view::npos) {
            if (!IsName(name)) Fail("\"{}\" is no name", name);
            block.names.emplace_back(name);
            return;
        }
        // If there are only digits before the dots, npos + 1 wraps round to 0. The part before the
        // number is then empty and is refused below as no name.
        const size_t digits = name.substr(0, dots).find_last_not_of("0123456789") + 1;
        const auto from = ParseNumber(name.substr(digits, dots - digits), 0, 99),
                   to = ParseNumber(name.substr(dots + 2), 0, 99);
        if (!IsName(name.substr(0, digits)) || !from || !to || *from > *to) Fail("\"{}\" is no name", name);
        // Numbers are written without leading zeros, unlike those in ranges of pictures.
        for (int number = *from; number <= *to; ++number)
            block.names.push_back(fmt::format("{}{}", name.substr(0, digits), number));
    }

    // Reads "around 40 30 64" as x 40, y 30 and size 64.
    Bust ReadBust(std::string_view text) {
        const std::string_view whole = text;
        Cut(text, ' ');
        Bust bust;
        for (int* part : {&bust.x, &bust.y, &bust.size}) {
            text = Trim(text);
            // Nothing may follow the size, so a fourth number is a fault and isn't silently
            // dropped.
            if (!Store(*part, ParseNumber(Cut(text, ' '), 1, 1024)) || (part == &bust.size && !text.empty()))
                Fail("\"{}\" is no part of a picture: x, y and a size are needed", whole);
        }
        return bust;
    }

    // Reads pairs of a word and a value, such as "round 12 tint FF8000 part half". The first word
    // of the line is one of them and needs no special treatment. If a word is repeated, its last
    // value counts.
    Shape ReadShape(std::string_view text) {
        Shape shape;
        // The references lead into "shape", so storing a number through this list fills the right
        // field.
        const std::pair<std::string_view, int&> words[] = {
            {"round", shape.radius}, {"hollow", shape.hollow}, {"opacity", shape.opacity},
            {"size", shape.size},    {"line", shape.line},     {"soft", shape.soft},
            {"shade", shape.shade},  {"edge", shape.edge},     {"lip", shape.lip},
            {"gloss", shape.gloss},  {"up", shape.up},         {"down", shape.down},
            {"left", shape.left},    {"right", shape.right}};
        for (; !text.empty(); text = Trim(text)) {
            const std::string_view word = Cut(text, ' ');
            text = Trim(text);
            const std::string_view value = Cut(text, ' ');
            // Neither value is checked here. A symbol that can't be drawn leads to a warning and a
            // label when the atlas is made.
            if (word == "symbol" || word == "on") {
                (word == "on" ? shape.ground : shape.symbol) = value;
                continue;
            }
            if (word == "part") {
                if (value != "half" && value != "corner") Fail("A shape has no part \"{}\"", value);
                shape.part = value == "half" ? Shape::Part::half : Shape::Part::corner;
                continue;
            }
            if (word == "tint") {
                const auto color = ParseColor(value);
                if (!color) Fail("tint can't be \"{}\"", value);
                shape.tint = *color;
                continue;
            }
            const auto found = std::ranges::find(words, word, [](const auto& known) { return known.first; });
            if (found == std::end(words)) Fail("A shape has no \"{}\"", word);
            if (!Store(found->second, ParseNumber(value, 0, 512))) Fail("{} can't be \"{}\"", word, value);
        }
        return shape;
    }

    void ReadAnimation(std::string_view content) {
        // An "each" block has no names but may have animations, so both have to be asked.
        if (block.names.empty() && !block.each) Fail("This animation doesn't belong to an entry");
        // Parsed when the block ends, because animations of "each" use the pictures of each entry.
        block.animations.emplace_back(line, content);
    }

    // Reads "red FF0000, blue 0000FF". The list replaces the earlier one, and an empty text means
    // that the following entries have no sides.
    bool ReadSides(std::string_view text) {
        settings.sides.clear();
        while (!text.empty()) {
            std::string_view side = Trim(Cut(text, ','));
            const std::string_view name = Cut(side, ' ');
            const auto color = ParseColor(Trim(side));
            if (!IsName(name) || !color) return false;
            settings.sides.push_back({std::string(name), *color});
        }
        return true;
    }

    bool ReadShadow(std::string_view text) {
        // The setting is changed even if the word turns out wrong. That has no effect, because a
        // false result makes ReadHead throw.
        settings.cutShadow = text == "cut";
        return text == "cut" || text == "keep";
    }

    bool ReadBlack(std::string_view text) {
        settings.cutBlack = text == "cut";
        return text == "cut" || text == "keep";
    }

    bool ReadFoot(std::string_view text) {
        // With "own" the number in "foot" stays as it was; the atlas replaces it for each entry by
        // what it measures.
        settings.hasOwnFoot = text == "own";
        return settings.hasOwnFoot || Store(settings.foot, ParseNumber(text, -500, 500));
    }
    // The 0 that stands for no limit is out of range in this setting and in "high" and "width", so
    // a limit holds until another number replaces it.
    bool ReadFit(std::string_view text) { return Store(settings.fit, ParseNumber(text, 1, 1024)); }
    bool ReadHigh(std::string_view text) { return Store(settings.high, ParseNumber(text, 1, 1024)); }
    bool ReadWidth(std::string_view text) { return Store(settings.width, ParseNumber(text, 1, 1024)); }

    bool ReadOver(std::string_view text) {
        settings.base = text == "nothing" ? "" : text;
        // The base must be an entry further up. ReadHead has closed the previous block by now, so
        // even the entry directly above is known.
        return settings.base.empty() || names.contains(settings.base);
    }

    bool ReadHue(std::string_view text) { return Store(settings.hue, ParseNumber(text, 0, 359)); }

    bool ReadGrey(std::string_view text) { return ReadSwitch(settings.isGrey, text); }
    bool ReadGround(std::string_view text) { return ReadSwitch(settings.ground, text); }
    bool ReadTrim(std::string_view text) { return ReadSwitch(settings.trim, text); }
    bool ReadSoft(std::string_view text) { return ReadSwitch(settings.hasSoftSides, text); }
    bool ReadDouble(std::string_view text) { return ReadSwitch(settings.isDoubled, text); }
    bool ReadPage(std::string_view text) {
        settings.hasOwnPage = text == "own";
        return settings.hasOwnPage || text == "common";
    }
    bool ReadAlone(std::string_view text) {
        // Any word but "sprites" switches the textures for single sprites off again and has to be
        // yes or no.
        settings.hasOwnTexture = text == "sprites";
        return settings.hasOwnTexture || ReadSwitch(settings.isAlone, text);
    }

    static bool ReadSwitch(bool& target, std::string_view text) {
        target = text == "yes";
        return text == "yes" || text == "no";
    }

    // Keeps the old value if there is no new one, and tells whether there was one, so that callers
    // can store and check in one expression.
    static bool Store(int& target, std::optional<int> value) {
        target = value.value_or(target);
        return value.has_value();
    }

    // Sets "line" to earlier lines while it runs, so that errors name the right one.
    void FinishBlock() {
        const int current = line;
        if (block.each) defaults = block.animations;
        for (const std::string& name : block.names) {
            // Every name of the line gets its own copy of the settings, so later setting lines
            // don't reach it.
            Entry entry{name, block.line, settings, block.bust, block.dye, {}, {}, block.shape};
            // The entry's own animations come first, because a default is skipped if the entry
            // already has one of that name. With its own "stand", an entry takes "move" from
            // "each" but not "stand".
            for (const auto& [at, text] : block.animations) AddAnimation(entry, at, text);
            for (const auto& [at, text] : defaults) {
                const std::string_view own = std::string_view(text).substr(0, text.find(' '));
                if (std::ranges::count(entry.animations, own, &Animation::name)) continue;
                AddAnimation(entry, at, text);
            }
            if (!entry.shape) AddStill(entry);
            // The names are collected over the whole table, since "over" refers to them as well.
            if (!names.insert(name).second) Fail("{} occurs twice", name);
            entries.push_back(std::move(entry));
        }
        block = {};
        // ReadHead goes on with the new line after this, and its errors have to name that one.
        line = current;
    }

    // Runs for entries with animations too. Afterwards "still" has at least one frame, because
    // each word gives at least one picture, at least once. The atlas takes the first one without
    // asking.
    void AddStill(Entry& entry) {
        line = block.line;
        std::string_view text = block.still;
        // The dot stands for the path itself, see Pictures.
        if (text.empty()) text = ".";
        for (; !text.empty(); text = Trim(text)) AddFrames(entry.still, Cut(text, ' '));
        if (entry.still.size() > 1 && !settings.ground) Fail("Only a ground may have several pictures");
    }

    // Reads frames per second, or "3:12t" if the third picture has to come after 12 steps of the battle.
    static bool ReadRate(std::string_view text, Animation& animation) {
        constexpr double step = 0.032;
        const std::string_view first = Cut(text, ':');
        const auto number = ParseNumber(first, 1, 60);
        if (!number) return false;
        animation.rate = *number;
        if (text.empty()) return true;
        // The first picture appears at once and can't be delayed, so the number must be 2 or more.
        if (!text.ends_with('t') || *number < 2) return false;
        text.remove_suffix(1);
        if (!Store(animation.delay, ParseNumber(text, 1, 100))) return false;
        // The picture with number n appears after n - 1 frames. For "3:12t" two frames have to
        // fill 12 * 0.032 = 0.384 seconds, which makes about 5.2 frames a second. The delay is at
        // least 1, so nothing is divided by 0.
        animation.rate = (*number - 1) / (animation.delay * step);
        return true;
    }

    void AddAnimation(Entry& entry, int at, std::string_view text) {
        // The text may come from an "each" far above the entry, so errors name the line where it
        // was written.
        line = at;
        Animation animation;
        animation.name = Cut(text, ' ');
        text = Trim(text);
        const std::string_view rate = Cut(text, ' ');
        if (!IsName(animation.name)) Fail("\"{}\" is no name", animation.name);
        if (!ReadRate(rate, animation)) Fail("The rate can't be \"{}\"", rate);
        if (std::ranges::count(entry.animations, animation.name, &Animation::name))
            Fail("{} occurs twice", animation.name);
        // Whether an animation repeats depends only on its name; the table has no word for it.
        animation.loop = std::ranges::count(repeated, animation.name) > 0;
        for (text = Trim(text); !text.empty(); text = Trim(text)) AddFrames(animation.frames, Cut(text, ' '));
        if (animation.frames.empty()) Fail("{} has no frames", animation.name);
        entry.animations.push_back(std::move(animation));
    }

    // Reads a picture or a range of pictures, followed by marks with a number each.
    void AddFrames(std::vector<Frame>& frames, std::string_view text) {
        // The text is used up below, but an error should show all of it.
        const std::string_view whole = text;
        // In "walk_1..3^5*2" this is "walk_1..3". The marks then raise each of the three pictures
        // by 5 and show each twice: 1, 1, 2, 2, 3, 3.
        const std::string_view pictures = text.substr(0, text.find_first_of(marks));
        text.remove_prefix(pictures.size());
        Frame frame;
        int times = 1;
        while (!text.empty()) {
            const char mark = text.front();
            text.remove_prefix(1);
            // A number ends at the next mark, so marks may follow each other in any order and
            // without spaces.
            const std::string_view number = text.substr(0, text.find_first_of(marks));
            text.remove_prefix(number.size());
            // The text starts with a mark in every round, so the last case can only be '*'.
            const bool read = mark == '^'   ? Store(frame.raised, ParseNumber(number, -200, 200))
                              : mark == '!' ? Store(frame.lifted, ParseNumber(number, -20, 20))
                              : mark == '<' ? Store(frame.tipped, ParseNumber(number, -180, 180))
                                            : Store(times, ParseNumber(number, 1, 99));
            if (!read) Fail("\"{}\" has a wrong number", whole);
        }
        for (std::string& picture : Pictures(pictures)) {
            frame.picture = std::move(picture);
            frames.insert(frames.end(), size_t(times), frame);
        }
    }

    // Lists the files that a word means. It is appended directly to the path, without a slash in
    // between: "walk_1" below "units/archer_" is "units/archer_walk_1". A slash in front leaves
    // the path out.
    std::vector<std::string> Pictures(std::string_view text) {
        // An entry without a path has no pictures, whatever its animations name; each word becomes
        // one frame with an empty picture.
        if (block.path.empty()) return {""};
        // Returns before the check for a path below, which an emoji wouldn't pass.
        if (text == ".") return {block.path};
        const std::string start = text.starts_with('/') ? "" : block.path;
        if (text.starts_with('/')) text.remove_prefix(1);
        const size_t dots = text.find("..");
        const std::string_view head = text.substr(0, dots);
        if (!IsPath(start + std::string(head))) Fail("\"{}\" is no picture", text);
        if (dots == std::string_view::npos) return {start + std::string(head)};

        // With "walk_01..12" the digits start at 5, so "walk_" stays in front and the range begins
        // at 01. If there are only digits, npos + 1 wraps round to 0 and nothing stays in front.
        const size_t digits = head.find_last_not_of("0123456789") + 1;
        const std::string_view first = head.substr(digits);
        const auto from = ParseNumber(first, 0, 99), to = ParseNumber(text.substr(dots + 2), 0, 99);
        if (!from || !to) Fail("\"{}\" is no range of pictures", text);
        // 01..12 counts 01, 02, and 1..12 counts 1, 2.
        const size_t width = first.starts_with('0') ? first.size() : 1;
        std::vector<std::string> pictures;
        // Counts down as well: 3..1 gives 3, 2, 1. The end is tested after adding, so it belongs
        // to the range, and 2..2 gives one picture.
        for (int number = *from;; number += *from < *to ? 1 : -1) {
            pictures.push_back(fmt::format("{}{}{:0{}}", start, head.substr(0, digits), number, width));
            if (number == *to) return pictures;
        }
    }

    template <class... T>
    [[noreturn]] void Fail(fmt::format_string<T...> format, T&&... arguments) const {
        // The number is whatever "line" holds now, so code that reads text of an earlier line must
        // set it first.
        throw TableError(line, fmt::format(format, std::forward<T>(arguments)...));
    }

    // AddFrames needs a case for each of these.
    static constexpr std::string_view marks = "^<!*";
    static constexpr std::string_view repeated[] = {"stand", "move", "fly"};
    // Maps the first word of a line to the method that reads the rest. The method returns false if
    // the text doesn't fit, and ReadHead makes the error of it.
    static inline const std::map<std::string_view, bool (Reader::*)(std::string_view)> settingReaders = {
        {"sides", &Reader::ReadSides}, {"shadow", &Reader::ReadShadow}, {"foot", &Reader::ReadFoot},
        {"fit", &Reader::ReadFit},     {"ground", &Reader::ReadGround}, {"trim", &Reader::ReadTrim},
        {"width", &Reader::ReadWidth}, {"double", &Reader::ReadDouble}, {"hue", &Reader::ReadHue},
        {"alone", &Reader::ReadAlone}, {"high", &Reader::ReadHigh},     {"over", &Reader::ReadOver},
        {"black", &Reader::ReadBlack}, {"grey", &Reader::ReadGrey},     {"soft", &Reader::ReadSoft},
        {"page", &Reader::ReadPage},
    };

    int line = 0;
    Settings settings;
    // The animations of the last "each", unparsed, since their pictures depend on the path of the
    // entry that takes them.
    std::vector<std::pair<int, std::string>> defaults;
    Block block;
    std::set<std::string> names;
    std::vector<Entry> entries;
};

}  // namespace

// In UTF-8 all bytes of a character outside ASCII are 0x80 or higher, so one such test for each
// byte is enough. A path can't be mistaken for an emoji, as its slashes, digits and plain letters
// are below.
bool IsEmoji(std::string_view picture) {
    return !picture.empty() &&
           std::ranges::all_of(picture, [](char c) { return static_cast<unsigned char>(c) >= 0x80; });
}

std::vector<Entry> ReadTable(std::string_view text) { return Reader().Read(text); }

}  // namespace art
