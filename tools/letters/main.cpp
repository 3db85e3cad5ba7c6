// Makes C++ code that lists the characters allowed in players' names, from Debian's package unicode-data.

#include <fmt/format.h>

#include <bitset>
#include <cstdlib>
#include <filesystem>
#include <memory>
#include <string>
#include <vector>

#include "TableText.h"
#include "base/files/Files.h"

namespace {

namespace fs = std::filesystem;
using tables::Cut;
using tables::TableError;
using tables::Trim;

// Code points end at 0x10ffff. One bit for each makes a set of about 136 KiB, which is why the
// functions below create their sets on the heap.
constexpr size_t characterCount = 0x110000;
using Characters = std::bitset<characterCount>;

// The copy gives strtoul the terminated string it needs. It stops at the first character that
// isn't a hexadecimal digit, so anything left over is refused. An empty text is tested separately,
// because it would read as 0.
size_t ParseCharacter(std::string_view text, int line) {
    char* end = nullptr;
    const std::string digits(text);
    const size_t character = std::strtoul(digits.c_str(), &end, 16);
    if (digits.empty() || *end != '\0' || character >= characterCount)
        throw TableError(line, digits + " is no character");
    return character;
}

// Calls a function with the first and last character and the value of each line "0041..005A ; value".
template <class Use>
void ForEachRange(const fs::path& file, Use use) {
    tables::ForEachLine(base::ReadFile(file), [&](int line, bool, std::string_view content) {
        std::string_view range = Trim(Cut(content, ';'));
        const std::string_view value = Trim(content);
        // Cut takes 0041 out of 0041..005A and leaves .005A, whose remaining dot substr drops. A
        // single character leaves nothing and is its own last.
        const size_t first = ParseCharacter(Cut(range, '.'), line);
        use(first, range.empty() ? first : ParseCharacter(range.substr(1), line), value);
    });
}

void AddProperty(Characters& characters, const fs::path& file, std::string_view property) {
    ForEachRange(file, [&](size_t first, size_t last, std::string_view value) {
        // The value is tested in the loop's condition, so lines of other properties add nothing.
        // The last character is included.
        for (size_t i = first; value == property && i <= last; ++i) characters.set(i);
    });
}

// Removes characters that are newer than Unicode 12, so that every player's system can show all names.
void RemoveYounger(Characters& characters, const fs::path& file) {
    auto old = std::make_unique<Characters>();
    ForEachRange(file, [&](size_t first, size_t last, std::string_view version) {
        // atoi stops at the point, so 12.1 counts as 12 and stays, while 13.0 is left out.
        for (size_t i = first; std::atoi(std::string(version).c_str()) <= 12 && i <= last; ++i) old->set(i);
    });
    // Characters for which the file gives no version go too, since nothing sets them in old.
    characters &= *old;
}

std::unique_ptr<Characters> FindNameCharacters(const fs::path& unicode) {
    auto characters = std::make_unique<Characters>();
    AddProperty(*characters, unicode / "DerivedCoreProperties.txt", "ID_Continue");
    AddProperty(*characters, unicode / "emoji/emoji-data.txt", "Emoji");
    RemoveYounger(*characters, unicode / "DerivedAge.txt");
    // Has to follow the emoji list, which would set both signs again.
    for (const size_t sign : {'#', '*'}) characters->reset(sign);  // which are emoji only on a keycap
    constexpr size_t joiner = 0x200d, keycap = 0x20e3;
    // Added after the filter, whatever their properties are. U+200D joins several emoji into one,
    // and U+20E3 draws a keycap around the digit before it.
    for (const size_t added : {size_t('-'), size_t('\''), size_t(' '), joiner, keycap})
        characters->set(added);
    return characters;
}

// upperCases holds pairs from a lower-case letter to its upper case, lowerCases the reverse, both
// as lines of C++ for an array.
struct Letters {
    Characters all;
    std::string upperCases, lowerCases;
};

std::unique_ptr<Letters> FindLetters(const fs::path& file) {
    auto letters = std::make_unique<Letters>();
    size_t first = 0;
    tables::ForEachLine(base::ReadFile(file), [&](int line, bool, std::string_view content) {
        std::vector<std::string_view> fields;
        while (fields.size() < 14) fields.push_back(Cut(content, ';'));
        const size_t character = ParseCharacter(fields[0], line);
        // Large blocks are listed by their first and last character.
        if (!fields[1].ends_with(", Last>")) first = character;
        const std::string_view kind = fields[2], upper = fields[12], lower = fields[13];
        // The first line of a block sets its own character and moves first one on. The block's
        // last line keeps that value, so lines for 4E00 and 9FFF fill everything between them. An
        // ordinary line covers just itself.
        for (; kind.starts_with('L') && first <= character; ++first) letters->all.set(first);
        if (kind == "Ll" && !upper.empty())
            letters->upperCases += fmt::format("{{0x{}, 0x{}}},\n", fields[0], upper);
        if (kind == "Lu" && !lower.empty())
            letters->lowerCases += fmt::format("{{0x{}, 0x{}}},\n", fields[0], lower);
    });
    return letters;
}

// Writes each run as an inclusive pair, in rising order: 0x61, 0x62, 0x63 and 0x65 give {0x61,
// 0x63} and {0x65, 0x65}.
std::string WriteRanges(const Characters& characters) {
    std::string text;
    for (size_t i = 0; i < characterCount; ++i) {
        if (!characters[i]) continue;
        const size_t first = i;
        while (i + 1 < characterCount && characters[i + 1]) ++i;
        text += fmt::format("{{0x{:x}, 0x{:x}}},\n", first, i);
    }
    return text;
}

void MakeList(const fs::path& unicode, const fs::path& list) {
    const auto letters = FindLetters(unicode / "UnicodeData.txt");
    fs::create_directories(list.parent_path());
    // All the text is made before WriteFile is called, so an error in the Unicode files leaves an
    // existing list as it was.
    base::WriteFile(list, fmt::format("constexpr Range nameCharacters[] = {{\n{}}};\n"
                                      "constexpr Range letters[] = {{\n{}}};\n"
                                      "constexpr CasePair upperCases[] = {{\n{}}};\n"
                                      "constexpr CasePair lowerCases[] = {{\n{}}};\n",
                                      WriteRanges(*FindNameCharacters(unicode)), WriteRanges(letters->all),
                                      letters->upperCases, letters->lowerCases));
}

}  // namespace

int main(int argc, char** argv) {
    if (argc != 3) {
        fmt::print(stderr, "Usage: letters UNICODE LIST\n");
        return 2;
    }
    return tables::Run(argv[1], [&] { MakeList(argv[1], argv[2]); });
}
