/*
 * Tests the Text component inside a running engine, partly by its answers and partly by the pixels
 * it leaves in a window of 200 by 200. Most tests make a Drawn, add a text that fills its canvas,
 * change it and then either query it or draw a picture. Queries have to be right without a frame
 * in between, so the component must bring its layout up to date when asked. The last tests load
 * localized texts and font families from resources.
 */
#include "engine/text/Text.h"

#include <algorithm>

#include <gtest/gtest.h>

#include "engine/Engine.h"
#include "engine/canvas/Canvas.h"
#include "engine/graphics/TestWindow.h"
#include "engine/resources/Resources.h"
#include "engine/text/Letters.h"
#include "engine/text/Localization.h"
#include "engine/text/LocalizedText.h"

namespace engine {
namespace {

// A canvas of as many units as the test window has pixels.
struct Drawn : DrawnEngine {
    // With areComplete set, a frame has all its letters at once. Otherwise new letters may be
    // missing from it, and tests that count pixels would depend on that.
    Drawn() : DrawnEngine({200, 200}) { engine.letters.areComplete = true; }

    // The text is as large as the canvas and its layout has its origin in the middle. Tests
    // therefore add 100 to layout coordinates to get pixels.
    Text& AddText(const std::string& shown, float size) {
        auto& text = SceneObject::Create("Text", &canvas.GetSceneObject()).AddComponent<Text>();
        text.GetRect().SetSizeDelta({200, 200});
        text.SetFontSize(size);
        text.SetText(shown);
        return text;
    }

