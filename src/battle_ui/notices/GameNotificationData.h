#pragma once

#include <boost/describe/enum.hpp>
#include <optional>
#include <string>

#include "battle/characters/HeroUtils.h"
#include "battle/combat/abilities/GlobalAbilityEnum.h"
#include "engine/graphics/Color.h"
#include "engine/graphics/Sprite.h"

namespace battle_ui {

enum class NotificationType { ability, globalAbility, stateHero, talent };

// The corners of the screen.
enum class TypePosition { LeftTop, LeftBottom, RightTop, RightBottom };

// The content and position of a notice.
struct GameNotificationData {
    NotificationType Type{};
    TypePosition Position{};
    std::string Text = {};
    engine::Ref<engine::Sprite> Sprite = {};
    engine::Color Color = engine::white;
    // Seconds to be counted down; 0 for none.
    float Time = 0;
    std::optional<battle::GlobalAbilityEnum> Ability = {};
    battle::HeroEnum HeroType = battle::HeroEnum::Unknown;
    // The key by which the notice can be found.
    std::string Id = {};
    std::optional<float> CellHeight = {};

    bool IsLeft() const { return Position < TypePosition::RightTop; }
    bool IsTop() const { return Position == TypePosition::LeftTop || Position == TypePosition::RightTop; }
};

}  // namespace battle_ui
