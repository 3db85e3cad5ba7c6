/*
 * Checks how texts from an imported table are laid over those built into the game, and how a
 * downloaded table is stored, restored and dropped. The fixture adds built-in texts for three
 * terms, and Read shows the current language with the text of each term. Imported texts outlive a
 * fixture, so both its ends import a table that has a header and no rows, which removes them.
 */
#include "shell/startup/LocalizationLoader.h"

#include <fmt/format.h>
#include <signal.h>
#include <sys/resource.h>

#include <filesystem>

#include "base/diagnostics/Log.h"
#include "engine/text/Localization.h"
#include "foundation/formatting/Terms.h"
#include "net/CommandFixture.h"

namespace shell {
namespace {

using foundation::GetPreferences;
using foundation::Terms;

struct LocalizationTest : net::CommandFixture {
    LocalizationTest() {
        engine.resources.Add("Terms/Some", [] {
            return std::string(R"({ "Terms": { "texts": {
                "A": { "en": "one", "ru": "один" }, "B": { "en": "two", "ru": "два" }, "C": { "en": "three" } } } })");
        });
        Terms::Import("term,en");
        Terms::SetLanguage("en");
    }
    ~LocalizationTest() override { Terms::Import("term,en"); }

    std::string Read() {
        std::string texts = engine.localization.GetLanguage();
        for (const char* term : {"A", "B", "C"})
            texts += " " + engine.localization.Translate(term).value_or("-");
        return texts;
    }
};

TEST_F(LocalizationTest, TakesNewerTextsAndKeepsTheOthers) {
    EXPECT_FALSE(Terms::SetLanguage("de"));
    EXPECT_EQ(Read(), "en one two three");
    int told = 0;
    const engine::Object listener;
    engine.localization.languageChanged.Add(&listener, [&] { told++; });
    // Empty and missing cells don't replace anything. B keeps its English "two", and A keeps its
    // Russian "один".
    EXPECT_EQ(Terms::Import("term,en,ru,de\nA,\"1, 1\",,eins\nB,,2\n"), "");
    EXPECT_EQ(told, 1);
    EXPECT_EQ(Read(), "en 1, 1 two three");
    EXPECT_TRUE(Terms::SetLanguage("ru"));
    EXPECT_EQ(Read(), "ru один 2 three");
    // German has just A, so B and C fall back to the English texts.
    EXPECT_TRUE(Terms::ChooseLanguage("de"));
    EXPECT_EQ(Read(), "de eins two three");
    EXPECT_EQ(Terms::GetLanguages(), (std::vector<std::string>{"de", "en", "ru"}));

    // These are an empty text, a header without a language, a row longer than the header, an open
    // quote, a web page and bytes that aren't UTF-8. Each is refused as a whole, so the earlier
    // import stays in force.
    for (const char* const wrong : {"", "term", "term,en\nA,1,2", "term,en\n\"A", "<p>Log in, please</p>",
                                    "term,ru\nA,\xEE\xE4\xE8\xED"}) {
        EXPECT_NE(Terms::Import(wrong), "") << wrong;
        EXPECT_EQ(Read(), "de eins two three") << wrong;
    }
    // Two more starts of the game: one with the downloaded table, and one without it.
    Terms::SetLanguage("en");
    Terms::SetChosenLanguage();
    EXPECT_EQ(engine.localization.GetLanguage(), "de");
    Terms::Import("term,en");
    // The choice is still German, but without the table no text is German, so English is used.
    Terms::SetChosenLanguage();
    EXPECT_EQ(Read(), "en one two three");
}

TEST_F(LocalizationTest, BeginsInTheLanguageOfTheDevice) {
    const std::string before = std::getenv("LANG") ? std::getenv("LANG") : "";
    // The built-in texts have no German, so a German device begins in English.
    for (const auto& [device, first] : {std::pair("ru_RU.UTF-8", "ru"), {"de_DE.UTF-8", "en"}}) {
        setenv("LANG", device, 1);
        Terms::SetChosenLanguage();
        EXPECT_EQ(engine.localization.GetLanguage(), first);
    }
    setenv("LANG", before.c_str(), 1);
}

