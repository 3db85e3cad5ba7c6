#pragma once

#include <ostream>

#include "battle/Characters.h"
#include "battle/ai/AiType.h"
#include "battle/ai/Arena.h"

namespace battle {

// An event with its amount, such as lost health. Steps are counted from 1.
struct Happening {
    int32_t step;
    int32_t amount;
    friend bool operator==(const Happening&, const Happening&) = default;
    friend std::ostream& operator<<(std::ostream& out, const Happening& happening) {
        return out << happening.amount << " at " << happening.step;
    }
};
using Happenings = std::vector<Happening>;

// A battle with a hero that stands at the origin and looks ahead.
class HeroScene : private Characters, public Arena {
public:
    explicit HeroScene(const char* kind, const Values& values = {})
        : hero(AddUnit(kind, AgentType::Player, {}, values)) {
        Unit(hero).SquadComponent.SquadMoving = false;
    }

    EntityRef Place(AgentType side, const FPVector2& position, int32_t health = 100000) {
        return AddUnit("Goblin1", side, position,
                       {{Parameter::ai_type, Value(AiType::Nothing)},
                        {Parameter::health_amount, Value(FP(health))},
                        {Parameter::immunity, Value("Knockback")}});
    }

    // Adds another hero that doesn't march and looks at the other side.
    EntityRef PlaceHero(std::string_view kind, AgentType side, const FPVector2& position,
                        std::string_view skin = {}) {
        auto config = std::make_shared<EntityConfig>(kind, 0, kind);
        config->position = position;
        config->rotation = {side == AgentType::Player ? 1 : -1, 0};
        config->SetSkinName(skin);
        const EntityRef placed = AddUnit(config, side);
        Unit(placed).SquadComponent.SquadMoving = false;
        return placed;
    }

    // Runs this many steps, and returns when a unit lost or gained health, and how much.
    Happenings Watch(const EntityRef& unit, int32_t steps) {
        Happenings changes;
        for (int32_t i = 0; i < steps; i++) {
            const FP before = Health(unit);
            Step();
            const FP change = Health(unit) - before;
            if (change != 0) changes.push_back({frame.FrameCount, FPMath::RoundToInt(change)});
        }
        return changes;
    }

    const EntityRef hero;
};

}  // namespace battle
