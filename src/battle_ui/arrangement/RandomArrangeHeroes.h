#pragma once

#include <memory>
#include <optional>
#include <vector>

#include "battle/levels/HeroesLocation.h"

namespace battle_ui {

// Checks where heroes fit on the field, and finds the next free spot for one that doesn't. Despite the name,
// nothing is random.
class RandomArrangeHeroes {
public:
    explicit RandomArrangeHeroes(const math::Area& startArea) : startArea(startArea) {}

    bool IsInStartRect(const battle::FPVector2& point, battle::FP radius) const {
        return battle::HeroesLocation::IsInStartRect(startArea, point, radius);
    }
    // The area around the squad in which heroes can be placed.
    static math::Area AreaAround(const battle::FPVector2& centre) {
        return {-4, centre.Y - 5, 4, centre.Y + 5};
    }

    // Returns a free position near the hero, but doesn't move the hero. Gives up after 300 steps.
    std::optional<battle::FPVector2> FindPosition(const battle::FPVector2& centre,
                                                  const battle::EntityConfig& hero,
                                                  const battle::Configs& heroes);

private:
    // The directions in which other heroes and walls push the hero, each of length 1.
    struct Pushes {
        std::vector<battle::FPVector2> single;
        battle::FPVector2 total;

        void Add(const battle::FPVector2& push);
    };

    void FindDirection(const battle::FPVector2& point, const battle::EntityConfig& hero,
                       const battle::Configs& heroes);

    math::Area startArea;
    Pushes pushes;
    // The heroes that were overlapped at the last position. They push once more after the overlap has ended,
    // even if that is at the beginning of the next search.
    std::vector<std::shared_ptr<battle::EntityConfig>> contacts;
};

}  // namespace battle_ui
