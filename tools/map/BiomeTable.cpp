/*
 * Turns the text of a table into a list of biomes. An unindented line starts a biome, and an
 * indented one holds a setting's name and its words. The name is looked up in a map, whose entry
 * tells how many words are needed and stores them in the newest biome. Settings that a biome still
 * lacks are tracked in a set, which has to be empty before the next biome starts and when the text
 * ends.
 */
#include "BiomeTable.h"

#include <map>
#include <set>

#include "../TableText.h"
#include "base/text/ParseNumber.h"

using tables::TableError;

namespace map {
namespace {

using Words = std::vector<std::string>;

double ReadNumber(const std::string& word, int line) {
    const auto number = base::ParseNumber<double>(word);
    if (!number) throw TableError(line, word + " is no number");
    return *number;
}

// Takes the first word as the size and the rest as pictures. The minimum of two words in "fields"
// ensures at least one picture, which Dice::Choose relies on.
void ReadGrowth(Growth& growth, const Words& words, int line) {
    growth = {ReadNumber(words[0], line), {words.begin() + 1, words.end()}};
}

using Read = void (*)(Biome& biome, const Words& words, int line);
// The function indexes its words unchecked, so leastWords has to cover the highest index it uses:
// "lair" reads words[3] and needs 4.
struct Field {
    size_t leastWords;
    Read read;
    bool isOptional = false;
};
const std::map<std::string, Field, std::less<>> fields = {
    {"ground", {1, [](Biome& biome, const Words& words, int) { biome.ground = words[0]; }}},
    {"road", {1, [](Biome& biome, const Words& words, int) { biome.road = words[0]; }}},
    {"bridge", {1, [](Biome& biome, const Words& words, int) { biome.bridge = words[0]; }}},
    {"tower", {1, [](Biome& biome, const Words& words, int) { biome.tower = words[0]; }}},
    {"river",
     {2,
      [](Biome& biome, const Words& words, int) {
          biome.river = words[0];
          biome.bank = words[1];
      }}},
    {"patches",
     {3,
      [](Biome& biome, const Words& words, int line) {
          biome.patchShare = ReadNumber(words[0], line);
          biome.patchSize = ReadNumber(words[1], line);
          biome.patches = words[2];
      }}},
    {"wood", {2, [](Biome& biome, const Words& words, int line) { ReadGrowth(biome.wood, words, line); }}},
    {"heights",
     {2, [](Biome& biome, const Words& words, int line) { ReadGrowth(biome.heights, words, line); }}},
    {"sights",
     {2, [](Biome& biome, const Words& words, int line) { ReadGrowth(biome.sights, words, line); }}},
    {"floor", {2, [](Biome& biome, const Words& words, int line) { ReadGrowth(biome.floor, words, line); }}},
    {"plaza", {1, [](Biome& biome, const Words& words, int) { biome.plaza = words[0]; }, true}},
    {"lair",
     {4,
      [](Biome& biome, const Words& words, int line) {
          // Appends, so each line adds a landmark, while repeating another setting overwrites it.
          // The words "0.1 0.2 1.5 rock" give x 0.1, y 0.2, size 1.5 and the picture "rock".
          biome.lair.push_back(
              {words[3], ReadNumber(words[0], line), ReadNumber(words[1], line), ReadNumber(words[2], line)});
      },
      true}},
};

}  // namespace

std::vector<Biome> ReadBiomes(std::string_view text) {
    std::vector<Biome> biomes;
    std::set<std::string, std::less<>> missing;  // in the current biome
    int last = 0;
    // Before the first biome the set is empty, so back() isn't called on an empty list.
    const auto end = [&] {
        if (!missing.empty()) throw TableError(last, biomes.back().name + " has no " + *missing.begin());
    };
    tables::ForEachLine(text, [&](int line, bool isIndented, std::string_view content) {
        if (!isIndented) {
            // Has to run before the new biome is added, while back() is still the one that the set
            // describes.
            end();
            biomes.emplace_back().name = content;
            for (const auto& [name, field] : fields)
                if (!field.isOptional) missing.insert(name);
            return;
        }
        last = line;
        const std::string_view name = tables::Cut(content, ' ');
        Words words;
        for (content = tables::Trim(content); !content.empty(); content = tables::Trim(content))
            words.emplace_back(tables::Cut(content, ' '));
        const auto field = fields.find(name);
        // Also rejects a setting above the first biome, which would have nowhere to go.
        if (biomes.empty() || field == fields.end())
            throw TableError(line, "Unknown setting: " + std::string(name));
        if (words.size() < field->second.leastWords) throw TableError(line, "A value is missing");
        field->second.read(biomes.back(), words, line);
        missing.erase(field->first);
    });
    // No further biome follows the last one to trigger its check.
    end();
    return biomes;
}

}  // namespace map
