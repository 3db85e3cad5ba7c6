/*
 * Edits the text tables of levels in memory, without touching anything but the first line of a
 * level. FindHead finds that line, ValueOf and AnswerOf read clauses such as ", level 12" from it,
 * and Set rewrites one clause. Make turns the current text into a level's JSON, and changes reach
 * the disk only with Store.
 */
#include "TowerTable.h"

#include <Paths.h>
#include <fmt/format.h>

#include <algorithm>
#include <cstdlib>

#include "base/files/Files.h"
#include "base/text/EnumNames.h"

namespace {

// Each word includes its comma, so that Set can remove a clause whole, from its comma to the next.
constexpr std::string_view levelWord = ", level ", healthWord = ", health ", answerWord = ", answer ";

std::string PathOf(size_t table) { return paths::Levels(fmt::format("/{}.txt", levels::tableNames[table])); }

}  // namespace

TowerTable::TowerTable() : written(levels::ReadWritten(paths::Levels())) {
    for (size_t i = 0; i < tables.size(); i++) tables[i] = base::ReadFile(PathOf(i));
}

TowerTable::Head TowerTable::FindHead(const std::string& name) const {
    for (size_t i = 0; i < tables.size(); i++) {
        // The line break before and the colon after make the name match whole: "12" isn't found in
        // "112:". It also means that a level can't stand on the first line of a table.
        const size_t before = tables[i].find("\n" + name + ":");
        if (before == std::string::npos) continue;
        // A comment may follow.
        const size_t end = tables[i].find_first_of("#\n", before + 1);
        return {i, before + 1, std::string(tables::Trim(tables[i].substr(before + 1, end - before - 1)))};
    }
    throw std::runtime_error("No table of levels has " + name);
}

int32_t TowerTable::LevelOf(const std::string& name) const { return ValueOf(name, levelWord, 0); }

int32_t TowerTable::HealthOf(const std::string& name) const { return ValueOf(name, healthWord, 100); }

int32_t TowerTable::ValueOf(const std::string& name, std::string_view word, int32_t missing) const {
    const std::string head = FindHead(name).text;
    const size_t begin = head.find(word);
    // atoi stops at the first character that is no digit, so ", health 80%" gives 80.
    return begin == std::string::npos ? missing : std::atoi(head.c_str() + begin + word.size());
}

void TowerTable::SetLevel(const std::string& name, int32_t level) {
    Set(name, levelWord, std::to_string(level));
}

void TowerTable::SetHealth(const std::string& name, int32_t percent) {
    Set(name, healthWord, fmt::format("{}%", percent));
}

// Removes the old clause, if any, and inserts the new one. Setting level 4 in "7: a, level 3,
// health 80%" first leaves "7: a, health 80%", then puts ", level 4" before the health. Blanks and
// comments after the head stay, because only the trimmed text is replaced.
void TowerTable::Set(const std::string& name, std::string_view word, const std::string& value) {
    const auto [table, begin, old] = FindHead(name);
    std::string head = old;
    if (const size_t place = head.find(word); place != std::string::npos)
        head.erase(place, std::min(head.find(',', place + 1), head.size()) - place);
    // The health comes last.
    const size_t end = word == healthWord ? head.size() : std::min(head.find(healthWord), head.size());
    head.insert(end, fmt::format("{}{}", word, value));
    // An equal text doesn't mark the table, so Store leaves its file alone.
    if (head == old) return;
    tables[table].replace(begin, old.size(), head);
    isChanged[table] = true;
}

std::vector<battle::HeroClassEnum> TowerTable::AnswerOf(const std::string& name) const {
    const std::string head = FindHead(name).text;
    const size_t word = head.find(answerWord);
    std::vector<battle::HeroClassEnum> classes;
    if (word == std::string::npos) return classes;
    // This view points into "head", which must live until the loop ends.
    std::string_view rest = std::string_view(head).substr(word + answerWord.size());
    for (auto names = tables::Trim(tables::Cut(rest, ',')); !names.empty(); names = tables::Trim(names))
        classes.push_back(*base::EnumFromName<battle::HeroClassEnum>(tables::Cut(names, ' ')));
    return classes;
}

std::string TowerTable::Make(const std::string& name, int32_t stronger) const {
    // The change is made to a copy, so trying a stronger level leaves this table as it is. Without
    // one, SetLevel is skipped, as it would add ", level 0" to a head that names no level.
    TowerTable changed = *this;
    if (stronger != 0) changed.SetLevel(name, LevelOf(name) + stronger);
    // Later tables aren't needed, because levels only copy earlier ones.
    for (size_t i = 0; i <= FindHead(name).table; i++) levels::ReadTable(changed.tables[i], changed.written);
    return levels::WriteLevel(*changed.written.at(name));
}

void TowerTable::Store() const {
    for (size_t i = 0; i < tables.size(); i++)
        if (isChanged[i]) ReplaceFile(PathOf(i), tables[i]);
}

void ReplaceFile(const std::string& path, std::string_view text) {
    // The text goes to a second file beside the first, and the rename comes only after it is
    // written, so an exception in writing leaves the old file whole.
    const std::string fresh = path + ".new";
    base::WriteFile(fresh, text);
    std::filesystem::rename(fresh, path);
}
