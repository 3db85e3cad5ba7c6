#pragma once

#include <ranges>
#include <span>

#include "battle/world/GameFrame.h"

namespace battle {

// The units that a list names, read where they lie. Meanwhile the list must stay as it is.
inline auto UnitsOf(GameFrame& frame, const FastList<EntityRef>& list) {
    return std::span(list.innerArray.get(), static_cast<size_t>(list.Count())) |
           std::views::transform([&frame](const EntityRef& ref) -> const GameEntity& {
               return frame.Entities.Entity(ref.index);
           });
}

// The attackable enemies of a unit, in the order in which they joined the battle. It decides every tie.
inline auto EnemiesOf(GameFrame& frame, const EntityRef& unit) {
    return UnitsOf(frame, frame.SearchEntities(unit, AllegianceType::Enemy));
}

// The unit nearest to a place of those that meet a condition, which gets the squared distance too. Of
// equally near ones it is the last.
template <class Units, class Condition>
EntityRef Nearest(const Units& units, const FPVector3& place, Condition condition) {
    const GameEntity* nearest = nullptr;
    FP best = FP::MaxValue;
    for (const GameEntity& unit : units) {
        const FP distance = FPVector3::DistanceSquared(place, unit.TransformComponent.position);
        if (distance > best || !condition(unit, distance)) continue;
        best = distance;
        nearest = &unit;
    }
    return nearest ? nearest->entity.entityRef : EntityRef();
}

}  // namespace battle
