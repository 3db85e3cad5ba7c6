#pragma once

#include <cstddef>

#include "battle/world/GameFrame.h"

namespace battle {

// Iterates over the units of a list of references, which must not change meanwhile.
class UnitsOf {
public:
    class Iterator {
    public:
        using value_type = GameEntity;
        using difference_type = std::ptrdiff_t;

        Iterator() = default;
        Iterator(const GameEntity* slots, const EntityRef* ref) : slots(slots), ref(ref) {}

        const GameEntity& operator*() const { return slots[ref->index]; }
        Iterator& operator++() {
            ref++;
            return *this;
        }
        void operator++(int) { ref++; }
        Iterator After(int32_t count) const { return {slots, ref + count}; }
        bool operator==(const Iterator& other) const { return ref == other.ref; }

    private:
        const GameEntity* slots = nullptr;
        const EntityRef* ref = nullptr;
    };

    UnitsOf(GameFrame& frame, const FastList<EntityRef>& list)
        : first(frame.GetSlots(), list.innerArray.get()), last(first.After(list.Count())) {}

    Iterator begin() const { return first; }
    Iterator end() const { return last; }

private:
    Iterator first;
    Iterator last;
};

// The attackable enemies of a unit, in the order in which they joined the battle. That order decides ties.
inline UnitsOf EnemiesOf(GameFrame& frame, const EntityRef& unit) {
    return {frame, frame.SearchEntities(unit, AllegianceType::Enemy)};
}

// Of the units that meet the condition, returns the one nearest to a position, or the last of several equally
// near ones. The condition also gets the squared distance.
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
