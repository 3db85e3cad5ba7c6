#include "TowerTable.h"

#include <Paths.h>
#include <fmt/format.h>

#include <algorithm>
#include <cstdlib>

#include "base/files/Files.h"

namespace {

constexpr std::string_view levelWord = ", level ";

std::string PathOfTable() { return paths::Levels("/towers.txt"); }

}  // namespace

TowerTable::TowerTable()
    : table(base::ReadFile(PathOfTable())), written(levels::ReadWritten(paths::Levels())) {}

TowerTable::Head TowerTable::FindHead(const std::string& name) const {
    const size_t before = table.find("\n" + name + ":");
    if (before == std::string::npos) throw std::runtime_error("The table of towers has no " + name);
    return {before + 1, table.substr(before + 1, table.find('\n', before + 1) - before - 1)};
}

int32_t TowerTable::LevelOf(const std::string& name) const {
    const std::string head = FindHead(name).text;
    const size_t word = head.find(levelWord);
    return word == std::string::npos ? 0 : std::atoi(head.c_str() + word + levelWord.size());
}

void TowerTable::SetLevel(const std::string& name, int32_t level) {
    const auto [begin, old] = FindHead(name);
    std::string head = old;
    if (const size_t word = head.find(levelWord); word != std::string::npos)
        head.erase(word, std::min(head.find(',', word + 1), head.size()) - word);
    head.insert(std::min(head.find(", health "), head.size()), fmt::format("{}{}", levelWord, level));
    table.replace(begin, old.size(), head);
}

std::string TowerTable::Make(const std::string& name, int32_t stronger) const {
    TowerTable changed = *this;
    if (stronger != 0) changed.SetLevel(name, LevelOf(name) + stronger);
    levels::ReadTable(changed.table, changed.written);
    return levels::WriteLevel(*changed.written.at(name));
}

void TowerTable::Store() const { base::WriteFile(PathOfTable(), table); }
