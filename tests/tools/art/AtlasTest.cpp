/*
 * Checks the way from a text table to finished texture pages. ReadTable turns lines into entries,
 * MakeAtlas turns those into pictures and sprites, Pack gives each picture a place, and DrawPages
 * and Describe write the result. A sprite refers to its picture by index, and the same index finds
 * its place in the packing. Most tests build a tiny table and picture, and then look at single
 * pixels behind the margin that surrounds packed pictures. The last tests read the game's own
 * tables.
 */
#include "art/Atlas.h"
#include "base/files/Files.h"

#include <SDL_image.h>
#include <fmt/format.h>
#include <gtest/gtest.h>
#include <unistd.h>

#include <algorithm>
#include <filesystem>
#include <fstream>
#include <set>

#include "art/Doubling.h"
#include "art/TeamColor.h"
#include "art/Walking.h"
#include "base/files/Files.h"
#include "characters/CharacterTable.h"

namespace art {
namespace {

constexpr Pixel red{200, 0, 0, 255}, magenta{0xEC, 0x00, 0x8C, 255}, shadow{22, 0, 52, 153};

class AtlasTest : public testing::Test {
protected:
    // The process number in the folder's name keeps test programs that run at the same time from
    // deleting each other's pictures.
    AtlasTest() { std::filesystem::create_directories(folder); }
    ~AtlasTest() override { std::filesystem::remove_all(folder); }

    Atlas Make(const std::string& table) const { return MakeAtlas(ReadTable(table), {folder}); }

