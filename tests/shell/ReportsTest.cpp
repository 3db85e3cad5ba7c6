#include <Paths.h>
#include <gtest/gtest.h>

#include <filesystem>
#include <regex>
#include <set>

#include "base/files/Files.h"

namespace {

std::set<std::string> FindAll(const std::string& text, const char* form) {
    const std::regex name(form);
    std::set<std::string> found;
    for (std::sregex_iterator match(text.begin(), text.end(), name), end; match != end; ++match)
        found.insert((*match)[1]);
    return found;
}

// Finds analytics reports that no code makes, because nobody would notice their absence.
TEST(ReportsTest, AreAllMade) {
    const std::filesystem::path source = paths::Data("/../src");
    const auto analytics = source / "net/analytics";
    std::set<std::string> reports =
        FindAll(base::ReadFile(analytics / "AnalyticsManager.h"), R"re(\nvoid ([A-Z]\w+)\()re");
    EXPECT_GT(reports.size(), 50u);
    for (const auto& file : std::filesystem::recursive_directory_iterator(source)) {
        if (file.path().extension() != ".cpp" || file.path().parent_path() == analytics) continue;
        for (const std::string& made :
             FindAll(base::ReadFile(file.path()), R"re((?:REPORT\(|AnalyticsManager::)(\w+))re"))
            reports.erase(made);
    }
    // UseServices() is called by the programs, and Income() by the other reports.
    for (const char* own : {"UseServices", "Income"}) reports.erase(own);
    for (const std::string& report : reports) ADD_FAILURE() << "Nobody reports " << report;
}

}  // namespace
