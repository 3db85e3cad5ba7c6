/*
 * Checks how talents are taken from an account's snapshot and what of them survives storing.
 * Armour, chances and the two resettable powers are percentages and become shares, while dps,
 * health and booster powers stay as they are. The snapshot is kept beside the converted values,
 * and both go through the bit stream.
 */
#include "battle/characters/TalentsData.h"

#include "base/serialization/BitStreamReader.h"
#include "base/serialization/BitStreamWriter.h"

namespace battle {
namespace {

TEST(TalentsDataTest, TurnsPercentagesIntoSharesAndStoresAllButTheResettableOnes) {
    // The fields are filled by position. No two numbers are equal, so a mix-up of two fields
    // shows.
    const GameDataSnapshot account{1.5, 2, 12, 3, 4, 5, 20, 15, 6, 7, 8, 9, 10.25};
    const TalentsData talents(account);
    const FP values[] = {talents.heroesDps,
                         talents.heroesHealth,
                         talents.heroesArmor,
                         talents.passiveCritChance,
                         talents.passiveResurrectionChance,
                         talents.passiveFreeAbilityChance,
                         talents.resettableAbilitiesPower,
                         talents.resettableCritPower,
                         talents.boosterHealPower,
                         talents.boosterDamagePower,
                         talents.boosterStrikePower,
                         talents.boosterShieldPower,
                         talents.boosterResurrectionPower};
    // The shares are divided in fixed point, as 12 / 100, so that both sides are rounded alike.
    const FP expected[] = {FP(1.5),
                           2,
                           FP(12) / FP(100),
                           FP(3) / FP(100),
                           FP(4) / FP(100),
                           FP(5) / FP(100),
                           FP(20) / FP(100),
                           FP(15) / FP(100),
                           6,
                           7,
                           8,
                           9,
                           FP(10.25)};
    for (size_t i = 0; i < std::size(values); i++) EXPECT_EQ(values[i], expected[i]) << i;
    EXPECT_EQ(talents.snapshot, account);

    base::BitStreamWriter writer;
    writer.Write(talents);
    // The resettable powers are not stored, neither as shares nor in the snapshot, so the expected
    // copy has 0 in four places.
    TalentsData stored = talents;
    stored.resettableAbilitiesPower = stored.resettableCritPower = 0;
    stored.snapshot.resettableAbilitiesPower = stored.snapshot.resettableCritPower = 0;
    EXPECT_EQ(base::BitStreamReader(writer.GetSerializedData()).Read<TalentsData>(), stored);
}

}  // namespace
}  // namespace battle
