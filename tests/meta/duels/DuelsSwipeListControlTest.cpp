#include "meta/duels/DuelsSwipeListControl.h"

#include <gtest/gtest.h>

#include <algorithm>
#include <array>

namespace meta {
namespace {

using Control = DuelsSwipeListControl;

// For each band of three leagues, the leagues that the eight pages show to a player of that band.
constexpr std::array<int, 8> pages[] = {{0, 1, 2, 3, 6, 9, 12, 15},    {2, 3, 4, 5, 6, 9, 12, 15},
                                        {2, 5, 6, 7, 8, 9, 12, 15},    {2, 5, 8, 9, 10, 11, 12, 15},
                                        {2, 5, 8, 11, 12, 13, 14, 15}, {2, 5, 8, 11, 14, 15, 16, 17}};

TEST(DuelsSwipeListControlTest, HasAPageForEachLeagueOfTheOwnBand) {
    for (int own = 0; own < 18; ++own) {
        const auto& shown = pages[own / 3];
        for (int page = 0; page < 8; ++page)
            EXPECT_EQ(Control::GetIndexLeagueByPage(page, own), shown[page]) << own;
        for (int league = 0; league < 18; ++league) {
            // The three leagues of any other band share a page.
            const auto page = std::ranges::find_if(shown, [&](int other) {
                return league / 3 == own / 3 ? other == league : other / 3 == league / 3;
            });
            EXPECT_EQ(Control::GetPageByLeagueIndex(league, own), page - shown.begin())
                << league << " " << own;
            EXPECT_EQ(Control::IsWholeBand(league, own), league / 3 > own / 3);
        }
    }
}

}  // namespace
}  // namespace meta
