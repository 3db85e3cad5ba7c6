/*
 * Gives each parameter the type that decides how its value is read, and checks names that occur as
 * values. The types stand in a table that is filled while compiling, and TypeOf merely looks them
 * up. CheckName works at run time instead, since its answers depend on the template files and on
 * the character settings that are loaded at that moment.
 */
#include "ParameterType.h"

#include <Paths.h>
#include <fmt/format.h>

#include <algorithm>
#include <array>
#include <filesystem>
#include <optional>
#include <vector>

#include "../TableText.h"
#include "battle/characters/CharactersSettings.h"
#include "battle/stepping/SimulationEvents.h"
#include "battle/world/Immunity.h"

namespace characters {
namespace {

using enum battle::Parameter;

struct Table {
    // Indexed by the number of the parameter. A slot is empty until Are fills it, which lets the
    // assertion below find parameters without a type.
    std::array<std::optional<ParameterType>, battle::parameterCount> types;

    // Assigns the type to each parameter in turn. A later call overwrites an earlier one, so a
    // parameter listed twice silently gets the type of the last list.
    constexpr void Are(ParameterType type, auto... parameters) {
        ((types[static_cast<size_t>(parameters)] = type), ...);
    }
};

// The lambda is called at once, and constexpr makes the compiler run it. An index beyond the array
// would therefore stop the build.
constexpr Table table = [] {
    Table table;
    table.Are(ParameterType::Number, ability1_damage, ability3_attack_angle, ability3_attack_distance,
              ability3_damage, agent_height, agent_radius, appear_distance, attack_angle, attack_angle_speed,
              attack_charge_range, attack_distance, attack_fly_range, attack_range, bullet_speed,
              burning_attack_range, burning_damage, burning_dps, charge_attack_distance, critical_chance,
              critical_damage_percent, damage, damage_coefficient, damage_percent, damage_percent_charge,
              damage_percent_splash, damage_radius, distance_attack_range, dps, energy_restore_per_frame,
              explosion_distance, explosion_radius, fireball_speed, fly_distance, fly_turn_speed,
              follow_distance, frost_damage, gold_amount, gold_damage, health_amount, health_restore_percent,
              height_offset, hps, jump_angle, jump_distance, knockback_distance, knockback_multiplier,
              landing_distance, move_speed, range_attack_max_distance, range_attack_min_distance,
              rob_distance, run_speed, scan_angle, scan_distance, spawn_activation_distance,
              spawn_dps_trigger_value, spear_attack_width, special_attack_start_distance, spell_angle,
              spell_damage, spell_damage_cap, spell_damage_coefficient, spell_distance, spell_radius,
              spell_range, spell_speed, spell_start_shift, spell_width, splash_damage, splash_distance,
              splash_dps, splash_range, turn_angle, visual_radius);
    // The name of a parameter doesn't settle its type: attack_reload_time and freeze_duration are
    // here, but reload_time and spell_duration are among the steps.
    table.Are(ParameterType::Time, ability1_delay, ability1_time, ability2_reload, ability3_delay,
              ability3_time, alive_time, appear_time, attack_delay, attack_end, attack_prepare_time,
              attack_projectile_delay, attack_projectile_rate, attack_rate, attack_reload_time,
              attack_splash_timeout, attack_timeout, bubble_cooldown, burning_attack_delay,
              burning_attack_rate, burning_attack_reload_time, burning_time, cast_time, cold_time,
              distance_attack_delay, distance_attack_rate, distance_attack_reload_time, end_fire, fly_time,
              freeze_duration, freeze_time, freezing_time, jump_attack_delay, jump_attack_rate, jump_rate,
              jump_reload_time, jump_start, jump_time, knockback_time, landing_time, retreat_time,
              rob_cooldown, rob_delay, rob_rate, rob_reload_time, shield_time, spawn_animation_delay,
              spawn_animation_time, spawn_period_0, spawn_period_1, spawn_period_2, spawn_period_3,
              spawn_period_4, spawn_period_5, spawn_period_6, spawn_period_7, spawn_period_8, spawn_period_9,
              special_attack_time_stop_effect, spell_attack_rate, spell_cooldown, spell_delay,
              splash_attack_rate, splash_attack_reload_time, splash_delay, splash_delay_0, splash_delay_1,
              splash_delay_2, stun_time_max, stun_time_min, throw_reload_time, vortex_period, wait_time);
    table.Are(ParameterType::Steps, knockback_duration_frames, reload_time, spell_duration, spell_period,
              spell_scan_frames);
    // Here too the name can mislead, as shield_percent is a count while damage_percent is a
    // number.
    table.Are(ParameterType::Count, ability1_hp_bound_1, ability1_hp_bound_2, attack_projectile_count,
              forward_direction, gold_attack_count, puddle_level, punch_count, shield_percent, skins_count,
              spawn_entity_level, spawn_type, spell_count, target_count);
    table.Are(ParameterType::Behaviour, ai_type);
    table.Are(ParameterType::Flag, alive_limit, attackable, buff_entity, contain_gold,
              death_cold_damage_effect, death_freezing_damage_effect, energy_action, fire_puddle_effect,
              has_damage_events, health_action, hide_visual, high_priority_target, is_air, is_attack_air,
              is_attack_ground, is_boss, is_charge_stun, is_clan_boss, is_game_trigger, is_instant_active,
              is_melee, is_pvp, is_spell, random_booster, revive_action, single, spawned, suicide,
              suicide_fire_damage_effect, targetable, trigger);
    // Of these, CheckName looks up event, immunity, bullet, spell_bullet and skin. It accepts any
    // text for the others.
    table.Are(ParameterType::Text, appear_fx, battle_music, bullet, character_type, damage_element,
              dark_bullet, dark_spawn_entity, event, group, immunity, skin, spawn_entity, spawn_entity_0,
              spawn_entity_1, spawn_entity_2, spawn_entity_3, spawn_entity_4, spawn_entity_5, spawn_entity_6,
              spawn_entity_7, spawn_entity_8, spawn_entity_9, spawn_entity_name, spawn_group, spell_bullet,
              spellcaster_type, target);
    // Close relatives can differ: visual_radius is a number, not a decimal.
    table.Are(ParameterType::Decimal, spell_visual_duration, visual_height, visual_width, y_offset);
    return table;
}();

// A parameter added to the enumeration and its count, but to none of the lists above, stops the
// build here. TypeOf depends on this, as it reads the slot without a check.
static_assert(std::ranges::all_of(table.types, [](const auto& type) { return type.has_value(); }));

// Tells whether the name refers to something that can be found. For parameters without a case of
// their own it returns true, so that answer doesn't prove that the name exists.
bool Exists(battle::Parameter parameter, std::string_view name) {
    using battle::GameTriggerEvent;
    using enum battle::Parameter;
    switch (parameter) {
        case event:
            return name == GameTriggerEvent::bossAttack || name == GameTriggerEvent::danger;
        case immunity:
            return battle::ParseImmunity(name).has_value();
        case bullet:
        case spell_bullet:
            // The name "Arrow" needs the template /Projectiles/Arrow.json, so the result can
            // change with the files on the disk.
            return std::filesystem::exists(paths::Templates(fmt::format("/Projectiles/{}.json", name)));
        case skin:
            // A skin is the name of a character in the current settings. They must be loaded
            // before this check, as MakeDocument does before it calls CheckRules.
            return battle::CharactersSettings::GetLocalCharacterSettings(name) != nullptr;
        default:
            return true;
    }
}

}  // namespace

ParameterType TypeOf(battle::Parameter parameter) { return *table.types[static_cast<size_t>(parameter)]; }

void CheckName(int line, battle::Parameter parameter, std::string_view text) {
    // Only an immunity is split into several names. For other parameters the whole text is one
    // name, including any separators in it.
    const bool isList = parameter == battle::Parameter::immunity;
    // A single name is wrapped in a vector so that one loop serves both cases. The first name that
    // isn't found ends the check, so later ones go unreported until it is corrected.
    for (const auto name : isList ? battle::SplitList(text) : std::vector{text}) {
        if (!Exists(parameter, name))
            throw tables::TableError(
                line, fmt::format("There is no {} {}", battle::GetParameterKey(parameter), name));
    }
}

}  // namespace characters
