/*
 * Draws quads, sprites and masks through a draw list, reads the picture back from the device and
 * compares single pixels with worked-out colors. Make turns a rectangle into an item, the test
 * adds it to the list, and Draw renders the list and returns the picture. The fixture keeps a
 * frame open from its constructor to its destructor, so drawing and reading happen inside it. The
 * last tests need no device and check how pictures are saved, loaded and refused.
 */
#include <glm/gtc/matrix_transform.hpp>

#include <cstdlib>
#include <filesystem>

#include "base/files/Files.h"
#include "engine/graphics/GraphicsDevice.h"
#include "engine/graphics/ImageMesh.h"
#include "engine/graphics/TestWindow.h"

namespace engine {
namespace {

constexpr Color8 red{255, 0, 0, 255};
constexpr Color8 green{0, 255, 0, 255};
constexpr Color8 blue{0, 0, 255, 255};

// Draws with a real driver, in software, into a picture of 200 x 200 whose units are pixels.
struct DrawingTest : testing::Test {
    GraphicsDevice& device = GetTestWindow().GetDevice();
    CameraView view;
    DrawList list;
    // Items point to their mesh, so those waiting in a list need separate ones. Make hands them
    // out in order, which allows ten calls unless a test sets the counter back.
    Mesh meshes[10];
    int used = 0;
    Material plain{Shader::GetBuiltIn("UI")};

    DrawingTest() {
        view.isOrthographic = true;
        view.orthographicSize = 100;
        view.position = {100, 100, -10};
        view.pictureSize = {200, 200};
        // The constructor opens the frame that the destructor ends. A test that ends it early has
        // to begin another.
        device.BeginFrame();
        device.Clear(Color(0, 0, 0, 1));
    }
    ~DrawingTest() override { device.EndFrame(); }