    const std::string folder = testing::TempDir() + "/art-" + std::to_string(getpid());
};

// The result points into the atlas, so the atlas has to live as long as it is used.
const Sprite& Find(const Atlas& atlas, const std::string& name) {
    const auto sprite = std::ranges::find(atlas.sprites, name, &Sprite::name);
    if (sprite == atlas.sprites.end()) throw std::runtime_error("There is no sprite " + name);
    return *sprite;
}

// Keeps a map of taken pixels for each page and marks every pixel of every picture in it. A pixel
// that is already marked belongs to two pictures.
void ExpectNoOverlaps(const std::vector<Picture>& pictures, const Packing& packing) {
    std::vector<std::vector<bool>> taken;
    for (const Rect& page : packing.pages) {
        EXPECT_LE(std::max(page.width, page.height), largestPage);
        taken.emplace_back(size_t(page.width * page.height));
    }
    for (size_t i = 0; i < pictures.size(); ++i) {
        const auto [number, left, top] = packing.places[i];
        const Rect& page = packing.pages.at(size_t(number));
        ASSERT_LE(left + pictures[i].width, page.width);
        ASSERT_LE(top + pictures[i].height, page.height);
        for (int y = top; y < top + pictures[i].height; ++y) {
            for (int x = left; x < left + pictures[i].width; ++x) {
                // This is a proxy for one bit of the vector, not a copy, so the assignment below
                // marks the page.
                auto pixel = taken[size_t(number)][size_t(y * page.width + x)];
                ASSERT_FALSE(pixel) << "Picture " << i << " covers another";
                pixel = true;
            }
        }
    }
}

TEST_F(AtlasTest, PacksWithoutOverlaps) {
    std::vector<Picture> pictures;
    std::vector<std::string> companies;
    // Widths run from 1 to 211 and heights from 1 to 197 in a mixed order.
    for (int i = 0; i < 600; ++i) pictures.emplace_back(1 + i * 37 % 211, 1 + i * 53 % 197);
    // One strip is as wide as the largest page and the other as high. On one page they would have
    // to cross, so at least two pages are needed.
    pictures.emplace_back(largestPage, 3);
    pictures.emplace_back(3, largestPage);
    // The 602 pictures get the names "0" to "12", and every third has none. Pages aren't shared
    // between names, so there must be at least 13.
    for (size_t i = 0; i < pictures.size(); ++i) companies.push_back(i % 3 ? std::to_string(i / 50) : "");
    const Packing together = Pack(pictures), apart = Pack(pictures, companies);
    EXPECT_GT(together.pages.size(), 1u);
    EXPECT_GT(apart.pages.size(), 12u);
    ExpectNoOverlaps(pictures, together);
    ExpectNoOverlaps(pictures, apart);
}

TEST_F(AtlasTest, LinesMayHavePagesOfTheirOwn) {
    WritePng(folder + "/guard.png", Picture(20, 10));
    // Settings such as "page own" and "sides" hold for the lines below them. Third and Fourth
    // stand on one line and share a page, but each side has its own.
    const Atlas atlas = Make(
        "First: guard\nSecond: guard\npage own\nsides ally 2e6fd9, enemy d2342a\nThird, Fourth: guard\n");
    const Packing packing = Pack(atlas.pictures, atlas.companies);
    const auto pageOf = [&](const char* name) { return packing.places[Find(atlas, name).picture].page; };
    EXPECT_EQ(pageOf("First"), pageOf("Second"));
    EXPECT_EQ(pageOf("ally/Third"), pageOf("ally/Fourth"));
    EXPECT_NE(pageOf("ally/Third"), pageOf("enemy/Third"));
    EXPECT_NE(pageOf("ally/Third"), pageOf("First"));
}

TEST_F(AtlasTest, RefusesPicturesLargerThanAPage) {
    // A picture exactly as large as a page still fits, as the strips above show, so the limit is
    // tested with one pixel more.
    EXPECT_THROW(Pack({Picture(largestPage + 1, 1)}), std::runtime_error);
    EXPECT_THROW(Pack({Picture(1, largestPage + 1)}), std::runtime_error);
}

TEST_F(AtlasTest, GivesShadesOfMagentaTheColorOfTheSide) {
    const Pixel blue{0, 100, 200, 255};
    // The expected colors fit this rule: green + (red - green) / 236 * side, without the fraction.
    // For F49AC1 that is 154 + 90 / 236 * 100 = 192 in the green channel. Alpha is kept.
    const std::pair<Pixel, Pixel> cases[] = {
        {magenta, blue},
        {{0xEC, 0x00, 0x8C, 90}, {0, 100, 200, 90}},
        {{0x69, 0x00, 0x39, 255}, {0, 44, 88, 255}},
        {{0xF4, 0x9A, 0xC1, 255}, {154, 192, 230, 255}},
        {{0xEB, 0x01, 0x8C, 255}, {1, 100, 199, 255}},
        // Skin and purple cloth keep their colors.
        {{0xF0, 0xB0, 0xA0, 255}, {0xF0, 0xB0, 0xA0, 255}},
        {{0x80, 0x20, 0x80, 255}, {0x80, 0x20, 0x80, 255}},
    };
    for (const auto& [before, after] : cases) {
        Picture picture(1, 1);
        picture.At(0, 0) = before;
        ReplaceTeamColor(picture, blue);
        EXPECT_EQ(picture.At(0, 0), after) << int(before.r) << " " << int(before.g) << " " << int(before.b);
    }
}

TEST_F(AtlasTest, TurnsAllColorsButThatOfTheSide) {
    // Gray has no hue to turn, and magenta must stay as it is to be replaced by the side's color
    // later.
    const Pixel cases[][2] = {{{90, 90, 90, 255}, {90, 90, 90, 255}}, {magenta, magenta}};
    for (const auto& [before, after] : cases) {
        Picture picture(1, 1);
        picture.At(0, 0) = before;
        TurnColors(picture, 120);
        EXPECT_EQ(picture.At(0, 0), after);
    }
    Picture picture(1, 1);
    picture.At(0, 0) = {120, 60, 50, 255};
    // Half a turn makes this reddish brown greenish. Its brightness was 0.299 * 120 + 0.587 * 60 +
    // 0.114 * 50 = 76.8, hence the 77 below.
    TurnColors(picture, 180);
    const Pixel turned = picture.At(0, 0);
    EXPECT_GT(turned.g, turned.r);
    EXPECT_NEAR(0.299 * turned.r + 0.587 * turned.g + 0.114 * turned.b, 77, 1) << "as bright as before";
}

TEST_F(AtlasTest, DyesClothAndArmourButNoSkin) {
    const auto dyed = [](Pixel before) {
        Picture picture(1, 1);
        picture.At(0, 0) = before;
        Dye(picture, {0x30, 0x60, 0xA0, 255});
        return picture.At(0, 0);
    };
    const Pixel skin{0xD0, 0x98, 0x70, 255}, steel = dyed({110, 110, 112, 255}),
                                             leather = dyed({60, 34, 12, 255});
    EXPECT_EQ(dyed(skin), skin);
    EXPECT_GT(steel.b, steel.r + 50);
    EXPECT_GT(leather.b, leather.r);
    // There is no such picture, but an entry then gets a substitute, so this shows that the table
    // accepts the color. A color has to be written as hexadecimal digits, which "blue" isn't.
    EXPECT_GT(Make("Knight: knight dyed 3060a0\n").sprites.size(), 0u);
    EXPECT_THROW(Make("Knight: knight dyed blue\n"), TableError);
}

// Stairs become a slope, while straight edges stay sharp.
TEST_F(AtlasTest, DoublesPicturesAndKeepsTheirEdges) {
    Picture stairs(8, 8), wall(8, 8);
    for (int y = 0; y < 8; ++y) {
        // Row y has y + 1 red pixels, so each row is one step longer. Filling through a pointer
        // works because the pixels of a row lie side by side.
        std::fill_n(&stairs.At(0, y), y + 1, red);
        std::fill_n(&wall.At(0, y), 4, red);
    }
    const Picture slope = Double(stairs), edge = Double(wall);
    ASSERT_EQ(std::pair(slope.width, slope.height), std::pair(16, 16));
    // The corner of each step is half transparent, and the notch below it half filled.
    EXPECT_EQ(slope.At(7, 6).a, 128);
    // Source pixel (3, 3) becomes the square from (6, 6) to (7, 7). Its upper right corner is (7,
    // 6), and (8, 7) is the notch at the foot of the next step up.
    EXPECT_EQ(slope.At(8, 7).a, 128);
    EXPECT_EQ(slope.At(6, 7), red);
    EXPECT_EQ(slope.At(9, 6).a, 0);
    // Four columns of 8 pixels become 8 columns of 16, with no half transparent pixels between
    // them and the empty half.
    EXPECT_EQ(std::ranges::count(edge.pixels, red), 8 * 16);
    EXPECT_EQ(std::ranges::count(edge.pixels, Pixel{}), 8 * 16);
}

// In the game a doubled picture is as large as before, and stands where it stood.
TEST_F(AtlasTest, DoubledPicturesKeepTheirSizeAndPlace) {
    Picture source(20, 10);
    std::fill_n(&source.At(5, 2), 3, red);
    WritePng(folder + "/guard.png", source);
    // The foot setting holds for both entries, the doubling just for the second.
    const Atlas atlas = Make("foot 1\nSmall: guard\ndouble yes\nLarge: guard\n");
    const Sprite& small = Find(atlas, "Small");
    const Sprite& large = Find(atlas, "Large");
    // Twice as many pixels at twice as many pixels per unit give the same size in the game.
    EXPECT_EQ(std::pair(large.width, large.pixelsPerUnit),
              std::pair(2 * small.width, 2 * small.pixelsPerUnit));
    EXPECT_EQ(large.pivotY, small.pivotY);
    // The figure ends 2 pixels above the center. Its foot is 3 pixels higher, at the picture's upper edge.
    EXPECT_DOUBLE_EQ(Find(Make("foot own\nGuard: guard\n"), "Guard").pivotY, 1);
}

// A body of 3 x 4 pixels, 5 from the left and 2 from the top of 20 x 10, above a wide shadow.
TEST_F(AtlasTest, TrimsPicturesAndKeepsTheirPlace) {
    Picture source(20, 10);
    // The third row of the body is magenta, so that the two sides get different pictures.
    for (int y = 2; y < 6; ++y) std::fill_n(&source.At(5, y), 3, y == 4 ? magenta : red);
    std::fill_n(&source.At(0, 6), 20, shadow);
    WritePng(folder + "/guard.png", source);

    // The animation shows the entry's own picture twice and then raised by 2 pixels, at a rate of
    // 5.
    const Atlas atlas = Make(
        "sides ally 0000ff, enemy 00ff00\n"
        "shadow cut\n"
        "foot 1\n"
        "Guard: guard\n"
        "    stand 5 .*2 .^2\n"
        "shadow keep\n"
        "Shady: guard\n");
    EXPECT_TRUE(atlas.warnings.empty());

    const Sprite& guard = Find(atlas, "ally/Guard/stand/0");
    const Picture& picture = atlas.pictures[guard.picture];
    EXPECT_EQ(picture.width, 3 + 2 * spriteMargin);
    EXPECT_EQ(picture.height, 4 + 2 * spriteMargin);
    EXPECT_EQ(picture.At(spriteMargin, spriteMargin), red);
    EXPECT_EQ(picture.At(spriteMargin, spriteMargin + 2), (Pixel{0, 0, 255, 255}));
    EXPECT_EQ(picture.At(spriteMargin - 1, spriteMargin), (Pixel{200, 0, 0, 0})) << "would leave a dark seam";
    // The order is left, bottom, right, top: 20 - 5 - 3 = 12 pixels are cut off at the right and
    // 10 - 2 - 4 = 4 at the bottom.
    EXPECT_EQ(guard.margin, (std::array{5, 4, 12, 2}));
    EXPECT_EQ(std::pair(guard.width, guard.height), std::pair(20, 10));
    // The pivot is a share of the height, counted from below. The foot is 1 pixel below the
    // center: (5 - 1) / 10 = 0.4.
    EXPECT_DOUBLE_EQ(guard.pivotY, 0.4);
    EXPECT_NE(Find(atlas, "enemy/Guard/stand/0").picture, guard.picture);
    // With its shadow the figure fills the whole width and one more row, so 3 rows are left at the
    // bottom.
    EXPECT_EQ(Find(atlas, "ally/Shady").margin, (std::array{0, 3, 0, 2}));

    // The raised frame uses the same picture with a lower pivot.
    const std::string raised = "ally/Guard/stand/2";
    // The repeated frame uses the first one's name again. The raised frame is named after its
    // position, 2, because it needs a pivot of its own.
    EXPECT_EQ(atlas.animations.at(0).frames,
              (std::vector<std::string>{"ally/Guard/stand/0", "ally/Guard/stand/0", raised}));
    EXPECT_EQ(Find(atlas, raised).picture, guard.picture);
    // Raising by 2 pixels lowers the pivot by 2 / 10.
    EXPECT_DOUBLE_EQ(Find(atlas, raised).pivotY, 0.2);

    const Packing packing = Pack(atlas.pictures);
    const std::vector<Picture> pages = DrawPages(atlas, packing);
    const Place& place = packing.places[guard.picture];
    EXPECT_EQ(pages.at(0).At(place.x + spriteMargin, place.y + spriteMargin), red);
    const std::string text = Describe(atlas, packing, "units");
    // The description counts rows from the bottom of the page, while places count from the top.
    // The margin isn't part of the described rectangle, and 4 is the height of the body.
    const int bottom = pages[0].height - (place.y + spriteMargin + 4);
    EXPECT_NE(text.find("\"pages\":[\"units-0.png\"]"), std::string::npos);
    EXPECT_NE(text.find(fmt::format("\"ally/Guard/stand/0\":{{\"page\":0,\"rect\":[{},{},3,4],"
                                    "\"margin\":[5,4,12,2],\"size\":[20,10]",
                                    place.x + spriteMargin, bottom)),
              std::string::npos)
        << text;
}

TEST_F(AtlasTest, DrawsShapesThatCanBeStretched) {
    const Atlas atlas = Make("Panel: round 10 shade 50\nFrame: round 10 line 3\n");
    const Sprite& panel = Find(atlas, "Panel");
    // The border is the part that isn't stretched. Two borders of 11 leave 4 pixels between them
    // in a width of 26.
    EXPECT_EQ(panel.border, (std::array{11, 11, 11, 11}));
    EXPECT_EQ(panel.width, 26);
    const Picture& filled = atlas.pictures[panel.picture];
    const Picture& frame = atlas.pictures[Find(atlas, "Frame").picture];
    const int first = spriteMargin, middle = spriteMargin + 13, last = spriteMargin + 25;
    EXPECT_EQ(filled.At(first, first).a, 0);
    EXPECT_EQ(filled.At(middle, first), (Pixel{255, 255, 255, 255}));
    // Shade 50 darkens the shape downwards to half: 255 / 2, rounded, is 128.
    EXPECT_EQ(filled.At(middle, last), (Pixel{128, 128, 128, 255}));
    // The line covers rows 0 to 2, so row 2 is opaque and row 4 is empty.
    EXPECT_EQ(frame.At(middle, first + 2).a, 255);
    EXPECT_EQ(frame.At(middle, first + 4).a, 0);
    EXPECT_NE(Describe(atlas, Pack(atlas.pictures), "shapes").find("\"border\":[11,11,11,11]"),
              std::string::npos);
}

// Light falls on a button from above: its rim is dark, then come a light line, the face and the front.
TEST_F(AtlasTest, GivesButtonsADarkRimAndAFront) {
    const Atlas atlas = Make("Key: round 20 edge 3 lip 6 gloss 4 tint c86400\n");
    const Sprite& key = Find(atlas, "Key");
    EXPECT_EQ(key.border, (std::array{27, 27, 27, 27}));
    // Reads the middle column, where the round corners don't matter.
    const auto at = [&, &picture = atlas.pictures[key.picture]](int fromTop) {
        return picture.At(spriteMargin + key.width / 2, spriteMargin + fromTop);
    };
    // These are shares of the tint (200, 100, 0): 16% for the rim, all of it for the gloss, 92%
    // for the face and 62% for the front.
    const Pixel edge{32, 16, 0, 255}, gloss{200, 100, 0, 255}, face{184, 92, 0, 255}, front{124, 62, 0, 255};
    EXPECT_EQ(at(1), edge);
    EXPECT_EQ(at(5), gloss);
    EXPECT_EQ(at(8), face);
    // From below come 3 rows of rim and 6 of front, so the 11th row from the bottom is face again,
    // the 5th is front and the 2nd is rim.
    EXPECT_EQ(at(key.height - 11), face);
    EXPECT_EQ(at(key.height - 5), front);
    EXPECT_EQ(at(key.height - 2), edge);
}

TEST_F(AtlasTest, LetsAnArrowStandOutOnOneSide) {
    const Atlas atlas = Make("Bubble: round 10 left 8\n");
    const Sprite& bubble = Find(atlas, "Bubble");
    const Picture& picture = atlas.pictures[bubble.picture];
    const int tip = spriteMargin, middle = spriteMargin + bubble.height / 2;
    // The arrow's 8 pixels are added to the left border: 11 + 8 = 19. It must not be stretched
    // either.
    EXPECT_EQ(bubble.border, (std::array{19, 11, 11, 11}));
    EXPECT_EQ(picture.At(tip + 2, middle).a, 255);
    // Near the tip the arrow is narrow, so a pixel further up in the same column is empty.
    EXPECT_EQ(picture.At(tip + 2, spriteMargin + 11).a, 0);
    EXPECT_EQ(picture.At(spriteMargin + bubble.width - 1, middle).a, 255);
    EXPECT_EQ(picture.At(tip + 9, middle - 9).a, 255) << "the edge that the arrow is attached to";
}

// Only a corner or a half of a shape is kept, because mirrored copies make up the rest.
TEST_F(AtlasTest, KeepsThePartOfAShapeThatRepeats) {
    const Atlas atlas = Make(
        "Corner: round 10 part corner\nHalf: round 10 down 8 part half\nNotched: round 0 hollow 6 line 2\n");
    const Sprite& corner = Find(atlas, "Corner");
    const Sprite& half = Find(atlas, "Half");
    // The borders at the right and bottom are 0, so the upper left corner was kept. The whole
    // shape is 26 pixels wide, and 13 is half of that.
    EXPECT_EQ(corner.border, (std::array{11, 0, 0, 11}));
    EXPECT_EQ(std::pair(corner.width, corner.height), std::pair(13, 13));
    // The arrow below adds 8 to the bottom border and to the height: 11 + 8 = 19 and 26 + 8 = 34.
    // The right border is 0 because the shape is cut there.
    EXPECT_EQ(half.border, (std::array{11, 19, 0, 11}));
    EXPECT_EQ(std::pair(half.width, half.height), std::pair(21, 34));

    const Sprite& notched = Find(atlas, "Notched");
    const auto opacity = [&](int x, int y) {
        return atlas.pictures[notched.picture].At(spriteMargin + x, spriteMargin + y).a;
    };
    // The border covers the notch and its line, 6 + 2, and one pixel more.
    EXPECT_EQ(notched.border, (std::array{9, 9, 9, 9}));
    // The notch is a quarter circle around the corner. (2, 2) lies within its radius of 6, (5, 4)
    // is about 7 away and on the line, and (7, 7) is beyond it in the empty inside. (0, 8) is on
    // the straight edge below the notch.
    EXPECT_EQ(opacity(2, 2), 0);
    EXPECT_EQ(opacity(0, 8), 255);
    EXPECT_EQ(opacity(5, 4), 255);
    EXPECT_EQ(opacity(7, 7), 0);
}

TEST_F(AtlasTest, LaysPicturesOverAnotherEntry) {
    const Pixel blue{0, 0, 200, 255}, black{9, 9, 9, 255};
    Picture shield(8, 6), sign(2, 2);
    std::ranges::fill(shield.pixels, red);
    sign.pixels = {blue, blue, black, black};
    WritePng(folder + "/shield.png", shield);
    WritePng(folder + "/sign.png", sign);
    // "over Shield" lays the next pictures on that entry, until "over nothing" ends it.
    const Atlas atlas =
        Make("Shield: shield\nover Shield\nblack cut\nEmblem: sign\nover nothing\nSign: sign\n");
    EXPECT_TRUE(atlas.warnings.empty());
    const Picture& emblem = atlas.pictures[Find(atlas, "Emblem").picture];
    const auto at = [&](int x, int y) { return emblem.At(spriteMargin + x, spriteMargin + y); };
    EXPECT_EQ(std::pair(emblem.width, emblem.height), std::pair(8 + 2 * spriteMargin, 6 + 2 * spriteMargin));
    EXPECT_EQ(at(2, 2), red);
    // The sign of 2 x 2 is centered on 8 x 6, so it begins at (3, 2). Its blue row is at 2 and its
    // black row at 3.
    EXPECT_EQ(at(3, 2), blue);
    EXPECT_GT(at(4, 3).r, 100) << "the shield shows through black areas";
    EXPECT_EQ(at(5, 3), red);
    // The last entry is no longer laid over the shield and has the sign's own width.
    EXPECT_EQ(Find(atlas, "Sign").width, 2);
}

TEST_F(AtlasTest, DrawsEmoji) {
    const std::string table = "high 64\nAU: 🇦🇺\nSwords: ⚔️\n";
    const Atlas none = Make(table);
    // Without a font neither of the two emoji can be drawn, and each gives a warning.
    EXPECT_EQ(none.warnings.size(), 2u);
    if (!std::filesystem::exists(ZELVAN_EMOJI)) GTEST_SKIP() << "There is no such font";
    const Atlas atlas = MakeAtlas(ReadTable(table), {folder}, {}, ZELVAN_EMOJI);
    EXPECT_TRUE(atlas.warnings.empty());
    EXPECT_EQ(Find(atlas, "Swords").height, 64);
    // The flag of Australia is red only in its upper left corner, which shows the British flag.
    const Picture& flag = atlas.pictures[Find(atlas, "AU").picture];
    const auto isRed = [](const Pixel& pixel) { return pixel.r > 150 && pixel.g < 80 && pixel.a > 200; };
    // Pixels are stored row by row from the top, so half of them are the upper half of the flag.
    // The second count begins 8 rows lower, which leaves room for the edge of the British flag.
    const auto middle = flag.pixels.begin() + ptrdiff_t(flag.pixels.size() / 2);
    EXPECT_GT(std::count_if(flag.pixels.begin(), middle, isRed), 20);
    EXPECT_EQ(std::count_if(middle + 8 * flag.width, flag.pixels.end(), isRed), 0);
}

TEST_F(AtlasTest, MakesTexturesThatStandAlone) {
    WritePng(folder + "/guard.png", Picture(20, 10));
    const Atlas atlas = Make("alone yes\nGuard: guard\nDisc: round 10\nalone no\nKey: round 10\n");
    ASSERT_EQ(atlas.textures.size(), 2u);
    // A texture is the picture as it was read: it isn't trimmed, though nothing in it is visible,
    // and has no margin.
    EXPECT_EQ(atlas.textures[0], std::pair(std::string("Guard"), Picture(20, 10)));
    EXPECT_EQ(atlas.textures[1].second.width, 26);
    // Key comes after "alone no" and is the one entry in the atlas itself.
    EXPECT_EQ(atlas.sprites.size(), 1u);
    EXPECT_TRUE(atlas.repeating.empty());
    EXPECT_EQ(Make("alone yes\nground yes\nGrass: guard").repeating.size(), 1u);
    EXPECT_EQ(Make("alone sprites\nGuard_0..1: guard").loneSprites.size(), 2u);
}

TEST_F(AtlasTest, CutsWidePicturesToTheirMiddle) {
    // The new surface is black, and the white half begins at column 32.
    SDL_Surface* const painted = SDL_CreateRGBSurfaceWithFormat(0, 64, 16, 24, SDL_PIXELFORMAT_RGB24);
    const SDL_Rect half{32, 0, 32, 16};
    SDL_FillRect(painted, &half, SDL_MapRGB(painted->format, 255, 255, 255));
    ASSERT_EQ(IMG_SaveJPG(painted, (folder + "/hills.jpg").c_str(), 95), 0);
    SDL_FreeSurface(painted);

    // Width 32 keeps columns 16 to 47, so the change from black to white moves to column 16. The
    // face is 10 wide around column 40 and begins at 35, in the white half.
    const Atlas atlas = Make("width 32\nHills: hills\nwidth 64\nFace: hills around 40 2 10\n");
    EXPECT_TRUE(atlas.warnings.empty());
    const Sprite& hills = Find(atlas, "Hills");
    EXPECT_EQ(std::pair(hills.width, hills.height), std::pair(32, 16));
    const Picture& picture = atlas.pictures[hills.picture];
    const Picture& face = atlas.pictures[Find(atlas, "Face").picture];
    EXPECT_EQ(face.width, 10 + 2 * spriteMargin);
    EXPECT_GT(face.At(spriteMargin, spriteMargin).r, 245) << "its left edge lies 5 pixels left of the face";
    // JPEG loses some accuracy, so black and white are compared with a tolerance.
    EXPECT_LT(picture.At(spriteMargin + 7, 12).r, 10);
    EXPECT_GT(picture.At(spriteMargin + 24, 12).r, 245);
}

TEST_F(AtlasTest, FadesOutWhatASideCutsOff) {
    Picture source(100, 20);
    // The body touches the left edge over its whole height, as if it had been cut off there. It
    // ends before the right edge, which one row alone reaches.
    for (int y = 0; y < 20; ++y)
        for (int x = 0; x < 90; ++x) source.At(x, y) = red;
    // A blade that ends at the picture's edge.
    for (int x = 90; x < 100; ++x) source.At(x, 7) = red;
    WritePng(folder + "/rider.png", source);
    const Atlas atlas = Make("soft yes\nRider: rider\n");
    const Picture& rider = atlas.pictures[Find(atlas, "Rider").picture];
    // The body fades at the left edge but is opaque further in, and the blade stays opaque up to
    // its tip.
    EXPECT_LT(rider.At(spriteMargin + 1, 7 + spriteMargin).a, 20);
    EXPECT_EQ(rider.At(spriteMargin + 50, 7 + spriteMargin).a, 255);
    EXPECT_EQ(rider.At(spriteMargin + 98, 7 + spriteMargin).a, 255);
}

TEST_F(AtlasTest, TipsUnitsOverAroundTheirFoot) {
    Picture source(20, 20);
    source.At(10, 4) = red;
    const Picture lying = TipOver(source, 90, 5);
    // The pixel stood 10.5 pixels above the foot, so it lies as far to the left of it now.
    const int footX = lying.width / 2, footY = lying.height / 2 + 5;
    // The pixel's middle was also half a pixel right of the foot, and after the turn it is half a
    // pixel above it. So it covers the row footY - 1, and footX - 11 to footX - 10 across.
    EXPECT_EQ(VisibleRect(lying), (Rect{footX - 11, footY - 1, 1, 1}));
}

// A body on two legs, three pixels thick, and a staff at its right side.
TEST_F(AtlasTest, LiftsOneFootAndNothingBesideIt) {
    Picture source(60, 60);
    const auto fill = [&](int left, int right, int top) {
        // The right end is exclusive, so fill(24, 27, 10) gives a leg of columns 24 to 26 and rows
        // 10 to 49.
        for (int y = top; y < 50; ++y) std::fill(&source.At(left, y), &source.At(right, y), red);
    };
    fill(24, 27, 10);
    fill(33, 36, 10);
    fill(42, 43, 5);
    // Returns the row below the lowest visible pixel of a column, or 0 for an empty column.
    const auto endOf = [](const Picture& picture, int x) {
        int y = picture.height;
        while (y > 0 && !picture.At(x, y - 1).a) --y;
        return y;
    };
    // A positive number lifts the left foot and a negative one the right foot, both by 3 pixels.
    for (const int lifted : {3, -3}) {
        const Picture step = LiftFoot(source, lifted);
        EXPECT_EQ(endOf(step, 25), lifted > 0 ? 47 : 50);
        EXPECT_EQ(endOf(step, 34), lifted > 0 ? 50 : 47);
        EXPECT_EQ(endOf(step, 42), 50);
        // The leg gets shorter instead of moving up: 3 columns lose 3 pixels each.
        EXPECT_EQ(std::ranges::count(step.pixels, red), std::ranges::count(source.pixels, red) - 9);
    }
}

// Tiles of a single color cover the ground without seams or holes, whatever their shape.
TEST_F(AtlasTest, LaysTilesWithoutHoles) {
    Picture tile(72, 72);
    for (int y = 0; y < 72; ++y) {
        // The tile has slanted sides: 17 pixels are missing at both ends of the top row, and none
        // in the middle rows, since 17 - 34 / 2 = 0.
        const int cut = 17 - std::min(y, 71 - y) / 2;
        // With a cut of 0 the end is column 72, one past the row, so it is reached from column 0
        // and not through At.
        std::fill(&tile.At(cut, y), &tile.At(0, y) + 72 - cut, red);
    }
    const Picture ground = LayTiles({tile});
    // The ground is three tiles wide and high, and every pixel of it must be covered.
    EXPECT_EQ(std::pair(ground.width, ground.height), std::pair(216, 216));
    EXPECT_EQ(std::ranges::count(ground.pixels, red), 216 * 216);
}

TEST_F(AtlasTest, ShowsNamesForMissingPictures) {
    // This file exists but can't be read as a picture, which gives the same warning as a missing
    // one.
    std::ofstream(folder + "/broken.png") << "no picture";
    const Atlas atlas = Make(
        "Guard: guard\n"
        "Thief:\n"
        "    stand 5 .\n"
        "Broken: broken\n"
        "Blade: symbol sword size 40\n");
    // Each warning has the number of the entry's line, counted from 1. The animation in the third
    // line gives none of its own.
    EXPECT_EQ(atlas.warnings, (std::vector<std::pair<int, std::string>>{{1, "There is no picture guard"},
                                                                        {2, "Thief has no picture"},
                                                                        {4, "There is no picture broken"},
                                                                        {5, "There is no symbol sword"}}));
    EXPECT_NE(Find(atlas, "Guard").picture, Find(atlas, "Thief/stand/0").picture);
    const Picture& name = atlas.pictures[Find(atlas, "Guard").picture];
    // The substitute shows the name in white letters, so a fair number of white pixels is
    // expected.
    EXPECT_GT(std::ranges::count(name.pixels, Pixel{255, 255, 255, 255}), 40);
}

TEST_F(AtlasTest, SaysWhichLineCantBeRight) {
    // The mistake is in the last line of each table.
    const std::pair<std::string, std::string> cases[] = {
        {"Guard: ../guard", "\"../guard\" is no picture"},
        {"Guard: guard\nGuard: thief", "Guard occurs twice"},
        {"Gu/ard: guard", "\"Gu/ard\" is no name"},
        {"Guard_2..1: guard", "\"Guard_2..1\" is no name"},
        {"Guard: guard\nover Thief", "over can't be \"Thief\""},
        {"Guard: guard . 2", "Only a ground may have several pictures"},
        {"    stand 5 .", "This animation doesn't belong to an entry"},
        {"Guard: guard\n stand", "The rate can't be \"\""},
        {"Guard: guard\n stand 0 .", "The rate can't be \"0\""},
        {"Guard: guard\n attack 3:t .", "The rate can't be \"3:t\""},
        {"Guard: guard\n attack 1:5t .", "The rate can't be \"1:5t\""},
        {"Guard: guard\n stand 5", "stand has no frames"},
        {"Guard: guard\n stand 5 .\n stand 6 .", "stand occurs twice"},
        {"Guard: guard\n stand 5 -1..x", "\"-1..x\" is no range of pictures"},
        {"Guard: guard\n stand 5 -1..999999999", "\"-1..999999999\" is no range of pictures"},
        {"Guard: guard\n stand 5 .*0", "\".*0\" has a wrong number"},
        {"Guard: guard\n stand 5 .^", "\".^\" has a wrong number"},
        {"Guard: guard\n stand 5 /../x", "\"../x\" is no picture"},
        {"sides ally blue", "sides can't be \"ally blue\""},
        {"shadow no", "shadow can't be \"no\""},
        {"Guard: guard around 3 4", "\"around 3 4\" is no part of a picture: x, y and a size are needed"},
        {"fit 0", "fit can't be \"0\""},
        {"Key: round 9 tint green", "tint can't be \"green\""},
        {"Key: round 9 rim 2", "A shape has no \"rim\""},
    };
    for (const auto& [table, fault] : cases) {
        // The last line's number is one more than the number of line breaks.
        const auto lines = 1 + std::ranges::count(table, '\n');
        try {
            ReadTable(table);
            // Reached when the table was accepted, which would otherwise go unnoticed.
            ADD_FAILURE() << table;
        } catch (const TableError& error) {
            EXPECT_EQ(error.what(), fault) << table;
            EXPECT_EQ(error.line, lines) << table;
        }
    }
}

TEST_F(AtlasTest, CountsNames) {
    const std::vector<Entry> entries = ReadTable("Guard_0..2, Thief: guard");
    std::vector<std::string> names;
    for (const Entry& entry : entries) names.push_back(entry.name);
    // A range in a name stands for one entry per number, and a comma separates further names with
    // the same picture.
    EXPECT_EQ(names, (std::vector<std::string>{"Guard_0", "Guard_1", "Guard_2", "Thief"}));
}

TEST_F(AtlasTest, CountsPicturesUpAndDown) {
    const std::vector<Entry> entries = ReadTable("Guard: guard\n stand 5 -2..1 09..10 /thief");
    std::vector<std::string> pictures;
    for (const Frame& frame : entries.at(0).animations.at(0).frames) pictures.push_back(frame.picture);
    // Numbers are added to the entry's picture name. The range from -2 to 1 counts down to "-1",
    // 09 keeps its leading zero, and a slash starts another picture's name.
    EXPECT_EQ(pictures, (std::vector<std::string>{"guard-2", "guard-1", "guard09", "guard10", "thief"}));
}

// A character without an entry would be invisible. An entry can be just a name, which its picture then shows.
TEST_F(AtlasTest, KnowsEveryCharacter) {
    const std::string assets = ZELVAN_TABLES;
    // These two names are accepted without an entry in the tables.
    std::set<std::string> known = {"Default", "GameTrigger"};
    for (const char* table : {"heroes", "mobs"})
        for (const Entry& entry : ReadTable(base::ReadFile(assets + "/art/" + table + ".txt")))
            known.insert(entry.name);
    for (const auto& character : characters::ReadTable(base::ReadFile(assets + "/characters/characters.txt")))
        EXPECT_TRUE(known.contains(character.name)) << character.name << " isn't in assets/art/";
}

// The frame with the blow appears at the moment when the battle counts the hit.
TEST_F(AtlasTest, StrikesWhenTheBattleDoes) {
    const std::string assets = ZELVAN_TABLES;
    std::map<std::string, int> delays;
    for (const char* table : {"heroes", "mobs"})
        for (const Entry& entry : ReadTable(base::ReadFile(assets + "/art/" + table + ".txt")))
            for (const Animation& animation : entry.animations)
                if (animation.name == "attack" && animation.delay) delays[entry.name] = animation.delay;
    // Without this check the test would pass even if no delays were read at all.
    EXPECT_GT(delays.size(), 80u);
    for (const auto& character :
         characters::ReadTable(base::ReadFile(assets + "/characters/characters.txt"))) {
        const auto drawn = delays.find(character.name);
        const auto found = character.values.find(battle::Parameter::attack_delay);
        // A character is compared if both tables give a delay. A drawn delay of 0 counts as none
        // and isn't collected above.
        if (drawn == delays.end() || found == character.values.end()) continue;
        EXPECT_EQ(drawn->second, *found->second.typed->Get<int32_t>()) << character.name;
    }
}

}  // namespace
}  // namespace art
