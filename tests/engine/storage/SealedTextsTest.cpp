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
    sealed[sealed.size() / 2] ^= 1;
    base::WriteFile(file.string(), sealed);
    SealedTexts damaged(file);
    EXPECT_EQ(damaged.Get("Production_Pass"), "");
    damaged.Set("Production_Pass", "new");
    EXPECT_EQ(SealedTexts(file).Get("Production_Pass"), "new");
}

}  // namespace
}  // namespace engine
