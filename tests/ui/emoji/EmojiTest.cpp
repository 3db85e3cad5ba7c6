/*
 * Tests how emoji are found in text, replaced by sprite tags, drawn into sheets and attached to
 * text components. The parser tests call Replace directly, while the others go through the shared
 * EmojiAssetManager, whose sheets hold the drawn pictures. The system's Unicode list supplies the
 * emoji for the broad checks, and a small table covers the special cases.
 */
#include <Paths.h>
#include <gtest/gtest.h>

#include <fstream>

#include "engine/Engine.h"
#include "engine/resources/Resources.h"
#include "engine/text/Letters.h"
#include "engine/text/Text.h"
#include "ui/emoji/EmojiAssetManager.h"

namespace ui {
namespace {

// The parser is optional because its patterns can be loaded only after the constructor has added
// the folder. It is declared after the engine, so it is also destroyed before it.
struct EmojiTest : testing::Test {
    EmojiTest() {
        engine.resources.AddFolder(paths::Templates());
        parser.emplace(*engine.resources.Load<EmojiPatterns>("Emoji/Patterns"));
    }

    engine::Engine engine;
    std::optional<EmojiParser> parser;
};

// Returns all emoji of the standard in their fully qualified form.
std::vector<std::string> ListAll() {
    std::vector<std::string> all;
    std::ifstream file("/usr/share/unicode/emoji/emoji-test.txt");
    for (std::string line; std::getline(file, line);) {
        if (line.find("; fully-qualified") == line.npos) continue;
        // A line has the form "code points ; fully-qualified # emoji version name". The emoji
        // starts after the first "# " and ends at the next space, which also works for the keycap
        // emoji that itself begins with "#".
        const size_t start = line.find("# ") + 2;
        all.push_back(line.substr(start, line.find(' ', start) - start));
    }
    return all;
}

TEST_F(EmojiTest, FindsEachWhole) {
    const auto all = ListAll();
    EXPECT_GE(all.size(), 3655);
    for (const std::string& emoji : all) {
        const auto result = parser->Replace(emoji);
        EXPECT_EQ(result.singleEmojiCount, 1) << emoji;
        // The letters between the two keep them from joining into one sequence. The list of found
        // emoji is checked here, since singleEmojiCount is 0 for text that holds anything else.
        EXPECT_EQ(parser->Replace(emoji + " a" + emoji).emojies.size(), 2) << emoji;
    }
}

TEST_F(EmojiTest, WritesSpritesInTheirPlaces) {
    struct Case {
        const char* text;
        const char* result;
        int count;
    };
    // An emoji of one code point stays a character, while a sequence becomes a tag. Digits, "#"
    // and "*" can begin keycap emoji but are plain text on their own. The cut-off bytes at the end
    // turn into one replacement character.
    for (const Case& one : {
             Case{"", "", 0},
             {"12 # * no", "12 # * no", 0},
             {"😀😀😀", "😀😀😀", 3},
             {"so 😀", "so 😀", 0},
             {"👍🏻", "<sprite name=\"8J+RjfCfj7s=\">", 1},
             // Without its variation selector, with it, and with two.
             {"\u2602", "<sprite name=\"4piC77iP\">", 1},
             {"\u2602\uFE0F", "<sprite name=\"4piC77iP\">", 1},
             {"\u2602\uFE0F\uFE0F", "<sprite name=\"4piC77iP\">", 1},
             // Two persons with one tone of skin are one emoji of its own.
             {"🧑🏽‍❤️‍💋‍🧑🏽", "<sprite name=\"8J+Sj/Cfj70=\">", 1},
             {"broken \xF0\x9F", "broken \uFFFD", 0},
         }) {
        const auto result = parser->Replace(one.text);
        EXPECT_EQ(result.text, one.result);
        EXPECT_EQ(result.singleEmojiCount, one.count) << one.text;
    }
}

TEST_F(EmojiTest, HandsBatchesBackInTheirOrderWithTheirPictures) {
    auto& manager = EmojiAssetManager::Instance();
    const auto all = ListAll();
    std::vector<int> completed;
    size_t results = 0;
    manager.ProcessAsync(
        200, [&](int i) { return all[i]; },
        [&](int index, const std::string& text, int count) {
            // Results must arrive as 0, 1, 2 and so on, even if the pictures are made in another
            // order.
            EXPECT_EQ(index, results++);
            EXPECT_EQ(count, 1);
            // The opening of the tag, up to and including the first quote, has 14 characters and
            // its end has 2, so the name is size - 16 long. An emoji that stayed plain is its own
            // name.
            const std::string name = text.starts_with('<') ? text.substr(14, text.size() - 16) : text;
            EXPECT_TRUE(manager.GetSheets().GetRoot().Find(name)) << text;
        },
        [&] { completed.push_back(1); });
    // A text source that throws must still give one empty result and a completion, or whoever
    // waits for the batch would wait forever.
    manager.ProcessAsync(
        1, [](int) -> std::string { throw std::runtime_error("This text is gone"); },
        [](int, const std::string& text, int count) {
            EXPECT_EQ(text, "");
            EXPECT_EQ(count, 0);
        },
        [&] { completed.push_back(2); });
    // The short sleep gives work outside this thread real time to finish, and the limit of 2000
    // frames turns a hang into a failed check.
    for (int frame = 0; frame < 2000 && completed.size() < 2; ++frame) {
        engine.Step(0.016f);
        std::this_thread::sleep_for(std::chrono::milliseconds(1));
    }
    EXPECT_EQ(completed, (std::vector{1, 2}));
    EXPECT_EQ(results, 200);
    EXPECT_EQ(manager.GetSheets().GetSheetCount(), 4);
    // Emoji that were drawn once aren't drawn again.
    manager.Process(all[0] + all[199]);
    EXPECT_EQ(manager.GetSheets().GetSheetCount(), 4);
}

// Input fields show emoji as plain text, without sprite tags.
TEST_F(EmojiTest, ShowsEachInItsPlainForm) {
    auto& manager = EmojiAssetManager::Instance();
    const engine::TextSprites* const sheets[] = {&manager.GetSheets().GetRoot()};
    for (const std::string emoji : {"😀", "👍🏽", "❤️", "🇩🇪", "👨‍👩‍👧", "1️⃣"}) {
        // The picture must be in the sheets before the text is shaped. Skin tones, flags, families
        // and keycaps consist of several code points and still have to give one sprite.
        manager.Process(emoji);
        const auto shaped = ShapeText(engine::PlainText(emoji), engine.letters.GetFont(), sheets);
        EXPECT_EQ(shaped.sprites.size(), 1) << emoji;
    }
}

TEST_F(EmojiTest, HooksATextOnce) {
    const auto& manager = EmojiAssetManager::Instance();
    engine::TextSprites& root = manager.GetSheets().GetRoot();
    auto& text = engine::SceneObject::Create("Text").AddComponent<engine::Text>();
    manager.HookText(text);
    EXPECT_EQ(text.GetSprites(), &root);
    // Hooking twice must count as once, so a single unhook takes the sprites away again.
    manager.HookText(text);
    manager.UnhookText(text);
    EXPECT_EQ(text.GetSprites(), nullptr);

    engine::TextSprites own;
    text.SetSprites(&own);
    // A text with sprites of its own keeps them and gets the emoji as a fallback, added once
    // despite two calls. Unhooking removes just that fallback.
    manager.HookText(text);
    manager.HookText(text);
    EXPECT_EQ(own.GetFallbacks().size(), 1);
    manager.UnhookText(text);
    EXPECT_EQ(text.GetSprites(), &own);
    EXPECT_TRUE(own.GetFallbacks().empty());
}

}  // namespace
}  // namespace ui
