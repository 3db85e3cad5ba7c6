/*
 * Checks how templates, atlases, textures and materials are found in a folder of resources, and
 * what is logged when something in them is wrong. The fixture writes a small atlas to a temporary
 * folder. A test adds its own files, hands the folder to the engine's resources and loads by path,
 * then compares pointers, sizes and messages. The last test needs nothing but the fixture's atlas
 * and steps the engine to see an animation change sprites.
 */
#include "engine/graphics/SpriteAtlas.h"

#include <gtest/gtest.h>
#include <unistd.h>

#include <filesystem>
#include <fstream>

#include "engine/Probe.h"
#include "engine/canvas/RawImage.h"
#include "engine/resources/Resources.h"
#include "engine/scene/FramePlayer.h"
#include "engine/scene/SpriteRenderer.h"

namespace engine {
namespace {

// A folder of pictures and descriptions, as the game packs it.
struct SpriteAtlasTest : testing::Test {
    // The page is 8 x 4 pixels, and each knight takes 2 x 4 of them. Members are initialized
    // before this body runs, so the folder's name is ready here.
    SpriteAtlasTest() {
        std::filesystem::create_directories(folder + "/art");
        Picture page(8, 4, {255, 0, 0, 255});
        page.SavePng(folder + "/art/page.png");
        // The margin of Knight/0 fills its packed rect up to its full size: 1 + 2 + 1 = 4 wide and
        // 0 + 4 + 4 = 8 high. Knight/1 has no margin, so its size equals its rect. The animation
        // lists its frames by the names of the sprites.
        Write("art/units.json", R"({ "SpriteAtlas": {
            "pages": ["page.png"],
            "sprites": {
                "Knight/0": { "page": 0, "rect": [0, 0, 2, 4], "margin": [1, 0, 1, 4], "size": [4, 8], "border": 1 },
                "Knight/1": { "page": 0, "rect": [2, 0, 2, 4], "size": [2, 4] } },
            "animations": { "Knight": { "rate": 10, "loop": true, "frames": ["Knight/0", "Knight/1"] } } } })");
    }
    ~SpriteAtlasTest() override { std::filesystem::remove_all(folder); }

    void Write(const std::string& name, const std::string& text) const {
        std::ofstream(folder + "/" + name) << text;
    }

    // The process id keeps test processes that run at the same time from deleting each other's
    // files.
    const std::string folder = testing::TempDir() + "/atlas-" + std::to_string(getpid());
    Engine engine;
};

TEST_F(SpriteAtlasTest, IsFoundByTemplatesPartByPart) {
    // A path may go on behind the atlas file: art/units/Knight/0 is a sprite inside
    // art/units.json, and art/units/Knight is its animation. A plain string stands for a
    // component's main resource, while an object sets several fields.
    Write("Unit.json", R"({
        "SpriteRenderer": "art/units/Knight/0",
        "FramePlayer": "art/units/Knight",
        "children": {
            "Photo": { "RawImage": "art/page.png" },
            "Shine": { "SpriteRenderer": { "sprite": "Shine", "material": "Glow" } } } })");
    Write("Shine.json", R"({ "Sprite": { "texture": "art/page.png", "border": 3 } })");
    Write("Glow.json", R"({ "Material": { "shader": "UIShine", "values": {
        "_ShineTime": 0.5, "SHINE_WAVE": true, "_MainTex": "art/page.png" } } })");
    engine.resources.AddFolder(folder);
    SceneObject& unit = Instantiate(engine.resources.Load<SceneObject>("Unit"));

    Texture* page = engine.resources.Load<Texture>("art/page.png");
    ASSERT_TRUE(page);
    EXPECT_EQ(unit.FindChild("Photo")->FindComponent<RawImage>()->GetTexture(), page);
    const Sprite* sprite = unit.FindComponent<SpriteRenderer>()->GetSprite();
    ASSERT_TRUE(sprite);
    // Equal pointers show that the template and a direct load share one sprite instead of each
    // making its own.
    EXPECT_EQ(sprite, engine.resources.Load<Sprite>("art/units/Knight/0"));
    EXPECT_EQ(sprite->texture, page);
    // The texture coordinates cover just the packed pixels, 2 / 8 = 0.25 of the width and 4 / 4 =
    // 1 of the height, while the rect below includes the margin.
    EXPECT_EQ(sprite->GetOuterUv(), glm::vec4(0, 0, 0.25f, 1));
    EXPECT_EQ(sprite->rect.GetSize(), glm::vec2(4, 8));

    const auto* shine = unit.FindChild("Shine")->FindComponent<SpriteRenderer>();
    // Shine names no rect, so it spans the whole page of 8 x 4. Its border of 3 counts on both
    // sides, which makes the smallest size 3 + 3 = 6.
    EXPECT_EQ(shine->GetSprite()->rect.GetSize(), glm::vec2(8, 4));
    EXPECT_EQ(shine->GetSprite()->GetMinSize(), glm::vec2(6));
    ASSERT_TRUE(shine->GetMaterial());
    // The three values have different JSON types, and each is read back in its own way: a number
    // as a float, a boolean as a switch and a path as the main texture.
    EXPECT_EQ(shine->GetMaterial()->GetFloat(GetNameId("_ShineTime")), 0.5f);
    EXPECT_TRUE(shine->GetMaterial()->IsOn(GetNameId("SHINE_WAVE")));
    EXPECT_EQ(shine->GetMaterial()->GetMainTexture(), page);
}

