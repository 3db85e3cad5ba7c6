/*
 * Declares the parameters once and derives both an enumeration and a text of their names from that
 * one list, so the two can't drift apart. The enumerators count up from 0 in list order, and the
 * same number is the position of the name in the key table and the index into the places of a
 * ParameterMap. A new name must go in at its alphabetical position, or the assertion beside the
 * key table fails; this raises the numbers of all names after it. ParameterMap also limits the
 * list to 255 names.
 */
#pragma once

#include <algorithm>
#include <cstdint>
#include <optional>
#include <string_view>

namespace battle {

// Defines the enumeration, and a text with all its names, from which FindParameter() gets the keys.
#define ZELVAN_PARAMETERS(...)                      \
    enum class Parameter : uint8_t { __VA_ARGS__ }; \
    inline constexpr std::string_view parameterKeys = #__VA_ARGS__;

// The parameters of units, in alphabetical order. Data files use the names as keys.
ZELVAN_PARAMETERS(
    ability1_damage, ability1_delay, ability1_hp_bound_1, ability1_hp_bound_2, ability1_time, ability2_reload,
    ability3_attack_angle, ability3_attack_distance, ability3_damage, ability3_delay, ability3_time,
    agent_height, agent_radius, ai_type, alive_limit, alive_time, appear_distance, appear_fx, appear_time,
    attack_angle, attack_angle_speed, attack_charge_range, attack_delay, attack_distance, attack_end,
    attack_fly_range, attack_prepare_time, attack_projectile_count, attack_projectile_delay,
    attack_projectile_rate, attack_range, attack_rate, attack_reload_time, attack_splash_timeout,
    attack_timeout, attackable, battle_music, bubble_cooldown, buff_entity, bullet, bullet_speed,
    burning_attack_delay, burning_attack_range, burning_attack_rate, burning_attack_reload_time,
    burning_damage, burning_dps, burning_time, cast_time, character_type, charge_attack_distance, cold_time,
    contain_gold, critical_chance, critical_damage_percent, damage, damage_coefficient, damage_element,
    damage_percent, damage_percent_charge, damage_percent_splash, damage_radius, dark_bullet,
    dark_spawn_entity, death_cold_damage_effect, death_freezing_damage_effect, distance_attack_delay,
    distance_attack_range, distance_attack_rate, distance_attack_reload_time, dps, end_fire, energy_action,
    energy_restore_per_frame, event, explosion_distance, explosion_radius, fire_puddle_effect, fireball_speed,
    fly_distance, fly_time, fly_turn_speed, follow_distance, forward_direction, freeze_duration, freeze_time,
    freezing_time, frost_damage, gold_amount, gold_attack_count, gold_damage, group, has_damage_events,
    health_action, health_amount, health_restore_percent, height_offset, hide_visual, high_priority_target,
    hps, immunity, is_air, is_attack_air, is_attack_ground, is_boss, is_charge_stun, is_clan_boss,
    is_game_trigger, is_instant_active, is_melee, is_pvp, is_spell, jump_angle, jump_attack_delay,
    jump_attack_rate, jump_distance, jump_rate, jump_reload_time, jump_start, jump_time, knockback_distance,
    knockback_duration_frames, knockback_multiplier, knockback_time, landing_distance, landing_time,
    move_speed, puddle_level, punch_count, random_booster, range_attack_max_distance,
    range_attack_min_distance, reload_time, retreat_time, revive_action, rob_cooldown, rob_delay,
    rob_distance, rob_rate, rob_reload_time, run_speed, scan_angle, scan_distance, shield_percent,
    shield_time, single, skin, skins_count, spawn_activation_distance, spawn_animation_delay,
    spawn_animation_time, spawn_dps_trigger_value, spawn_entity, spawn_entity_0, spawn_entity_1,
    spawn_entity_2, spawn_entity_3, spawn_entity_4, spawn_entity_5, spawn_entity_6, spawn_entity_7,
    spawn_entity_8, spawn_entity_9, spawn_entity_level, spawn_entity_name, spawn_group, spawn_period_0,
    spawn_period_1, spawn_period_2, spawn_period_3, spawn_period_4, spawn_period_5, spawn_period_6,
    spawn_period_7, spawn_period_8, spawn_period_9, spawn_type, spawned, spear_attack_width,
    special_attack_start_distance, special_attack_time_stop_effect, spell_angle, spell_attack_rate,
    spell_bullet, spell_cooldown, spell_count, spell_damage, spell_damage_cap, spell_damage_coefficient,
    spell_delay, spell_distance, spell_duration, spell_period, spell_radius, spell_range, spell_scan_frames,
    spell_speed, spell_start_shift, spell_visual_duration, spell_width, spellcaster_type, splash_attack_rate,
    splash_attack_reload_time, splash_damage, splash_delay, splash_delay_0, splash_delay_1, splash_delay_2,
    splash_distance, splash_dps, splash_range, stun_time_max, stun_time_min, suicide,
    suicide_fire_damage_effect, target, target_count, targetable, throw_reload_time, trigger, turn_angle,
    visual_height, visual_radius, visual_width, vortex_period, wait_time, y_offset)
#undef ZELVAN_PARAMETERS

inline constexpr int32_t parameterCount =
    static_cast<int32_t>(std::count(parameterKeys.begin(), parameterKeys.end(), ',')) + 1;

// Returns the name as it stands in the list above, such as "ability1_delay" for the enumerator
// with number 1. The view points into the constant text parameterKeys, so it stays valid for the
// whole run. The parameter must be one of the enumerators, because its number is used as an index
// without a range check.
std::string_view GetParameterKey(Parameter parameter);
// Returns the parameter with exactly this name, or nothing if there is none; case matters, and
// neither a prefix nor surrounding spaces are accepted. The result is the position found by the
// binary search, converted to the enumeration. ParameterMap::Add() uses this to skip unknown keys
// in data files.
std::optional<Parameter> FindParameter(std::string_view key);

}  // namespace battle
