#include "battle_ui/arrangement/RandomArrangeHeroes.h"

#include <algorithm>

namespace battle_ui {

using battle::Configs;
using battle::EntityConfig;
using battle::FP;
using battle::FPVector2;
namespace HeroesLocation = battle::HeroesLocation;

namespace {

constexpr int32_t maxSteps = 300;
// Other heroes and walls push a hero to a free position. Shorter pushes than this are ignored.
constexpr FP leastPush = FP::FromRaw(65);
// If the push has about the direction of the last step (a dot product above sameDirection), the hero moves by
// "stride" along the push, otherwise by "nudge" along the last step.
constexpr FP sameDirection = FP::FromRaw(22937);
constexpr FP stride = FP::FromRaw(6553);
constexpr FP nudge = FP::FromRaw(3275);

bool IsPush(const FPVector2& push) { return push.Magnitude() > leastPush; }

}  // namespace

void RandomArrangeHeroes::Pushes::Add(const FPVector2& push) {
    single.push_back(push);
    total = total + push;
}

void RandomArrangeHeroes::FindDirection(const FPVector2& point, const EntityConfig& hero,
                                        const Configs& heroes) {
    for (const auto& other : heroes) {
        if (HeroesLocation::Overlaps(hero, point, *other) &&
            std::ranges::find(contacts, other) == contacts.end())
            contacts.push_back(other);
    }
    pushes.single.clear();
    pushes.total = {};
    for (const auto& contact : contacts) {
        const FPVector2 push = (point - contact->position).Normalized();
        // If both heroes are on the same point, there is no direction between them. Push backwards.
        pushes.Add(push == FPVector2() ? FPVector2(0, -1) : push);
    }
    std::erase_if(contacts,
                  [&](const auto& contact) { return !HeroesLocation::Overlaps(hero, point, *contact); });

    // Always uses the walls of the first start area, even if the squad stands in another one.
    const math::Area& field = HeroesLocation::startArea1;
    const FP radius = hero.GetVisualRadiusFP();
    const auto isNear = [&](FP wall, FP place) { return battle::FPMath::Abs(wall - place) < radius; };
    if (isNear(field.Corner2.X, point.X)) pushes.Add({-1, 0});
    if (isNear(field.Corner1.X, point.X)) pushes.Add({1, 0});
    if (isNear(field.Corner2.Y, point.Y)) pushes.Add({0, -1});
    if (isNear(field.Corner1.Y, point.Y)) pushes.Add({0, 1});
}

std::optional<FPVector2> RandomArrangeHeroes::FindPosition(const FPVector2& centre, const EntityConfig& hero,
                                                           const Configs& heroes) {
    const math::Area area = AreaAround(centre);
    FPVector2 point = hero.position;
    FindDirection(point, hero, heroes);
    FPVector2 lastStep = pushes.total;
    for (int32_t step = 0; !HeroesLocation::CanLocateCharacter(area, hero, point, heroes); step++) {
        if (step == maxSteps) return std::nullopt;
        if (IsPush(pushes.total)) {
            if (FPVector2::Dot(pushes.total, lastStep) > sameDirection) {
                lastStep = pushes.total * stride;
                point = point + lastStep;
            } else {
                point = point + lastStep * nudge;
            }
        }
        for (const FPVector2& push : pushes.single) {
            if (IsPush(push)) point = point + push * nudge;
        }
        FindDirection(point, hero, heroes);
    }
    return point;
}

}  // namespace battle_ui
