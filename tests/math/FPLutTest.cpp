#include "math/FPLut.h"

#include <Paths.h>
#include <stdexcept>

#include "math/Tables.h"

namespace math {
namespace {

LutProvider Giving(const std::vector<uint8_t>& bytes) {
    return [&bytes](const std::string&) { return LutBytes{bytes, nullptr}; };
}

TEST(FPLutTest, LoadsOnlyATableOfTheRightSize) {
    LookupTable table(2);
    EXPECT_THROW(table[0], std::logic_error);

    const std::vector<uint8_t> right = {1,    0,    0,    0,    0,    0,    0,    0,
                                        0xFE, 0xFF, 0xFF, 0xFF, 0xFF, 0xFF, 0xFF, 0xFF};
    FPLut::Load(Giving(right), "FPSin", table);
    EXPECT_EQ(table[0].RawValue, 1);
    EXPECT_EQ(table[1].RawValue, -2);

    const std::vector<uint8_t> oneEntry(8), threeEntries(24), tornEntry(17);
    for (const auto& wrong : {oneEntry, threeEntries, tornEntry, {}})
        EXPECT_THROW(FPLut::Load(Giving(wrong), "FPSin", table), std::runtime_error) << wrong.size();
    EXPECT_EQ(table[1].RawValue, -2);
}

TEST(FPLutTest, NamesTheTableThatIsMissing) {
    const LutProvider files = FileLutProvider(paths::Assets("/Lut"));
    for (const std::string missing : {"FPSin", "FPTan", "FPSqrt"}) {
        try {
            FPLut::Init([&](const std::string& name) { return files(name == missing ? "none" : name); });
            ADD_FAILURE() << missing << " wasn't missed";
        } catch (const std::runtime_error& error) {
            EXPECT_NE(std::string(error.what()).find(missing), std::string::npos) << error.what();
        }
    }
    EXPECT_TRUE(FPLut::IsLoaded());
}

}  // namespace
}  // namespace math
