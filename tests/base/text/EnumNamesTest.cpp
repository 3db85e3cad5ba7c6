/*
 * Checks the lookup between the names and values of described enums, in both directions. ManyNames
 * has 60 entries, which are described in two lists between one BEGIN and one END, and has to
 * behave like an enum with a single list.
 */
#include "base/text/EnumNames.h"

namespace base {

// More names than a single BOOST_DESCRIBE_ENUM takes.
#define FIRST_NAMES                                                                                         \
    A0, A1, A2, A3, A4, A5, A6, A7, A8, A9, B0, B1, B2, B3, B4, B5, B6, B7, B8, B9, C0, C1, C2, C3, C4, C5, \
        C6, C7, C8, C9, D0, D1, D2, D3, D4, D5, D6, D7, D8, D9, E0, E1, E2, E3, E4, E5, E6, E7, E8, E9
#define LAST_NAMES F0, F1, F2, F3, F4, F5, F6, F7, F8, F9
// Both macros serve the enum and its description, so the two can't drift apart.
enum class ManyNames { FIRST_NAMES, LAST_NAMES };
BOOST_DESCRIBE_ENUM_BEGIN(ManyNames)
BOOST_DESCRIBE_PP_FOR_EACH(BOOST_DESCRIBE_ENUM_ENTRY, ManyNames, FIRST_NAMES)
BOOST_DESCRIBE_PP_FOR_EACH(BOOST_DESCRIBE_ENUM_ENTRY, ManyNames, LAST_NAMES)
BOOST_DESCRIBE_ENUM_END(ManyNames)

namespace {

// The values start below zero and leave a gap, so a value can't be mistaken for a position in the
// list.
enum class Booster { None = -2, Revive = 0, Heal = 1 };
BOOST_DESCRIBE_ENUM(Booster, None, Revive, Heal)

static_assert(!DescribedEnum<int>);

TEST(EnumNamesTest, FindsNamesAndValues) {
    EXPECT_EQ(EnumFromName<Booster>("None"), Booster::None);
    EXPECT_EQ(EnumFromName<Booster>("Heal"), Booster::Heal);
    // Only the exact name counts: no other case, no beginning, no longer text and no number.
    for (const char* unknown : {"heal", "Hea", "Heals", "1", ""})
        EXPECT_EQ(EnumFromName<Booster>(unknown), std::nullopt) << unknown;
    EXPECT_EQ(EnumName(Booster::None), "None");
    EXPECT_EQ(EnumName(Booster(7)), "");
}

TEST(EnumNamesTest, KnowsMoreNamesThanOneListTakes) {
    EXPECT_EQ(EnumEntries<ManyNames>.size(), 60u);
    EXPECT_EQ(EnumFromName<ManyNames>("F9"), ManyNames::F9);
    // E9 ends the first list and F9 the second, so a lost entry at either end would show.
    EXPECT_EQ(EnumName(ManyNames::E9), "E9");
}

}  // namespace
}  // namespace base
