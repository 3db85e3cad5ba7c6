#pragma once

#include <memory>
#include <optional>
#include <vector>

#include "battle/levels/HeroesLocation.h"

namespace battle_ui {

// Where heroes fit on the field, and the next free spot for one that doesn't. Nothing is drawn by lot: the
// same field and the same drop give the same spot.
class RandomArrangeHeroes {
public:
    explicit RandomArrangeHeroes(const math::Area& startArea) : startArea(startArea) {}

    bool IsInStartRect(const battle::FPVector2& point, battle::FP radius) const {
        return battle::HeroesLocation::IsInStartRect(startArea, point, radius);
    }
    // The area that goes along with the squad.
    static math::Area AreaAround(const battle::FPVector2& centre) {
        return {-4, centre.Y - 5, 4, centre.Y + 5};
    }

    // Looks for a place near the hero's position, which stays as it is. None when there is no room after a
    // while.
    std::optional<battle::FPVector2> FindPosition(const battle::FPVector2& centre,
                                                  const battle::EntityConfig& hero,
                                                  const battle::Configs& heroes);

private:
    // What pushes the hero away from a point, each push one unit long.
    struct Pushes {
        std::vector<battle::FPVector2> single;
        battle::FPVector2 total;

        void Add(const battle::FPVector2& push);
    };

    void FindDirection(const battle::FPVector2& point, const battle::EntityConfig& hero,
                       const battle::Configs& heroes);

    math::Area startArea;
    Pushes pushes;
    // Whom the hero touched last, in that order. They push once more after they have parted, and those of the
    // last search at the beginning of the next.
    std::vector<std::shared_ptr<battle::EntityConfig>> contacts;
};

}  // namespace battle_ui