    Canvas& canvas = SceneObject::Create("Canvas").AddComponent<Canvas>();
};

// Looks at the red channel alone, so white and red text both count as lit.
int CountLit(const Picture& picture) {
    return static_cast<int>(
        std::ranges::count_if(picture.GetPixels(), [](Color8 pixel) { return pixel.r > 128; }));
}

TEST(TextTest, IsSharpAndOfTheRightWeightAtEverySize) {
    for (const float size : {12.f, 16.f, 24.f, 48.f, 100.f}) {
        Drawn drawn;
        Text& text = drawn.AddText("HI", size);
        const Picture picture = drawn.Draw();
        // Measures the stroke of the I along one row of pixels, a little above the baseline.
        const TextLine& line = text.GetLayout().GetLines()[0];
        const int y = static_cast<int>(100 + line.baseline + size * 0.35f);
        int lit = 0, grey = 0;
        // Character 1 is the I, so the stroke of the H stays out of the sum.
        const int from = static_cast<int>(100 + text.GetLayout().LeftOf(1));
        for (int x = from; x < static_cast<int>(100 + line.right); ++x) {
            // Adding up the brightness counts partly covered pixels by their share; divided by
            // 255, the sum is the width of the stroke in pixels.
            lit += picture.At(x, y).r;
            grey += picture.At(x, y).r > 16 && picture.At(x, y).r < 239;
        }
        // At size 100 the stroke should be 9.86 pixels wide, give or take 0.65.
        EXPECT_NEAR(static_cast<float>(lit) / 255, size * 0.0986f, 0.25f + size * 0.004f) << size;
        // Only the edges of the stroke may be grey, and no wider at large sizes than at small
        // ones.
        EXPECT_LE(grey, 3) << size;
    }
}

TEST(TextTest, TellsTheTruthBeforeItIsDrawn) {
    Drawn drawn;
    Text& text = drawn.AddText("one two", 40);
    EXPECT_EQ(text.GetLineCount(), 1);
    const float width = text.GetPreferredSize(0);
    const float height = text.GetPreferredSize(1);
    text.SetMargins({10, 20, 30, 40});
    // The preferred size includes the margins, here 10 on the left and 30 on the right.
    EXPECT_FLOAT_EQ(text.GetPreferredSize(0), width + 40);
    // Just as wide as the text without its margins. They take 40 units of it, so "two" moves to a
    // second line.
    text.GetRect().SetSize(0, width);
    EXPECT_EQ(text.GetLineCount(), 2);
    // Two lines, plus 20 above and 40 below.
    EXPECT_FLOAT_EQ(text.GetPreferredSize(1), 2 * height + 60);
    EXPECT_EQ(text.GetFirstCharacter(1), 4);
    EXPECT_FLOAT_EQ(text.GetLineRect(0).x, -width / 2 + 10);

    text.SetMargins({0, 0, 0, 0});
    text.SetAutoSize(true);
    text.SetMaxSize(60);
    text.SetWrap(false);
    text.UpdateNow();
    // The rectangle still has the width that the text needed at size 40, so without margins and
    // wrapping that is the size found again.
    EXPECT_NEAR(text.GetFontSize(), 40, 0.5f);
    text.SetText("one");
    // The shorter text would fit at a larger size and stops at the maximum.
    EXPECT_FLOAT_EQ(text.GetFontSize(), 60);
}

TEST(TextTest, FindsLinksUnderThePointer) {
    Drawn drawn;
    const Text& text = drawn.AddText("The <link=rules>rules</link>", 40);
    // Character 5 is the u of "rules"; the tag itself doesn't count.
    const TextCaret caret = text.GetLayout().CaretAt(5);
    const glm::vec2 point(100 + caret.x, 100 + (caret.bottom + caret.top) / 2);
    ASSERT_EQ(text.FindLink(point, nullptr), 0);
    EXPECT_EQ(text.GetLink(0), "rules");
    EXPECT_EQ(text.FindLink({5, 180}, nullptr), -1);
}

TEST(TextTest, ShowsSpritesThatComeWhileItIsSeen) {
    Drawn drawn;
    Texture texture(Picture(8, 8, {255, 0, 0, 255}));
    Sprite sprite(texture);
    TextSprites sheet, further;
    drawn.engine.letters.sprites = &sheet;
    const Text& text = drawn.AddText("<sprite name=Gold> 5", 60);
    const auto red = [&] { return std::ranges::count(drawn.Draw().GetPixels(), Color8{255, 0, 0, 255}); };
    EXPECT_EQ(red(), 0);
    sheet.AddFallback(further);
    // Added after the text was first drawn with the sprite missing, so the text has to notice the
    // change in a fallback sheet by itself.
    further.Add("Gold", sprite);
    // The square sprite is 1.1 times the text size on each side, 66 pixels at size 60. The
    // tolerance allows for its blended edges.
    EXPECT_NEAR(static_cast<double>(red()), 66 * 66, 200);
    EXPECT_EQ(text.GetLineCount(), 1);
}

TEST(TextTest, TellsOfItsChangesAndLetsOthersPrepareIt) {
    // Declared before the engine and thus destroyed after the text, which is given its address.
    struct Shout : Object, ITextPreprocessor {
        std::string PreprocessText(const std::string& text) override { return text + "!!"; }
    } shout;
    Drawn drawn;
    Text& text = drawn.AddText("Hey", 30);
    int changes = 0;
    text.changed.Add(nullptr, [&] { ++changes; });
    drawn.Draw();
    drawn.Draw();
    text.SetColor({1, 0, 0, 1});
    drawn.Draw();
    // The first drawing counts as a change; drawing again or with another color does not.
    EXPECT_EQ(changes, 1);
    const float width = text.GetPreferredSize(0);
    text.SetPreprocessor(&shout);
    EXPECT_GT(text.GetPreferredSize(0), width);
    // The text returns what was set, while measuring and drawing use what the preprocessor made of
    // it.
    EXPECT_EQ(text.GetText(), "Hey");
    drawn.Draw();
    EXPECT_EQ(changes, 2);
}

TEST(TextTest, IsDrawnWithWhatModifiersMakeOfItsMaterial) {
    Drawn drawn;
    Text& text = drawn.AddText("MMM", 60);
    const int plain = CountLit(drawn.Draw());
    EXPECT_EQ(&text.GetUsedMaterial(), &GetDefaultTextMaterial());
    // Asking for the font material gives the text one of its own, which replaces the shared
    // default; asking again returns the same one. Changes to it therefore don't reach other texts.
    Material& own = text.GetFontMaterial();
    EXPECT_EQ(&text.GetUsedMaterial(), &own);
    EXPECT_EQ(&own, &text.GetFontMaterial());
    own.SetKeyword(GetNameId("UNDERLAY_ON"), true);
    own.SetColor(GetNameId("_UnderlayColor"), {1, 1, 1, 1});
    own.SetVector(GetNameId("_UnderlayOffset"), {0, 4, 0, 0});
    // The white underlay is shifted away from the letters, so it lights pixels beside them.
    EXPECT_GT(CountLit(drawn.Draw()), plain + 50);
    ASSERT_EQ(text.GetMeshes().size(), 1u);
    EXPECT_EQ(text.GetMeshes()[0].material, &own);
}

TEST(TextTest, ShinesAlsoInWhite) {
    Drawn drawn;
    Material& own = drawn.AddText("MMM", 60).GetFontMaterial();
    own.SetKeyword(GetNameId("UNDERLAY_ON"), true);
    // Taken with the underlay already on, so that the vector set below is all that differs between
    // the two pictures.
    const Picture plain = drawn.Draw();
    // The text's area is so large that the light that moves over it covers the whole screen at first.
    own.SetVector(GetNameId("_TextRect"), {30.5f, 0, 100, 100});
    EXPECT_FALSE(std::ranges::equal(drawn.Draw().GetPixels(), plain.GetPixels()));
}

TEST(TextTest, IsTypedOutByALimiter) {
    Drawn drawn;
    Text& text = drawn.AddText("II II", 60);
    auto& limiter = text.GetSceneObject().AddComponent<TextLimiter>();
    // A new limiter shows nothing until it is told how much.
    EXPECT_EQ(CountLit(drawn.Draw()), 0);
    limiter.SetVisible(3);
    const int part = CountLit(drawn.Draw());
    limiter.SetEnabled(false);
    // Spaces don't count, so 3 stands for three of the four equal letters. The whole text then has
    // 4 / 3 of the lit pixels, which is compared here without a division.
    EXPECT_NEAR(CountLit(drawn.Draw()) * 3, part * 4, part / 10 + 1);
}

TEST(TextTest, NewLettersWaitOnlyInLiveFrames) {
    Drawn drawn;
    drawn.engine.letters.areComplete = false;
    std::string all;
    // Leaves out the character that would start a tag.
    for (char c = '!'; c < '~'; ++c)
        if (c != '<') all += c;
    for (const char* letter : {"漢", "字", "語", "龍", "鬱", "驚", "護", "響"}) all += letter;
    drawn.AddText(all + "<b>" + all + "</b>", 12);
    // The text needs 200 different letters, 100 regular and 100 bold, and a live frame is drawn
    // without waiting for all of them.
    const int lit = CountLit(drawn.Draw());
    drawn.engine.letters.areComplete = true;
    EXPECT_LT(lit, CountLit(drawn.Draw()));
}

TEST(TextTest, EndsWithDotsWhereItHasNoRoom) {
    Drawn drawn;
    Text& text = drawn.AddText("<b>Sir</b> <color=#ff0000>Lancelot</color> of the lake", 40);
    const float whole = text.GetPreferredSize(0);
    text.SetWrap(false);
    text.SetDots(true);
    const auto shown = [&] { return text.GetLayout().GetText().rich.characters; };
    // Exactly the room that is needed, so nothing may be cut.
    text.GetRect().SetSize(0, whole);
    EXPECT_EQ(shown(), U"Sir Lancelot of the lake");
    text.GetRect().SetSize(0, whole / 2);
    // Tags are not part of these characters, so the cut falls in the visible text and not inside a
    // tag.
    EXPECT_TRUE(shown().starts_with(U"Sir L")) << text.GetBounds().width;
    EXPECT_EQ(shown().back(), U'\u2026');
    EXPECT_LE(text.GetBounds().width, whole / 2);
    // Although the text is cut, its preferred size is that of the whole text.
    EXPECT_FLOAT_EQ(text.GetPreferredSize(0), whole);
    text.GetRect().SetSize(0, 1);
    // Not even the dots fit in a width of 1, but they are what remains.
    EXPECT_EQ(shown(), U"\u2026");
    text.SetDots(false);
    // Turning the dots off brings back all 24 characters, so the cut must not change the text that
    // was set.
    EXPECT_EQ(shown().size(), 24);
}

TEST(LocalizedTextTest, FollowsTheLanguage) {
    Engine engine;
    engine.resources.Add("Title", [] {
        return R"({ "Text": { "text": "?", "size": 48, "alignment": "Center" }, "LocalizedText": "HELLO" })";
    });
    engine.localization.SetLanguage("en", {{"HELLO", "Hello"}, {"BYE", "Bye"}});
    const auto* original = engine.resources.Load<Text>("Title");
    ASSERT_TRUE(original);
    Text& text = Instantiate(original);
    // The term's translation has replaced the "?" that the resource gives as its text.
    EXPECT_EQ(text.GetText(), "Hello");
    EXPECT_FLOAT_EQ(text.GetFontSize(), 48);
    engine.localization.SetLanguage("de", {{"HELLO", "Hallo"}});
    // The text follows the new language without a frame in between.
    EXPECT_EQ(text.GetText(), "Hallo");
    text.GetSceneObject().FindComponent<LocalizedText>()->SetTerm("BYE");
    // The German table has no BYE and the English one no longer counts, so the term itself is
    // shown.
    EXPECT_EQ(text.GetText(), "BYE");
    EXPECT_EQ(engine.localization.Translate("BYE"), std::nullopt);
}

TEST(FontFamilyTest, TakesItsFilesFromResourcesOrTheSystem) {
    Engine engine;
    // No resource has the name of this file, so it comes from the fonts of the system; DejaVu
    // Serif must be installed there.
    engine.resources.Add("Fonts/Serif",
                         [] { return R"({ "FontFamily": { "regular": ["DejaVuSerif.ttf"] } })"; });
    // A name that leads through other directories is not accepted, even if such a file exists.
    engine.resources.Add("Fonts/Broken",
                         [] { return R"({ "FontFamily": { "regular": ["../dejavu/DejaVuSerif.ttf"] } })"; });
    // A resource with the name of the file is used, and as its content is no font, the family that
    // names it fails to load.
    engine.resources.Add("Own.ttf", [] { return std::string("no font"); });
    engine.resources.Add("Fonts/Wrong", [] { return R"({ "FontFamily": { "regular": ["Own.ttf"] } })"; });
    auto* serif = engine.resources.Load<FontFamily>("Fonts/Serif");
    ASSERT_TRUE(serif);
    EXPECT_EQ(serif->GetFont()->GetFace(serif->GetFont()->Pick(U"a", false).face)->GetFamilyName(),
              "DejaVu Serif");
    EXPECT_FALSE(engine.resources.Load<FontFamily>("Fonts/Broken"));
    EXPECT_FALSE(engine.resources.Load<FontFamily>("Fonts/Wrong"));
}

}  // namespace
}  // namespace engine
