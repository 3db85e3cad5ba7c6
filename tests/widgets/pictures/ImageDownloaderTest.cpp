/*
 * Sends requests through the shared downloader to a WebServer with a canned HTTP reply, keeping
 * the cache in a temporary folder. Ask starts a request whose callback appends a letter to
 * answers, WaitFor steps the engine until enough letters are there, and TakeAnswers returns them
 * and empties the string. The server's request count tells a network fetch from a cache hit. The
 * last tests use the memory cache and the address check directly.
 */
#include "widgets/pictures/ImageDownloader.h"

#include <gtest/gtest.h>

#include <chrono>

#include "base/files/Files.h"
#include "engine/Display.h"
#include "engine/Engine.h"
#include "engine/resources/WebServer.h"

namespace widgets {
namespace {

namespace fs = std::filesystem;

struct ImageDownloaderTest : testing::Test {
    ImageDownloaderTest() {
        fs::remove_all(folder);
        fs::create_directories(folder);
        engine::Picture(3, 2, {1, 2, 3, 255}).SavePng(folder / "whole");
        picture = base::ReadFile(folder / "whole");
        ImageDownloader::SetFolder(folder / "DownloadCache");
    }
    ~ImageDownloaderTest() override {
        // The downloader is shared and outlives the fixture, so it must let go of the folder
        // before that is deleted.
        ImageDownloader::SetFolder({});
        fs::remove_all(folder);
    }

    // Requests a picture. Each reply adds a letter to "answers": "+" for a picture, "-" for an error.
    void Ask(const std::string& link) {
        ImageDownloader::Instance().AddDownloadRequest(
            link, {nullptr, [this](const DownloadArguments& answer) {
                       EXPECT_EQ(answer.IsSuccess, answer.Texture != nullptr);
                       answers += answer.IsSuccess ? '+' : '-';
                   }});
    }
    void WaitFor(size_t count) {
        // Gives up after 10,000 rounds of at least 1 ms without failing, so the caller's own
        // expectation has to report a missing answer. Letters not yet taken count too.
        for (int i = 0; i < 10'000 && answers.size() < count; i++) {
            std::this_thread::sleep_for(std::chrono::milliseconds(1));
            engine.Step(0.001f);
        }
    }
    std::string TakeAnswers() { return std::exchange(answers, {}); }
    // Needs at least one file in the cache; with several, which one comes first is unspecified.
    fs::path FindFile() const { return fs::directory_iterator(folder / "DownloadCache")->path(); }

    const fs::path folder = fs::temp_directory_path() / ("pictures" + std::to_string(getpid()));
    engine::Engine engine;
    std::string picture, answers;
};

TEST_F(ImageDownloaderTest, FetchesEachPictureOnce) {
    const engine::WebServer server("HTTP/1.0 200 OK\r\n\r\n" + picture);
    for (const char* const name : {"1", "2", "3", "4", "5", "6"}) Ask(server.url + name);
    WaitFor(6);
    EXPECT_EQ(TakeAnswers(), "++++++");
    EXPECT_EQ(server.requests, 6);
    Ask(server.url + "3");
    EXPECT_EQ(TakeAnswers(), "+") << "a cached picture is returned inside the call";
    // Drops the pictures in memory, so the next answer must come from disk: the request count
    // stays at 6.
    engine.display.memoryIsLow();
    Ask(server.url + "3");
    EXPECT_EQ(TakeAnswers(), "+");
    EXPECT_EQ(server.requests, 6);
}

TEST_F(ImageDownloaderTest, FetchesADamagedOneAgain) {
    const engine::WebServer server("HTTP/1.0 200 OK\r\n\r\n" + picture);
    Ask(server.url);
    WaitFor(1);
    const fs::path file = FindFile();
    base::WriteFile(file, picture.substr(0, 20));
    // Without this the intact copy in memory would answer and the cut file would never be read.
    engine.display.memoryIsLow();
    Ask(server.url);
    WaitFor(2);
    EXPECT_EQ(TakeAnswers(), "++");
    EXPECT_EQ(server.requests, 2);
    EXPECT_EQ(engine::Picture::Load(file).GetWidth(), 3);
}

TEST_F(ImageDownloaderTest, TellsWhatItCannotFetch) {
    const engine::WebServer server("HTTP/1.0 200 OK\r\n\r\nno picture");
    Ask("");
    Ask("nowhere");
    EXPECT_EQ(TakeAnswers(), "--");
    Ask(server.url);
    WaitFor(1);
    EXPECT_EQ(TakeAnswers(), "-");
}

TEST_F(ImageDownloaderTest, KeepsTheLastOnesInMemory) {
    DownloadCacheCollection cache;
    for (int i = 0; i < 65; i++) cache.Add(std::to_string(i), picture);
    // Adding the 65th picture drops the oldest eight, "0" to "7": 65 - 8 = 57.
    EXPECT_EQ(cache.GetSize(), 57);
    EXPECT_FALSE(cache.Find("7"));
    EXPECT_TRUE(cache.Find("8"));
}

// A few kilobytes can hold so many pixels that the game stands still.
TEST_F(ImageDownloaderTest, RefusesHugePictures) {
    const auto make = [&](int width, int height) {
        engine::Picture(width, height).SavePng(folder / "huge");
        return base::ReadFile(folder / "huge");
    };
    DownloadCacheCollection cache;
    EXPECT_TRUE(cache.Add("largest", make(1024, 1024)));
    // Only 1,025 pixels, far fewer than the largest allowed picture, so each side is limited and
    // not just the area.
    EXPECT_THROW(cache.Add("wide", make(1025, 1)), std::runtime_error);
    EXPECT_THROW(cache.Add("high", make(1, 1025)), std::runtime_error);
}

TEST(ImageAddressTest, HasAHostWithADotAndSomethingBehindIt) {
    for (const char* const url : {"https://bank.example/logo.png", "HTTP://a.b/c", "a.bc",
                                  "127.0.0.1:80/x?y=[1]&z='2'", "банк.example/a"})
        EXPECT_TRUE(ImageDownloader::IsValidURL(url)) << url;
    for (const char* const url : {"", "host", "http://host/logo.png", "a.b", "ftp://a.bc/d",
                                  "https://a b.cd/e", "a.bc/<d>", "http://.a"})
        EXPECT_FALSE(ImageDownloader::IsValidURL(url)) << url;
    // A matcher that recurses for each character could exhaust the stack on a million letters;
    // this must simply return false.
    EXPECT_FALSE(ImageDownloader::IsValidURL(std::string(1'000'000, 'a') + "!"));
}

}  // namespace
}  // namespace widgets
