/*
 * Checks how lookup tables are loaded from a provider of bytes and that the generated tables keep
 * their exact content. Bytes reach a table through a LutProvider, either a small one built here or
 * MakeLut, and a table that is missing or of the wrong size ends in an exception. The last test
 * hashes generated tables and compares them with fixed values.
 */
#include "math/FPLut.h"

#include <cstring>
#include <stdexcept>

#include "math/Tables.h"

namespace math {
namespace {

// The provider ignores the name and keeps a reference to the bytes, so the vector must outlive it.
LutProvider Giving(const std::vector<uint8_t>& bytes) {
    return [&bytes](const std::string&) { return LutBytes{bytes, nullptr}; };
}

TEST(FPLutTest, LoadsOnlyATableOfTheRightSize) {
    LookupTable table(2);
    EXPECT_THROW(table[0], std::logic_error);

    // An entry is a signed 64-bit number with the lowest byte first, so these 16 bytes are 1 and
    // -2.
    const std::vector<uint8_t> right = {1,    0,    0,    0,    0,    0,    0,    0,
                                        0xFE, 0xFF, 0xFF, 0xFF, 0xFF, 0xFF, 0xFF, 0xFF};
    FPLut::Load(Giving(right), "FPSin", table);
    EXPECT_EQ(table[0].RawValue, 1);
    EXPECT_EQ(table[1].RawValue, -2);

    // 17 bytes hold two whole entries and one byte more. Counting entries by 17 / 8 = 2 would let
    // them pass.
    const std::vector<uint8_t> oneEntry(8), threeEntries(24), tornEntry(17);
    for (const auto& wrong : {oneEntry, threeEntries, tornEntry, {}})
        EXPECT_THROW(FPLut::Load(Giving(wrong), "FPSin", table), std::runtime_error) << wrong.size();
    // A refused load leaves the earlier entries as they were.
    EXPECT_EQ(table[1].RawValue, -2);
}

TEST(FPLutTest, NamesTheTableThatIsMissing) {
    for (const std::string missing : {"FPSin", "FPTan", "FPSqrt"}) {
        try {
            // MakeLut knows no table "none", so exactly one table is missing in each round.
            FPLut::Init([&](const std::string& name) { return MakeLut(name == missing ? "none" : name); });
            ADD_FAILURE() << missing << " wasn't missed";
        } catch (const std::runtime_error& error) {
            EXPECT_NE(std::string(error.what()).find(missing), std::string::npos) << error.what();
        }
    }
    EXPECT_TRUE(FPLut::IsLoaded());
}

// With other tables, a battle would go differently.
TEST(LutMakerTest, EveryMachineMakesTheSame) {
    const std::pair<const char*, uint64_t> tables[] = {{"FPSin", 0xabace80ad59165ad},
                                                       {"FPCos", 0xdc29b48332b1fb37},
                                                       {"FPAcos", 0x3667b77a1ce2fe95},
                                                       {"FPSqrt", 0x6bc5b76d7ddb7c15}};
    for (const auto& [name, expected] : tables) {
        const auto made = MakeLut(name);
        ASSERT_TRUE(made);
        // This is the FNV-1a scheme with whole 64-bit entries in place of bytes. Each step depends
        // on the one before, so swapped entries also change the result.
        uint64_t hash = 0xcbf29ce484222325;
        for (size_t i = 0; i < made->bytes.size(); i += sizeof(uint64_t)) {
            uint64_t entry;
            // The bytes are copied because they may not be aligned for a 64-bit read.
            std::memcpy(&entry, &made->bytes[i], sizeof(entry));
            hash = (hash ^ entry) * 0x100000001b3;
        }
        EXPECT_EQ(hash, expected) << name;
    }
}

}  // namespace
}  // namespace math
