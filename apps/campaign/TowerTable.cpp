#include "TowerTable.h"

#include <Paths.h>
#include <fmt/format.h>

#include <algorithm>
#include <cstdlib>

#include "base/files/Files.h"
#include "base/text/EnumNames.h"

namespace {

constexpr std::string_view levelWord = ", level ", answerWord = ", answer ";

std::string PathOf(size_t table) { return paths::Levels(fmt::format("/{}.txt", levels::tableNames[table])); }

}  // namespace

TowerTable::TowerTable() : written(levels::ReadWritten(paths::Levels())) {
    for (size_t i = 0; i < tables.size(); i++) tables[i] = base::ReadFile(PathOf(i));
}

TowerTable::Head TowerTable::FindHead(const std::string& name) const {
    for (size_t i = 0; i < tables.size(); i++) {
        const size_t before = tables[i].find("\n" + name + ":");
        if (before == std::string::npos) continue;
        return {i, before + 1, tables[i].substr(before + 1, tables[i].find('\n', before + 1) - before - 1)};
    }
    throw std::runtime_error("No table of levels has " + name);
}

int32_t TowerTable::LevelOf(const std::string& name) const {
    const std::string head = FindHead(name).text;
    const size_t word = head.find(levelWord);
    return word == std::string::npos ? 0 : std::atoi(head.c_str() + word + levelWord.size());
}

void TowerTable::SetLevel(const std::string& name, int32_t level) {
    const auto [table, begin, old] = FindHead(name);
    std::string head = old;
    if (const size_t word = head.find(levelWord); word != std::string::npos)
        head.erase(word, std::min(head.find(',', word + 1), head.size()) - word);
    head.insert(std::min(head.find(", health "), head.size()), fmt::format("{}{}", levelWord, level));
    if (head == old) return;
    tables[table].replace(begin, old.size(), head);
    isChanged[table] = true;
}

std::vector<battle::HeroClassEnum> TowerTable::AnswerOf(const std::string& name) const {
    const std::string head = FindHead(name).text;
    const size_t word = head.find(answerWord);
    std::vector<battle::HeroClassEnum> classes;
    if (word == std::string::npos) return classes;
    std::string_view rest = std::string_view(head).substr(word + answerWord.size());
    for (std::string_view names = tables::Cut(rest, ','); !names.empty();)
        classes.push_back(*base::EnumFromName<battle::HeroClassEnum>(tables::Cut(names, ' ')));
    return classes;
}

std::string TowerTable::Make(const std::string& name, int32_t stronger) const {
    TowerTable changed = *this;
    if (stronger != 0) changed.SetLevel(name, LevelOf(name) + stronger);
    // Later tables aren't needed, because levels only copy earlier ones.
    for (size_t i = 0; i <= FindHead(name).table; i++) levels::ReadTable(changed.tables[i], changed.written);
    return levels::WriteLevel(*changed.written.at(name));
}

void TowerTable::Store() const {
    for (size_t i = 0; i < tables.size(); i++)
        if (isChanged[i]) base::WriteFile(PathOf(i), tables[i]);
}
