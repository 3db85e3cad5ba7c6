/*
 * Checks that SealedTexts keeps named texts in a file that does not show them in plain and that
 * only its owner may open, and that it goes on after altered data and failed writes. A new object
 * on the same path has to read what an earlier one stored, so a match shows that the text went
 * through the file.
 */
#include "engine/storage/SealedTexts.h"

#include <gtest/gtest.h>

#include "base/files/Files.h"

namespace engine {
namespace {

TEST(SealedTextsTest, AreReadAgainAndByNobodyElse) {
    const std::filesystem::path folder = std::filesystem::path(testing::TempDir()) / "zelvan-sealed";
    std::filesystem::remove_all(folder);
    const std::filesystem::path file = folder / "secrets";
    SealedTexts(file).Set("Production_Pass", "open sesame");
    EXPECT_EQ(SealedTexts(file).Get("Production_Pass"), "open sesame");
    EXPECT_EQ(SealedTexts(file).Get("Localhost_Pass"), "");

    for (const auto& entry : std::filesystem::directory_iterator(folder)) {
        EXPECT_EQ(base::ReadFile(entry.path().string()).find("sesame"), std::string::npos);
        EXPECT_EQ(entry.status().permissions(),
                  std::filesystem::perms::owner_read | std::filesystem::perms::owner_write);
    }

    std::string sealed = base::ReadFile(file.string());
    // One flipped bit in the middle must make the old text unreadable, but must not keep a new one
    // from being stored.
    sealed[sealed.size() / 2] ^= 1;
    base::WriteFile(file.string(), sealed);
    SealedTexts damaged(file);
    EXPECT_EQ(damaged.Get("Production_Pass"), "");
    damaged.Set("Production_Pass", "new");
    EXPECT_EQ(SealedTexts(file).Get("Production_Pass"), "new");
}

TEST(SealedTextsTest, StoreLaterWhatCouldNotBeStoredAtFirst) {
    const std::filesystem::path file = std::filesystem::path(testing::TempDir()) / "zelvan-sealed-late";
    // The first obstacle blocks the temporary file of the key, the second that of the texts.
    for (const char* part : {".key.new", ".new"}) {
        SCOPED_TRACE(part);
        for (const char* old : {"", ".key"}) std::filesystem::remove(file.string() + old);
        // A folder stands where the temporary file should be, so writing fails as on a full disk.
        const std::filesystem::path obstacle = file.string() + part;
        std::filesystem::create_directory(obstacle);
        SealedTexts texts(file);
        texts.Set("Production_Pass", "open sesame");
        std::filesystem::remove(obstacle);
        // The text is not passed again, so the object must have kept it since the failed Set.
        texts.Retry();
        EXPECT_EQ(SealedTexts(file).Get("Production_Pass"), "open sesame");
    }
}

}  // namespace
}  // namespace engine
