/*
 * Checks when textures read their files, how long the graphics device holds them, and how packed
 * pictures are stored. The fixture's textures get their pixels from a callback that counts its
 * calls, so a test can tell a new read from a reused copy. Frames drawn with or without a texture
 * decide whether the device regards it as seen, and CountTextureBytes shows what it still holds.
 */
#include "engine/graphics/Texture.h"

#include <gtest/gtest.h>

#include <atomic>
#include <chrono>
#include <filesystem>
#include <semaphore>
#include <set>
#include <thread>

#include "base/files/Files.h"
#include "engine/Engine.h"
#include "engine/core/Log.h"
#include "engine/graphics/GraphicsDevice.h"
#include "engine/graphics/ImageMesh.h"
#include "engine/graphics/PackedPicture.h"
#include "engine/resources/Resources.h"

namespace engine {
namespace {

// Makes textures from a file of 4 KB and counts how often it is read.
struct TextureTest : testing::Test {
    // The buffer has 32 x 32 pixels of 4 bytes, which makes the 4096 bytes that the tests expect.
    // The callback uses the fixture, so the texture must not be read after the test has ended.
    std::unique_ptr<Texture> Make() {
        return std::make_unique<Texture>(32, 32, [this](std::span<uint8_t> pixels) {
            ++reads;
            ASSERT_EQ(pixels.size(), 4096u);
            std::ranges::fill(pixels, uint8_t{255});
            places.insert(pixels.data());
        });
    }
    // Without an argument this is a frame in which no texture is seen.
    void DrawFrame(const Texture* seen = nullptr) {
        device.BeginFrame();
        if (seen) device.Prepare(*seen);
        device.EndFrame();
    }

