#include <Paths.h>
#include <gtest/gtest.h>

#include <filesystem>
#include <map>
#include <regex>
#include <set>

#include "base/files/Files.h"
#include "base/json/JsonDocument.h"

namespace {

namespace fs = std::filesystem;

using Texts = std::map<std::string, std::string>;  // by language

const std::map<std::string, Texts>& AllTerms() {
    static const auto terms = [] {
        std::map<std::string, Texts> found;
        for (const auto& file : fs::directory_iterator(paths::Templates("/Terms"))) {
            const base::JsonDocument document(base::ReadFile(file.path()), base::JsonSyntax::Relaxed);
            for (const auto& [term, texts] : document.Root()["Terms"]["texts"].Members()) {
                Texts& own = found[std::string(term)];
                EXPECT_TRUE(own.empty()) << term << " stands in two files, one is " << file.path();
                for (const auto& [language, text] : texts.Members()) own.emplace(language, text.AsString());
            }
        }
        return found;
    }();
    return terms;
}

// What a file names of the form "PLACE/NAME" or "PLACE/" + something, and what its texts are localized by.
std::set<std::string> FindTerms(const fs::path& path) {
    static const std::regex form(R"re("([A-Z][A-Z0-9_]+/[A-Za-z0-9_]*)"|"LocalizedText": "([^"]+)")re");
    const std::string text = base::ReadFile(path);
    std::set<std::string> found;
    for (std::sregex_iterator match(text.begin(), text.end(), form), end; match != end; ++match)
        found.insert((*match)[1].matched ? (*match)[1] : (*match)[2]);
    return found;
}

TEST(TermsTest, HaveATextInEachLanguage) {
    // Names are the same everywhere.
    const std::set<std::string> names = {"LOGIN/GOOGLE",      "LOGIN/PLAY_GAMES", "LOGIN/APPLE",
                                         "LOGIN/GAME_CENTER", "LANGUAGE/EN",      "LANGUAGE/RU"};
    for (const auto& [term, texts] : AllTerms()) {
        ASSERT_TRUE(texts.contains("en") && texts.contains("ru")) << term;
        EXPECT_EQ(texts.at("en") == texts.at("ru"), names.contains(term)) << term;
    }
}

TEST(TermsTest, StandForAllThatCodeAndTemplatesName) {
    const auto& terms = AllTerms();
    for (const std::string& folder : {paths::Templates(), paths::Scenes(), paths::Data("/../src")}) {
        for (const auto& file : fs::recursive_directory_iterator(folder)) {
            const bool isRead = file.path().extension() == ".json" || file.path().extension() == ".cpp";
            if (!isRead || file.path().parent_path().filename() == "Terms") continue;
            for (const std::string& term : FindTerms(file.path())) {
                const auto found = terms.lower_bound(term);
                const bool isKnown = found != terms.end() && (term.ends_with('/') || term.ends_with('_')
                                                                  ? found->first.starts_with(term)
                                                                  : found->first == term);
                EXPECT_TRUE(isKnown) << file.path() << " names " << term;
            }
        }
    }
}

}  // namespace