TEST_F(LocalizationTest, LoadsEachTableOnceAndKeepsIt) {
    int loads = 0;
    base::SetLogSink([&](base::LogLevel, std::string_view line) {
        loads += line == "[LOCALIZATION] Start load localization file";
    });
    std::vector<std::unique_ptr<net::Peer>> webs;
    // Loads a table, and returns whether it was stored. A refused table never is, so with isRefused the wait
    // ends after 100 frames.
    const auto load = [&](const std::string& body, bool isRefused = false) {
        net::Peer& web = *webs.emplace_back(std::make_unique<net::Peer>());
        net::Account::Instance->LocalizationFile = "http://127.0.0.1:" + std::to_string(web.Port());
        LocalizationLoader::CheckLocalizationFile();
        // The check above has to start the download first, or there would be no connection to
        // accept.
        web.Accept();
        web.SendBytes("HTTP/1.1 200 OK\r\nContent-Length: " + std::to_string(body.size()) + "\r\n\r\n" +
                      body);
        const auto isStored = [] {
            return GetPreferences().GetString("LocFile") == net::Account::Instance->LocalizationFile;
        };
        int frames = 100;
        Wait([&] { return isStored() || (isRefused && --frames == 0); });
        return isStored();
    };
    LocalizationLoader::CheckLocalizationFile();
    EXPECT_EQ(loads, 0) << "the server names no table";
    EXPECT_FALSE(load("", true));
    EXPECT_FALSE(load("\"\"", true));
    EXPECT_FALSE(load("term,en\n\"A", true));
    EXPECT_TRUE(load("term,en\r\nA,new\r\n"));
    EXPECT_EQ(Read(), "en new two three");
    // The address is the stored one, so nothing is loaded: the count stays at 3 refused tables and
    // 1 accepted.
    LocalizationLoader::CheckLocalizationFile();
    EXPECT_EQ(loads, 4);

    // This removes the imported texts from memory, so that the next line has to take them from the
    // preferences.
    Terms::Import("term,en");
    LocalizationLoader::ImportStored();
    EXPECT_EQ(Read(), "en new two three");
    // A table stored by another version of the game isn't used, and the built-in texts return.
    engine.version = "newer";
    LocalizationLoader::ImportStored();
    EXPECT_EQ(Read(), "en one two three");
    EXPECT_TRUE(load("term,en\nA,new"));
    net::Account::Instance->LocalizationFile = "";
    LocalizationLoader::CheckLocalizationFile();
    EXPECT_EQ(Read(), "en one two three") << "the operator has withdrawn them";
    LocalizationLoader::ImportStored();
    EXPECT_EQ(Read(), "en one two three");

    EXPECT_TRUE(load("term,en\nA,new"));
    GetPreferences().SetString("LocTable", "\"damaged");
    // A stored table that can't be read loses its address too. Otherwise the check would take it
    // for loaded and not fetch it again.
    LocalizationLoader::ImportStored();
    EXPECT_FALSE(GetPreferences().Has("LocFile"));

    // The disk has room for the address, but not for the table.
    const std::string file = std::filesystem::temp_directory_path() / fmt::format("texts{}", ::getpid());
    foundation::OpenPreferences(file);
    // By default this signal ends the process when a file grows beyond the limit. Ignored, it lets
    // the write fail with an error.
    signal(SIGXFSZ, SIG_IGN);
    rlimit usual{};
    getrlimit(RLIMIT_FSIZE, &usual);
    const rlimit full{100'000, usual.rlim_max};
    setrlimit(RLIMIT_FSIZE, &full);
    // The table of 200,000 bytes exceeds the limit of 100,000, and then its address must not stay
    // stored either.
    EXPECT_FALSE(load("term,en\nA," + std::string(200'000, 'x'), true));
    setrlimit(RLIMIT_FSIZE, &usual);
    foundation::OpenPreferences(":memory:");
    std::filesystem::remove(file);
    // The sink refers to the local counter, so it has to go before the test returns.
    base::SetLogSink({});
}

}  // namespace
}  // namespace shell
