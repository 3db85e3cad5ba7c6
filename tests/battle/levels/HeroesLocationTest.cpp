/*
 * Pins down which places accept a hero and whom a healer reaches. Each test fills a squad through
 * Placed() and asks the static functions of HeroesLocation about a place that is passed next to
 * the hero.
 */
#include "battle/levels/HeroesLocation.h"

#include <gtest/gtest.h>

#include "math/Tables.h"

namespace battle {
namespace {

std::shared_ptr<EntityConfig> Placed(const char* name, const FPVector2& position) {
    auto hero = std::make_shared<EntityConfig>(name, 0, name);
    hero->position = position;
    return hero;
}

TEST(HeroesLocation, TakesCirclesThatTouchEdgesAndOthers) {
    const auto knight = Placed("Knight", {0, 0});
    Configs squad;
    // The squad holds the very hero that is asked about, so the check has to skip it: {1, 0} is
    // just 1 away from its own place.
    squad.Add(knight);
    squad.Add(Placed("Archer", {1, 2}));
    squad.Add(nullptr);  // an empty slot
    const struct {
        FPVector2 place;
        bool testArea;
        bool fits;
    } cases[] = {
        {{3, 4}, true, true},         // touches two edges
        {{FP(3.5), 0}, true, false},  //
        {{FP(3.5), 0}, false, true},  //
        {{20, 20}, false, true},      //
        {{1, 0}, true, true},         // touches the archer; the knight itself doesn't count
        {{1, FP(0.01)}, true, false},
    };
    // Touching is allowed, overlapping isn't: {1, 0} is exactly 2 from the archer and fits, {1,
    // 0.01} is 1.99 away and doesn't.
    for (const auto& [place, testArea, fits] : cases) {
        const auto& area = HeroesLocation::startArea1;
        EXPECT_EQ(HeroesLocation::CanLocateCharacter(area, *knight, place, squad, testArea), fits)
            << place.ToString();
    }
    const auto overlapped = [&](const FPVector2& place) {
        return HeroesLocation::CanLocateCharacterWithOthers(HeroesLocation::startArea1,
                                                            *Placed("Healer", place), place, squad)
            .Count();
    };
    EXPECT_EQ(overlapped({1, 1}), 2);
    EXPECT_EQ(overlapped({0, 5}), 0) << "outside the area other heroes don't count";
}

TEST(HeroesLocation, HealersReachWhoIsNearerThanTheirDistance) {
    Configs squad;
    squad.Add(Placed("Knight", {0, 3}));
    squad.Add(Placed("Archer", {0, FP(2.99)}));
    // The limit is exclusive: the knight at exactly 3 is left out.
    const auto healed = HeroesLocation::CanHealCharacters(*Placed("Healer", {0, 0}), {0, 0}, squad, 3);
    ASSERT_EQ(healed.Count(), 1);
    EXPECT_EQ(healed[0]->GetName(), "Archer");
}

}  // namespace
}  // namespace battle