TEST_F(SpriteAtlasTest, TexturesRepeatWhereTheirSettingsSaySo) {
    Picture tile(2, 1, {255, 255, 255, 255});
    // The left pixel stays opaque and the right one becomes transparent, so the opacity tells
    // which of the two was read.
    tile.At(1, 0).a = 0;
    for (const char* name : {"/Tile.png", "/Plain.png", "/Wrong.png"}) tile.SavePng(folder + name);
    Write("Tile.png.json", R"({ "isRepeating": true, "isSmooth": false })");
    Write("Wrong.png.json", R"({ "isRepeatin": true })");
    Write("Floor.json",
          R"({ "rect": "fill", "RawImage": { "texture": "Tile.png", "uvRect": { "width": 4 } } })");
    engine.resources.AddFolder(folder);
    const auto* floor = engine.resources.Load<RawImage>("Floor");
    ASSERT_TRUE(floor);
    // When repeating, 1.25 wraps to 0.25, the middle of the opaque left pixel. Plain.png has no
    // settings and stays at its transparent right edge instead.
    EXPECT_EQ(floor->GetTexture()->ReadOpacity(1.25f, 0.5f), 1);
    EXPECT_EQ(engine.resources.Load<Texture>("Plain.png")->ReadOpacity(1.25f, 0.5f), 0);
    // Created after the loads above, so that the list holds just what Wrong.png reports. A
    // misspelt setting makes the whole texture fail to load.
    const ErrorLog log;
    EXPECT_FALSE(engine.resources.Load<Texture>("Wrong.png"));
    EXPECT_EQ(log.errors,
              std::vector<std::string>{R"(Wrong.png.json:1: unknown field of Texture "isRepeatin"; )"
                                       R"(did you mean "isRepeating"?)"});
}

TEST_F(SpriteAtlasTest, SaysWhatIsWrong) {
    std::ofstream(folder + "/Text.png") << "no picture";
    Write("NoPicture.json", R"({ "RawImage": "Text.png" })");
    Write("NoSprite.json", R"({ "SpriteRenderer": "art/units/Knigt/0" })");
    // The atlas lists no pages, so page 0 doesn't exist.
    Write("NoPage.json", R"({ "SpriteAtlas": { "sprites": { "A": { "page": 0 } } } })");
    Write("NoValue.json", R"({ "Material": { "shader": "UIShine", "values": { "_ShineTim": 1 } } })");
    Write("NoShader.json", R"({ "Material": { "shader": "UIShin" } })");
    engine.resources.AddFolder(folder);
    // Unknown names are reported with file and line and the nearest known name, the other mistakes
    // with the name of the resource or picture. For Text.png just the beginning of the message is
    // compared.
    const std::pair<const char*, const char*> cases[] = {
        {"NoPicture", "Text.png: "},
        {"NoSprite",
         "NoSprite.json:1: unknown Sprite of \"art/units\" \"Knigt/0\"; did you mean \"Knight/0\"?"},
        {"NoPage", "NoPage: the sprite A lies outside its page"},
        {"NoValue", "NoValue: the shader UIShine has no _ShineTim"},
        {"NoShader", R"(NoShader.json:1: unknown Shader "UIShin"; did you mean "UIShine"?)"},
    };
    for (const auto& [name, message] : cases) {
        // A new log for each case makes the count below meaningful: a mistake is reported once,
        // even where one resource fails because of another.
        const ErrorLog log;
        EXPECT_FALSE(engine.resources.Load<Object>(name)) << name;
        ASSERT_EQ(log.errors.size(), 1u) << name;
        EXPECT_NE(log.errors[0].find(message), std::string::npos) << log.errors[0];
    }
}

TEST_F(SpriteAtlasTest, PlaysFrames) {
    engine.resources.AddFolder(folder);
    SceneObject& unit = SceneObject::Create("Unit");
    const auto& renderer = unit.AddComponent<SpriteRenderer>();
    auto& player = unit.AddComponent<FramePlayer>();
    auto* animation = engine.resources.Load<SpriteAnimation>("art/units/Knight");
    ASSERT_TRUE(animation);
    const auto shown = [&] { return renderer.GetSprite() == animation->frames[1].Get(); };
    player.Play(animation);
    std::string frames;
    for (int i = 0; i < 8; ++i) {
        // The sprite is noted before the step, so the first digit is what Play shows at once. At
        // 10 frames per second a frame lasts 0.1 s: the times 0 and 0.051 show frame 0, 0.102 and
        // 0.153 frame 1, and 0.204 starts over. A step of 0.051 instead of 0.05 stays clear of the
        // exact borders.
        frames += shown() ? '1' : '0';
        engine.Step(0.051f);
    }
    EXPECT_EQ(frames, "00110011");
    EXPECT_FALSE(player.HasEnded());

    // Play starts again at the first frame. The step of 0.3 s exceeds the 0.2 s that both frames
    // last, so the player ends and keeps showing the last one.
    animation->loop = false;
    player.Play(animation);
    EXPECT_FALSE(shown());
    engine.Step(0.3f);
    EXPECT_TRUE(shown());
    EXPECT_TRUE(player.HasEnded());
}

}  // namespace
}  // namespace engine
