/*
 * Fills a list of languages and checks where it scrolls, which rows it has and what a tap does.
 * The fixture registers the row as a template and MakeList builds an empty list, which Init then
 * fills with codes and scrolls to the current one. Names come from the localization, so
 * SetLanguage has to run before Init.
 */
#include "engine/text/Localization.h"
#include "engine/text/Text.h"
#include "ui/UiTest.h"
#include "widgets/ChangeLanguageDialog.h"

namespace widgets {
namespace {

struct LanguagesListTest : ui::UiTest {
    LanguagesListTest() {
        Add("Language", R"({
            "rect": "top 100", "LayoutElement": { "preferredSize": [-1, 100] }, "Image": {}, "UIButton": {},
            "LanguageElement": { "TextField": "Name", "ShortTextField": "Code", "BackSelection": "Mark" },
            "children": { "Name": { "Text": "" }, "Code": { "Text": "" }, "Mark": { "rect": "fill" } } })");
    }
    LanguagesList& MakeList() {
        return Make<LanguagesList>(R"({
            "rect": "center 300 400",
            "LanguagesList": { "elementTemplate": "Language", "layout": "Rows", "scrollRect": "." },
            "ScrollView": { "content": "Rows", "horizontal": false },
            "children": { "Rows": { "rect": "top 0", "ContentSizeFitter": { "verticalFit": "PreferredSize" },
                "VerticalLayoutGroup": { "spacing": 10, "padding": [0, 0, 0, 20], "expandWidth": true } } } })");
    }
};

TEST_F(LanguagesListTest, BringsTheCurrentOneToTheMiddle) {
    std::vector<std::string> codes;
    engine::Localization::Terms names;
    for (char last = '0'; last <= '9'; last++) {
        codes.push_back(std::string("l") + last);
        // The codes are in lower case but the terms in capitals: the name of "l5" is found under
        // LANGUAGE/L5.
        names.emplace(std::string("LANGUAGE/L") + last, std::string("Name ") + last);
    }
    engine.localization.SetLanguage("l5", names);
    const auto open = [&](size_t count, const char* current) {
        LanguagesList& list = MakeList();
        list.Init([](const std::string&) {}, {codes.begin(), codes.begin() + count}, current);
        return list.GetSceneObject().FindComponent<engine::ScrollView>()->GetNormalisedPosition().y;
    };
    // Ten rows of 100, nine gaps of 10 and 20 above make 1110, so a view of 400 can scroll by 710.
    // The middle of "l5" is 20 + 5 * 110 + 50 = 620 down. Bringing it to the middle of the view
    // scrolls by 620 - 200 = 420 and leaves 290.
    EXPECT_NEAR(open(10, "l5"), 290.0f / 710, 1e-3f);
    // The position is 1 at the top and 0 at the bottom. The first row can't get to the middle, so
    // the list stays at its top, as it does for an unknown code.
    EXPECT_EQ(open(10, "l0"), 1);
    EXPECT_EQ(open(10, "none"), 1);
    EXPECT_EQ(open(10, "l9"), 0);
    // Two languages need no scrolling.
    open(2, "l1");
    engine.Step(0.02f);
    // The earlier lists are still on the canvas; the newest is its last child.
    const auto& rows = canvas.GetChildren().back()->FindChild("Rows")->GetTransform();
    EXPECT_NEAR(static_cast<const engine::RectTransform&>(rows).GetAnchoredPosition().y, 0, 0.01f);
}

TEST_F(LanguagesListTest, MarksTheOneThatIsTapped) {
    engine.localization.SetLanguage("en", {{"LANGUAGE/EN", "English"}, {"LANGUAGE/RU", "Russian"}});
    LanguagesList& list = MakeList();
    // The second language has no name, and isn't listed.
    list.Init([this](const std::string& code) { log += code; }, {"en", "xx", "ru"}, "en");
    const auto& rows = list.GetSceneObject().FindDeepChild("Rows")->GetChildren();
    ASSERT_EQ(rows.size(), 2u);
    EXPECT_EQ(rows[1]->FindChild("Code")->FindComponent<engine::Text>()->GetText(), "RU");
    engine.Step(0.02f);
    // The second row lies 130 to 230 below the top of the list, so a tap on the middle, 200 down,
    // hits it.
    Tap({200, 300});
    EXPECT_EQ(TakeLog(), "ru");
    for (size_t i = 0; i < 2; i++) EXPECT_EQ(rows[i]->FindChild("Mark")->IsActive(), i == 1);
}

}  // namespace
}  // namespace widgets