    GraphicsDevice device{10, 10};
    int reads = 0;
    std::set<const uint8_t*> places;  // buffers that the file was read into
};

TEST_F(TextureTest, AFileIsReadWhenTheDriverWantsIt) {
    const auto texture = Make();
    EXPECT_EQ(reads, 0);
    DrawFrame(texture.get());
    DrawFrame(texture.get());
    EXPECT_EQ(reads, 1);
    // The texture itself keeps no pixels after the upload; the 4096 bytes belong to the device.
    EXPECT_EQ(texture->CountBytes(), 0u);
    EXPECT_EQ(device.CountTextureBytes(), 4096u);

    // A texture that isn't seen may be released at any time, and is read again later.
    device.LetGoUnseen();
    // The latest frame still showed the texture, so it stays. It takes a frame without it before
    // LetGoUnseen releases it.
    EXPECT_EQ(device.CountTextureBytes(), 4096u);
    DrawFrame();
    device.LetGoUnseen();
    EXPECT_EQ(device.CountTextureBytes(), 0u);
    DrawFrame(texture.get());
    EXPECT_EQ(reads, 2);

    // Another device takes over from one that was lost.
    GraphicsDevice other(10, 10);
    // The first device still holds its copy, but the other one has none and needs a read of its
    // own.
    other.Prepare(*texture);
    EXPECT_EQ(reads, 3);
}

TEST_F(TextureTest, AllFilesAreReadToTheSameMemory) {
    const auto first = Make(), second = Make();
    DrawFrame(first.get());
    DrawFrame(second.get());
    EXPECT_EQ(reads, 2);
    // One address for two reads means that the buffer is reused, so loading many textures doesn't
    // need a buffer for each.
    EXPECT_EQ(places.size(), 1u);
}

TEST_F(TextureTest, APlayersFrameIsLeftOutUntilItsTexturesAreRead) {
    std::binary_semaphore isAllowed(0);
    // The read blocks until the semaphore is released. The two draws below return all the same, so
    // the read runs on another thread. One release lets one read through: a second read of the
    // same file would wait forever.
    Texture texture(32, 32, [&isAllowed](std::span<uint8_t>) { isAllowed.acquire(); });
    CameraView view;
    view.isOrthographic = true;
    view.orthographicSize = 5;
    view.position = {5, 5, -10};
    view.pictureSize = {10, 10};
    Mesh mesh;
    BuildSimpleImage(mesh, {.rect = {0, 0, 10, 10}});
    Material material(Shader::GetBuiltIn("UI"));
    DrawList list;
    list.Add({.mesh = &mesh, .material = &material, .texture = &texture});
    const auto draw = [&] {
        device.BeginFrame();
        list.Draw(device, view);
        device.EndFrame();
        return device.GetStatistics().isWhole;
    };
    // The frame is now drawn without the missing texture, and isWhole tells that something was
    // left out.
    device.waitsForTextures = false;
    EXPECT_FALSE(draw());
    EXPECT_FALSE(draw());
    isAllowed.release();
    // The limit turns a read that never arrives into a failed test instead of an endless loop.
    int frames = 0;
    while (!draw()) ASSERT_LT(++frames, 1'000'000);
    EXPECT_GE(device.CountTextureBytes(), 4096u);

    // A RenderTexture keeps its picture, so the device waits for all files that are drawn into it.
    Texture other(32, 32, [](std::span<uint8_t>) {});
    RenderTexture target(10, 10);
    list.Clear();
    list.Add({.mesh = &mesh, .material = &material, .texture = &other});
    device.SetTarget(&target);
    list.Draw(device, view);
    device.SetTarget(nullptr);
    // The same list is whole on the screen at once, although waitsForTextures is still false,
    // because drawing into the target has already read the file.
    EXPECT_TRUE(draw());
}

TEST_F(TextureTest, WhatIsExpectedIsReadBeforeItIsSeen) {
    const auto texture = Make();
    // Asking twice must not read twice. The frames below show nothing, so it is the request alone
    // that brings the texture to the device.
    device.Expect(*texture);
    device.Expect(*texture);
    while (device.CountTextureBytes() == 0) DrawFrame();
    DrawFrame(texture.get());
    EXPECT_EQ(reads, 1);
}

TEST_F(TextureTest, WhoeverEndsDoesNotWaitForAllThatWasExpected) {
    constexpr int count = 500;
    std::atomic<int> begun = 0;
    // Declared outside the block, like the counter, so that both outlive the device while its last
    // reads still use them.
    std::vector<std::unique_ptr<Texture>> textures;
    {
        GraphicsDevice ending(10, 10);
        for (int i = 0; i < count; ++i) {
            textures.push_back(std::make_unique<Texture>(1, 1, [&begun](std::span<uint8_t>) {
                ++begun;
                // Reading all 500 takes seconds, so the device is destroyed earlier even on a busy machine.
                std::this_thread::sleep_for(std::chrono::milliseconds(20));
            }));
            ending.Expect(*textures.back());
        }
    }
    // One after the other, 500 reads of 20 ms would take 10 s. The device drops the reads that
    // haven't begun when it is destroyed.
    EXPECT_LT(begun, count);
}

TEST_F(TextureTest, StaysWithTheDriverWhileSomebodyKeepsIt) {
    const auto texture = Make();
    {
        KeptTextures battle, next;
        // Add returns whether the texture is new to this collection.
        EXPECT_TRUE(battle.Add(*texture));
        EXPECT_FALSE(battle.Add(*texture));
        DrawFrame(texture.get());
        // The next collection takes the texture before the old one lets go, so there is no moment
        // at which nobody keeps it and no second read is needed.
        next.Add(*texture);
        battle.Clear();
        DrawFrame();
        device.LetGoUnseen();
        EXPECT_EQ(device.CountTextureBytes(), 4096u);
    }
    // A texture that nobody keeps any longer is released once it isn't seen.
    DrawFrame(texture.get());
    EXPECT_EQ(device.CountTextureBytes(), 4096u);
    // Once kept and then given up, the texture goes with the first frame that doesn't show it,
    // without a call of LetGoUnseen.
    DrawFrame();
    EXPECT_EQ(device.CountTextureBytes(), 0u);
    EXPECT_EQ(reads, 1);
}

TEST_F(TextureTest, AMissingFileIsDrawnAsNothing) {
    const Texture texture(1, 1, [](std::span<uint8_t>) { throw std::runtime_error("gone"); });
    std::string told;
    SetLogSink([&](LogLevel, std::string_view text) { told = text; });
    DrawFrame(&texture);
    DrawFrame(&texture);
    // The sink refers to a local string, so it must be removed before the test returns.
    SetLogSink({});
    EXPECT_NE(told.find("gone"), std::string::npos);
    // The failed texture still takes its 1 x 1 x 4 bytes on the device.
    EXPECT_EQ(device.CountTextureBytes(), 4u);
}

TEST(PackedPictureTest, HoldsWhatTheDriverTakes) {
    const std::string bytes = PackPicture(2, 1, {200, 100, 0, 128, 9, 9, 9, 0});
    const PackedPicture packed = PackedPicture::Read(bytes);
    EXPECT_EQ(packed.width, 2);
    EXPECT_EQ(packed.height, 1);
    std::vector<uint8_t> colors(8);
    packed.Unpack(colors);
    // The colors come back multiplied by their opacity: 200 * 128 / 255 is about 100, and 100 *
    // 128 / 255 about 50. The second pixel is fully transparent, so its 9s become 0.
    EXPECT_EQ(colors, std::vector<uint8_t>({100, 50, 0, 128, 0, 0, 0, 0}));

    EXPECT_THROW(PackedPicture::Read("Pic"), std::runtime_error);
    EXPECT_THROW(PackedPicture::Read(std::string(100, 'P')), std::runtime_error);
    // Read and Unpack stand in one expression because damaged data may be noticed by either of
    // them.
    EXPECT_THROW(PackedPicture::Read(bytes.substr(0, bytes.size() - 1)).Unpack(colors), std::runtime_error);
    std::string wider = bytes;
    wider[4] = 3;
    EXPECT_THROW(PackedPicture::Read(wider).Unpack(colors), std::runtime_error);
}

TEST(PackedPictureTest, IsFoundUnderThePicturesName) {
    const std::string folder = testing::TempDir() + "/packed-pictures";
    std::filesystem::create_directories(folder);
    base::WriteFile(folder + "/Land.png.packed", PackPicture(2, 1, {200, 100, 0, 128, 9, 9, 9, 0}));
    base::WriteFile(folder + "/Land.png.json", R"({ "isRepeating": true })");
    Engine engine;
    engine.resources.AddFolder(folder);
    // No Land.png exists. The load finds Land.png.packed in its place and still takes the settings
    // from Land.png.json.
    const auto* const texture = engine.resources.Load<Texture>("Land.png");
    ASSERT_TRUE(texture);
    EXPECT_TRUE(texture->isRepeating && texture->isScaledDown);
    EXPECT_EQ(texture->GetWidth(), 2);
    EXPECT_EQ(engine.resources.CountBytes(), 0u);
    // The first pixel has the opacity 128 / 255, about 0.5. Asking for it loads one byte for each
    // of the two pixels, which the count below shows.
    EXPECT_NEAR(texture->ReadOpacity(0.25f, 0.5f), 0.5f, 0.01f);
    EXPECT_EQ(engine.resources.CountBytes(), 2u) << "only the opacities are kept in memory";
    std::filesystem::remove_all(folder);
}

}  // namespace
}  // namespace engine
