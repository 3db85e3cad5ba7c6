/*
 * Checks where ContainerData puts the player among the best and which entry GetMy returns, for a
 * player in the list, one beyond it and none.
 */
#include "net/rankings/ContainerData.h"

#include <gtest/gtest.h>

namespace net {
namespace {

struct Named : IDataID {
    explicit Named(std::string id) : id(std::move(id)) {}
    std::string GetID() const override { return id; }

    std::string id;
};

TEST(ContainerDataTest, FindsThePlayerOrAddsHimAtTheEnd) {
    const auto make = [](const char* id) { return std::make_shared<Named>(id); };
    const std::vector<std::shared_ptr<const IDataID>> best{make("a"), make("b"), make("c")};

    const ContainerData among(make("b"), best, true);
    // One leading entry without data and the three best make 4, so "b" moves from 1 to 2.
    EXPECT_EQ(among.list.size(), 4);
    EXPECT_EQ(among.list[0].data, nullptr);
    EXPECT_EQ(among.indexOrderMyModelInList, 2);
    EXPECT_TRUE(among.isContainMyModelInList);
    // The player's entry in the list is used, and not the one that was passed.
    EXPECT_EQ(among.GetMy()->data, best[1]);

    const ContainerData beyond(make("z"), best, true);
    // The leading entry, the three best and "z" make 5, so "z" is at 4.
    EXPECT_EQ(beyond.list.size(), 5);
    EXPECT_EQ(beyond.indexOrderMyModelInList, 4);
    EXPECT_FALSE(beyond.isContainMyModelInList);
    EXPECT_TRUE(beyond.GetMy()->isMy);

    const ContainerData nobody(nullptr, best, false);
    EXPECT_EQ(nobody.list.size(), 3);
    EXPECT_EQ(nobody.GetMy(), nullptr);
}

}  // namespace
}  // namespace net