    // The item holds bare pointers to the mesh, material and texture, so these must live until the
    // list has been drawn or cleared.
    DrawItem Make(const Rect& rect, Color8 color, Material& material, Texture* texture = nullptr) {
        Mesh& mesh = meshes[used++];
        mesh.Clear();
        AddQuad(mesh, rect.GetPosition(), rect.GetPosition() + rect.GetSize(), color, {0, 0}, {1, 1}, {0, 0},
                {4, 4});
        return {.mesh = &mesh, .material = &material, .texture = texture};
    }
    // Neither the list nor the target is cleared, so a second call draws the same items over the
    // earlier picture.
    Picture Draw() {
        list.Draw(device, view);
        const Picture picture = device.ReadPicture();
        Keep(picture);
        return picture;
    }
};

TEST_F(DrawingTest, BlendsHalfTransparentColors) {
    list.Add(Make({0, 0, 100, 200}, red, plain));
    list.Add(Make({50, 0, 100, 100}, {0, 0, 255, 128}, plain));
    DrawItem faded = Make({0, 100, 200, 100}, green, plain);
    faded.alpha = 0.5f;
    list.Add(faded);
    const Picture picture = Draw();
    ExpectNear(picture.At(25, 50), red);
    // Blue with alpha 128 covers red: 255 * 127 / 255 = 127 of the red remains and 128 of blue is
    // added.
    ExpectNear(picture.At(75, 50), {127, 0, 128, 255});
    ExpectNear(picture.At(125, 50), {0, 0, 128, 255});
    // The item's alpha of 0.5 acts like a half transparent color, so red and green share this
    // pixel about equally.
    ExpectNear(picture.At(50, 150), {127, 128, 0, 255});
    ExpectNear(picture.At(150, 50), {0, 0, 0, 255});
}

TEST_F(DrawingTest, DoesNotBleedTheColorOfTransparentPixels) {
    // A white disc on a white background. Its transparent pixels are black, as painting programs leave them.
    Picture disc(16, 16);
    for (int y = 0; y < 16; ++y)
        for (int x = 0; x < 16; ++x)
            if ((x - 8) * (x - 8) + (y - 8) * (y - 8) < 36) disc.At(x, y) = {255, 255, 255, 255};
    // Enlarging 16 pixels to 200 mixes neighbors at the rim of the disc. If black from the
    // transparent pixels entered that mix, a grey ring would show on the white.
    Texture texture(disc);
    list.Add(Make({0, 0, 200, 200}, {255, 255, 255, 255}, plain));
    list.Add(Make({0, 0, 200, 200}, {255, 255, 255, 255}, plain, &texture));
    const Picture picture = Draw();
    // The scene has only greys, so one channel is enough. The limit of 254 leaves one step for
    // rounding.
    for (const Color8 pixel : picture.GetPixels()) ASSERT_GE(pixel.g, 254);
}

TEST_F(DrawingTest, SlicedImagesHaveNoSeams) {
    Texture texture(Picture(30, 30, green));
    Sprite sprite(texture, glm::vec4(10));
    BuildSlicedImage(
        meshes[0], {.sprite = &sprite, .rect = {3.3f, 5.7f, 180.1f, 170.9f}, .color = {255, 255, 255, 128}});
    list.Add({.mesh = &meshes[0], .material = &plain, .texture = &texture});
    const Picture picture = Draw();
    // The image spans 3.3 to 183.4 across and 5.7 to 176.6 upwards. The loops stay inside that,
    // away from edge pixels that are covered in part.
    for (int y = 7; y < 175; ++y)
        for (int x = 5; x < 182; ++x) ExpectNear(picture.At(x, y), {0, 128, 0, 255});
}

TEST_F(DrawingTest, ClipsAndMasks) {
    DrawItem clipped = Make({0, 0, 200, 100}, red, plain);
    clipped.clip = PixelRect{20, 0, 60, 50};
    list.Add(clipped);

    // The mask only shows the left half, because the right half of its texture is transparent.
    Picture half(2, 1);
    half.At(0, 0) = {255, 255, 255, 255};
    Texture texture(half);
    // Without smoothing, the mask changes from opaque to transparent sharply at x = 100 instead of
    // fading across the middle.
    texture.isSmooth = false;
    DrawItem mask = Make({0, 100, 200, 100}, {255, 255, 255, 255}, plain, &texture);
    // A mask is drawn twice, around its content: Open at depth 0, then the content at depth 1,
    // then Close at depth 1. The order in the list matters, since an item added after Close is no
    // longer masked.
    mask.maskStep = MaskStep::Open;
    list.Add(mask);
    DrawItem inside = Make({0, 120, 200, 20}, green, plain);
    inside.maskDepth = 1;
    list.Add(inside);
    mask.maskStep = MaskStep::Close;
    mask.maskDepth = 1;
    list.Add(mask);
    list.Add(Make({0, 160, 200, 20}, blue, plain));

    const Picture picture = Draw();
    // The point (50, 110) lies in the opaque half of the mask and stays black, so the mask itself
    // leaves no color. Blue at (150, 170) lies in the transparent half and shows that closing
    // lifted the mask.
    const struct {
        int x, y;
        Color8 color;
    } places[] = {{10, 10, {0, 0, 0, 255}},   {50, 10, red},    {50, 60, {0, 0, 0, 255}},
                  {90, 10, {0, 0, 0, 255}},   {50, 130, green}, {50, 110, {0, 0, 0, 255}},
                  {150, 130, {0, 0, 0, 255}}, {150, 170, blue}};
    for (const auto& [x, y, color] : places) {
        SCOPED_TRACE(testing::Message() << x << ", " << y);
        ExpectNear(picture.At(x, y), color);
    }
}

TEST_F(DrawingTest, DrawsACrowdOfSpritesAtOnce) {
    // The items keep addresses of textures and materials. Holding these by pointer keeps the
    // addresses valid while the vectors grow.
    std::vector<std::unique_ptr<Texture>> textures;
    std::vector<std::unique_ptr<Material>> materials;
    // The sprites overlap. Each has a texture of its own, and every other one an effect.
    const auto add = [&](int i) {
        const auto shade = static_cast<uint8_t>(20 * i + 20);
        textures.push_back(std::make_unique<Texture>(Picture(1, 1, {shade, 0, 0, 255})));
        materials.push_back(std::make_unique<Material>(Shader::GetBuiltIn("Sprite")));
        const char* const values[] = {"_Flash", "_Light", "_Cover"};
        // Odd sprites take the effects in turn: 1 and 7 get _Flash, 3 gets _Light and 5 gets
        // _Cover.
        if (i % 2 == 1) materials.back()->SetFloat(GetNameId(values[i / 2 % 3]), 1);
        // Sprite i reaches from 20 * i to the right edge and covers the ones before it there. A
        // strip 20 wide stays visible of each sprite that has a successor, so reading at 20 * i +
        // 10 finds sprite i.
        const auto left = static_cast<float>(20 * i);
        list.Add(
            Make({left, 0, 200 - left, 200}, {255, 255, 255, 255}, *materials.back(), textures.back().get()));
    };
    // The counts are read once the frame has ended. A new frame begins at once, because later
    // drawing and the destructor's EndFrame need an open one.
    const auto countCalls = [&] {
        device.EndFrame();
        device.BeginFrame();
        return device.GetStatistics().drawCalls;
    };
    for (int i = 0; i < Shader::maxPictures; ++i) add(i);
    const Picture picture = Draw();
    EXPECT_EQ(countCalls(), 1);
    const Color8 expected[] = {{20, 0, 0, 255},  {255, 255, 255, 255}, {60, 0, 0, 255},
                               {140, 0, 0, 255}, {100, 0, 0, 255},     {132, 130, 153, 255},
                               {140, 0, 0, 255}, {255, 255, 255, 255}};
    for (int i = 0; i < Shader::maxPictures; ++i) {
        SCOPED_TRACE(i);
        ExpectNear(picture.At(20 * i + 10, 100), expected[i]);
    }
    // One texture more than a draw call can hold forces a second call.
    add(Shader::maxPictures);
    Draw();
    EXPECT_EQ(countCalls(), 2);
    // An unchanged list is drawn anew when one of its materials changes.
    materials[0]->SetFloat(GetNameId("_Flash"), 1);
    // The item is copied before Clear empties the list. Sprite 0 covers the whole width, so its
    // new flash shows at x = 10.
    const DrawItem first = list.GetItem(0);
    list.Clear();
    list.Add(first);
    ExpectNear(Draw().At(10, 100), {255, 255, 255, 255});
}

TEST_F(DrawingTest, DrawsIntoTexturesAsOntoTheScreen) {
    RenderTexture& captured = device.TakeTemporary(100, 100);
    device.SetTarget(&captured);
    device.Clear(Color(0));
    CameraView inner = view;
    // The view still spans 200 units but now fills 100 pixels, so a pixel is 2 units wide. The
    // quad's height of 100 units ends at row 50.
    inner.pictureSize = {100, 100};
    DrawList content;
    content.Add(Make({0, 0, 200, 100}, {255, 0, 0, 128}, plain));
    content.Draw(device, inner);
    // The picture comes back with its full red of 255 beside the alpha of 128, not with the red
    // multiplied by the alpha.
    ExpectNear(device.ReadPicture().At(50, 25), {255, 0, 0, 128});
    ExpectNear(device.ReadPicture().At(50, 75), {0, 0, 0, 0});

    device.SetTarget(nullptr);
    list.Add(Make({0, 0, 200, 200}, {255, 255, 255, 255}, plain));
    list.Add(Make({0, 0, 200, 200}, {255, 255, 255, 255}, plain, &captured));
    const Picture picture = Draw();
    // Half transparent red over white leaves 127 of green and blue. That it appears in the lower
    // half shows that the captured texture is not upside down.
    ExpectNear(picture.At(100, 50), {255, 127, 127, 255});
    ExpectNear(picture.At(100, 150), {255, 255, 255, 255});

    device.ReleaseTemporary(captured);
    // A released texture is handed out again for the same size. While it is taken, the next
    // request gets another one.
    EXPECT_EQ(&device.TakeTemporary(100, 100), &captured);
    EXPECT_NE(&device.TakeTemporary(100, 100), &captured);
    device.ReleaseTemporary(captured);
}

TEST_F(DrawingTest, ShowsChangesOfTextures) {
    Texture texture(2, 2, TextureFormat::Coverage);
    texture.isSmooth = false;
    list.Add(Make({0, 0, 200, 200}, green, plain, &texture));
    // A new coverage texture starts at zero, so the green quad is invisible at first.
    ExpectNear(Draw().At(50, 150), {0, 0, 0, 255});
    const uint8_t full = 255;
    // One texel of the 2 x 2 texture is written, at column 0 of row 1, which is the upper left
    // quarter of the screen. The list stays as it was, so the change must come through the texture
    // alone.
    texture.Write({0, 1, 1, 1}, &full);
    const Picture picture = Draw();
    ExpectNear(picture.At(50, 150), green);
    ExpectNear(picture.At(150, 150), {0, 0, 0, 255});
    // Two columns starting at column 1 would reach past the last one, so the write is refused.
    EXPECT_THROW(texture.Write({1, 1, 2, 1}, &full), std::out_of_range);
}

TEST_F(DrawingTest, EveryShaderDraws) {
    Texture grey(Picture(1, 1, {128, 128, 128, 255}));
    Texture pattern(Picture(1, 1, blue));
    Texture distances(2, 1, TextureFormat::Coverage);
    // Coverage is full on the left and zero on the right. The point at x = 40 is therefore inside
    // the shape and x = 190 outside.
    const uint8_t letters[] = {255, 0};
    distances.Write({0, 0, 2, 1}, letters);

    struct Case {
        const char* shader;
        const char* property;
        float value;
        Texture* texture;
        Color8 expected;
    };
    // Expected colors start from grey 128 on black. A flash of 0.5 goes halfway to white, 128 +
    // 127 / 2, about 192, and an alpha of 0.5 leaves 64.
    const Case cases[] = {
        {"UITwoTextures", "", 0, &distances, {255, 255, 255, 255}},
        {"UIFlash", "_Intensity", 1, &grey, {255, 255, 255, 255}},
        {"UIFlash", "_Intensity", 0, &grey, {128, 128, 128, 255}},
        {"UIShine", "_ShineTime", 0, &grey, {128, 128, 128, 255}},
        {"Text", "", 0, &distances, {255, 255, 255, 255}},
        {"Sprite", "_Flash", 0.5f, &grey, {192, 192, 192, 255}},
        {"Sprite", "_Alpha", 0.5f, &grey, {64, 64, 64, 255}},
        {"Sprite", "_Level", 1, &grey, {0, 0, 0, 255}},
    };
    for (const Case& each : cases) {
        SCOPED_TRACE(each.shader);
        Material material(Shader::GetBuiltIn(each.shader));
        material.SetTexture(GetNameId("_SecondTex"), &pattern);
        if (*each.property) material.SetFloat(GetNameId(each.property), each.value);
        // Switching on the shader's keywords brings the code behind them into the compiled text as
        // well.
        for (const int keyword : material.GetShader()->GetKeywords()) material.SetKeyword(keyword, true);
        device.Clear(Color(0, 0, 0, 1));
        // The list is emptied before the counter goes back, since the next Make rewrites the first
        // mesh.
        list.Clear();
        used = 0;
        list.Add(Make({0, 0, 200, 200}, {255, 255, 255, 255}, material, each.texture));
        const Picture picture = Draw();
        ExpectNear(picture.At(40, 100), each.expected);
        // This picks the UITwoTextures case, where the second texture shows outside the shape.
        if (each.texture == &distances && *each.shader == 'U') ExpectNear(picture.At(190, 100), blue);
    }

    // An int is no vec4, yet the constructor accepts the text. The error is expected from drawing.
    Shader wrong("Wrong", "vec4 Shade() { return 1; }");
    Material material(wrong);
    list.Clear();
    list.Add(Make({0, 0, 200, 200}, {255, 255, 255, 255}, material));
    EXPECT_THROW(list.Draw(device, view), std::runtime_error);
    EXPECT_NO_THROW(list.Draw(device, view)) << "the error is thrown once, then the item is skipped";
}

TEST(PictureTest, ComesBackFromItsFile) {
    Picture picture(3, 2, red);
    // A pixel with low alpha shows that its color survives saving unchanged.
    picture.At(2, 0) = {10, 20, 30, 40};
    const std::string path = testing::TempDir() + "/zelvan_picture.png";
    picture.SavePng(path);
    EXPECT_EQ(Picture::Load(path), picture);
    std::filesystem::remove(path);
    EXPECT_THROW(Picture::Load(path), std::runtime_error);
    EXPECT_THROW(Picture::Decode("no picture"), std::runtime_error);
    EXPECT_THROW(picture.SavePng("/nowhere/a.png"), std::runtime_error);
    // This device can be opened but fails on writing, so SavePng has to check the writes and not
    // just the opening.
    EXPECT_THROW(picture.SavePng("/dev/full"), std::runtime_error);
}

TEST(PictureTest, RefusesAPngThatEndsTooSoon) {
    const std::string path = testing::TempDir() + "/zelvan_cut.png";
    Picture(30, 30, red).SavePng(path);
    const std::string whole = base::ReadFile(path);
    std::filesystem::remove(path);
    // Bytes after the end of the picture are ignored.
    EXPECT_EQ(Picture::Decode(whole + "more").GetWidth(), 30);
    // Starts with the bare signature of 8 bytes and goes up to a file that lacks just its last
    // byte.
    for (size_t length = 8; length < whole.size(); ++length)
        EXPECT_THROW(Picture::Decode(whole.substr(0, length)), std::runtime_error) << length;
    // A chunk that claims to be longer than the file.
    std::string bent = whole;
    // The signature takes 8 bytes and the header chunk 25, so byte 33 is the highest byte of the
    // next chunk's length.
    bent[33] = '\x7F';
    EXPECT_THROW(Picture::Decode(bent), std::runtime_error);
}

// A few bytes that ask for gigabytes are refused before anything is decoded.
TEST(PictureTest, LooksAtTheSizeFirst) {
    using namespace std::string_literals;
    // The s suffix keeps the zero bytes, at which a plain literal would end. One literal is split
    // before "ab" because those letters would otherwise be read as part of the hex escape.
    for (const std::string& bytes : {"\x89PNG\r\n\x1A\n\0\0\0\rIHDR\0\0\x40\x01\0\0\0\x01\x08\x06"s,
                                     "\x89PNG\r\n\x1A\n\0\0\0\rIHDR\0\0\x40\0\0\0\x40\0\x08\x06"s,
                                     "\xFF\xD8\xFF\xE0\0\x04"
                                     "ab\xFF\xC0\0\x11\x08\xFF\xFF\0\x08"s,
                                     "\xFF\xD8\xFF\xE0\0\x04"s}) {
        // The message is checked too, since a failure during decoding would also be a
        // runtime_error.
        try {
            Picture::Decode(bytes);
            ADD_FAILURE();
        } catch (const std::runtime_error& error) {
            const std::string text = error.what();
            EXPECT_TRUE(text.find("pixels") != text.npos || text.find("cut short") != text.npos) << text;
        }
    }
}

}  // namespace
}  // namespace engine
