/*
 * Checks which references count as valid, where a version of 0 or a negative index doesn't, and
 * pins the text and the hash.
 */
#include "battle/world/EntityRef.h"

namespace battle {
namespace {

TEST(EntityRefTest, IsValidFromItsFirstUseOn) {
    EXPECT_FALSE(EntityRef().IsValid());
    EXPECT_FALSE((EntityRef{3, 0, EntityTypes::GameEntity}).IsValid());
    EXPECT_FALSE((EntityRef{-1, 1, EntityTypes::GameEntity}).IsValid());
    EXPECT_TRUE((EntityRef{0, 1, EntityTypes::GameEntity}).IsValid());
}

TEST(EntityRefTest, HasTheTextAndTheHashOfItsFields) {
    const EntityRef ref{2, 3, EntityTypes::ColdEffect};
    EXPECT_EQ(ref.ToString(), "EntityRef Index:2, Version: 3, entityType ColdEffect");
    // The fields are folded in with a factor of 31, starting from 17: 17 * 31 * 31 * 31 = 506447.
    EXPECT_EQ(ref.GetHashCode(), 506447 + 961 * 2 + 31 * 3 + 107);
}

}  // namespace
}  // namespace battle
