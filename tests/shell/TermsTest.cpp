/*
 * Checks that the terms in the Terms files are translated, and that they cover the names that
 * sources, scenes, templates and the server's data refer to. AllTerms supplies one shared map from
 * term to texts by language; the tests gather the other side by regular expressions over raw text,
 * or from the server's JSON. A name that the code completes at run time can be checked by its
 * prefix alone.
 */
#include <Paths.h>
#include <gtest/gtest.h>

#include <filesystem>
#include <map>
#include <regex>
#include <set>

#include "base/files/Files.h"
#include "base/json/JsonDocument.h"
#include "base/json/JsonExtensions.h"
#include "base/text/EnumNames.h"
#include "battle/characters/HeroUtils.h"
#include "ui/controls/NameValidators.h"

namespace {

namespace fs = std::filesystem;

using Texts = std::map<std::string, std::string>;  // by language

// Reads the files on the first call and keeps the map for the whole run, so a term that occurs
// twice is reported in whichever test calls first.
const std::map<std::string, Texts>& AllTerms() {
    static const auto terms = [] {
        std::map<std::string, Texts> found;
        for (const auto& file : fs::directory_iterator(paths::Templates("/Terms"))) {
            const base::JsonDocument document(base::ReadFile(file.path()), base::JsonSyntax::Relaxed);
            for (const auto& [term, texts] : document.Root()["Terms"]["texts"].Members()) {
                // The lookup creates an empty entry for a new term, so texts found here were put
                // in before. In that case emplace keeps the earlier text of a language.
                Texts& own = found[std::string(term)];
                EXPECT_TRUE(own.empty()) << term << " is in two files, one of them is " << file.path();
                for (const auto& [language, text] : texts.Members()) own.emplace(language, text.AsString());
            }
        }
        return found;
    }();
    return terms;
}

// Finds terms: "PLACE/NAME", "PLACE/" if the code appends the name, and the values of LocalizedText.
std::set<std::string> FindTerms(const fs::path& path) {
    // Before the slash there may only be capitals, digits and underscores: "TASKS/TITLE_" matches,
    // "Tried/Blow" doesn't. The delimiter "re" is needed, because the pattern itself contains a
    // parenthesis followed by a quote.
    static const std::regex form(R"re("([A-Z][A-Z0-9_]+/[A-Za-z0-9_]*)"|"LocalizedText": "([^"]+)")re");
    // Needs a name of its own, as the matches point into it during the loop.
    const std::string text = base::ReadFile(path);
    std::set<std::string> found;
    for (std::sregex_iterator match(text.begin(), text.end(), form), end; match != end; ++match)
        found.insert((*match)[1].matched ? (*match)[1] : (*match)[2]);
    return found;
}

TEST(TermsTest, HaveATextInEachLanguage) {
    // Names are the same in all languages.
    const std::set<std::string> names = {"LOGIN/GOOGLE",      "LOGIN/PLAY_GAMES", "LOGIN/APPLE",
                                         "LOGIN/GAME_CENTER", "LANGUAGE/EN",      "LANGUAGE/RU"};
    for (const auto& [term, texts] : AllTerms()) {
        // Stops the test here, since at() below would throw for a missing language.
        ASSERT_TRUE(texts.contains("en") && texts.contains("ru")) << term;
        // Works both ways: equal texts fail unless the term is among the names, and a listed name
        // fails once its texts differ.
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
                // The map is sorted, so terms that begin with a prefix such as "EFFECT/DESC_"
                // follow directly from this position, and looking at the first one is enough. A
                // complete term has to be found exactly.
                const auto found = terms.lower_bound(term);
                const bool isKnown = found != terms.end() && (term.ends_with('/') || term.ends_with('_')
                                                                  ? found->first.starts_with(term)
                                                                  : found->first == term);
                EXPECT_TRUE(isKnown) << file.path() << " names " << term;
            }
        }
    }
}

// The heroes that towers, challenges, chests, gifts, packs and the server's console can give to a player.
std::set<std::string> FindGivenHeroes() {
    // Takes quoted words that begin with a capital, whatever key they stand under; EnumFromName
    // then sorts out the heroes.
    static const std::regex word(R"re("([A-Z][A-Za-z_]+)")re");
    std::set<std::string> heroes{"Santa", "Snowman"};
    for (const auto& file : fs::directory_iterator(paths::Data("/server"))) {
        if (file.path().filename() == "duels.json") continue;  // opponents may have other heroes
        const std::string text = base::ReadFile(file.path());
        for (std::sregex_iterator match(text.begin(), text.end(), word), end; match != end; ++match)
            if (base::EnumFromName<battle::HeroEnum>((*match)[1].str())) heroes.insert((*match)[1]);
    }
    return heroes;
}

TEST(TermsTest, NameAllHeroesWhomTheGameGives) {
    using battle::HeroClassEnum;
    const std::set<std::string> heroes = FindGivenHeroes();
    // Guards the scan itself: if it found nothing, just the two heroes added by hand would be
    // checked below.
    EXPECT_TRUE(heroes.contains("DarkRogue") && heroes.contains("SuccubChan"));
    for (const std::string& hero : heroes) {
        EXPECT_TRUE(AllTerms().contains("CHARACTER/" + hero)) << hero;
        const HeroClassEnum kind = battle::HeroUtils::GetHeroClass(battle::HeroUtils::ParseType(hero));
        // The spell's term is named after the hero's class, so heroes of one class share it. Pets
        // need none.
        const std::string spell = "ABILITIES/" + std::string(base::EnumName(kind));
        EXPECT_TRUE(kind == HeroClassEnum::Pet || AllTerms().contains(spell)) << hero;
    }
}

TEST(TermsTest, DescribeTheDailyTasks) {
    const base::JsonDocument rules(base::ReadFile(paths::Data("/server/tasks.json")),
                                   base::JsonSyntax::Relaxed);
    GetArray(rules.Root()["tasks"], [](base::JsonValue task) {
        const std::string name(task["name"].AsString());
        EXPECT_TRUE(AllTerms().contains("TASKS/" + name) && AllTerms().contains("TASKS/TITLE_" + name))
            << name;
    });
}

TEST(TermsTest, ExplainTheBoostersOfATournament) {
    const base::JsonDocument boosters(base::ReadFile(paths::Data("/server/boosters.json")),
                                      base::JsonSyntax::Relaxed);
    for (const auto& [name, booster] : boosters.Root()["survival"].Members())
        EXPECT_TRUE(booster["type"].AsInt() == 0 || AllTerms().contains("EFFECT/DESC_" + std::string(name)))
            << name;
}

TEST(TermsTest, CallAHeroInHisPackAsOnHisCard) {
    const base::JsonDocument store(base::ReadFile(paths::Data("/server/store.json")),
                                   base::JsonSyntax::Relaxed);
    int32_t packs = 0;
    GetArray(store.Root()["wares"], [&](base::JsonValue ware) {
        const auto chest = ware["gives"].Find("chest");
        const auto heroes = chest ? chest->Find("heroes") : std::nullopt;
        if (!heroes) return;
        packs++;
        for (const auto& [language, title] : ware["title"].Members()) {
            std::string name = AllTerms()
                                   .at("CHARACTER/" + std::string((*heroes)[0]["type"].AsString()))
                                   .at(std::string(language));
            // Cuts bytes, not letters: in UTF-8 that is two Latin letters or one Cyrillic letter,
            // so "Snowman" is sought as "SNOWM". The name must have at least two bytes, or the
            // size wraps round.
            name.resize(name.size() - 2);  // the name may have another ending in the title
            EXPECT_NE(ui::ToUpperCase(title.AsString()).find(ui::ToUpperCase(name)), std::string::npos)
                << title.AsString() << ", " << name;
        }
    });
    // Without this the test would pass if no ware had heroes in a chest.
    EXPECT_GT(packs, 5);
}

}  // namespace
