#include "battle/characters/TalentsData.h"

#include "base/serialization/BitStreamReader.h"
#include "base/serialization/BitStreamWriter.h"

namespace battle {
namespace {

TEST(TalentsDataTest, TurnsPercentagesIntoSharesAndStoresAllButTheResettableOnes) {
    const GameDataSnapshot account{1.5, 2, 12, 3, 4, 5, 20, 15, 6, 7, 8, 9, 10.25};
    const TalentsData talents(account);
    EXPECT_EQ(talents.heroesDps, FP(1.5));
    EXPECT_EQ(talents.heroesArmor.RawValue, 7864);
    EXPECT_EQ(talents.resettableAbilitiesPower, FP::_1 / FP::_5);
    EXPECT_EQ(talents.boosterResurrectionPower, FP(10.25));
    EXPECT_EQ(talents.snapshot, account);

    base::BitStreamWriter writer;
    writer.Write(talents);
    TalentsData expected = talents;
    expected.resettableAbilitiesPower = expected.resettableCritPower = 0;
    expected.snapshot.resettableAbilitiesPower = expected.snapshot.resettableCritPower = 0;
    EXPECT_EQ(base::BitStreamReader(writer.GetSerializedData()).Read<TalentsData>(), expected);
}

}  // namespace
}  // namespace battle
