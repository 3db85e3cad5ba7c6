#include "battle/combat/abilities/Boosters.h"

#include "math/json/JsonExtensions.h"

namespace battle {

void Boosters::Serialize(math::JsonWriter& writer) const {
    for (const auto& [booster, count] : map) {
        if (count != 0) math::WriteProperty(writer, math::EnumName(booster), count);
    }
}

}  // namespace battle
