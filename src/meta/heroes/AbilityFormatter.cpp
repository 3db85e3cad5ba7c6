/*
 * Builds the text about a hero's ability by replacing placeholders in a translated template with
 * colored numbers. DescribeAbility picks the template by the hero's class, lets
 * FormatAbilityDescription fill it, and may append a line about the trait. The class also decides
 * which placeholders are filled; others stay in the text as they are.
 */
#include "meta/heroes/AbilityFormatter.h"

#include <fmt/format.h>

#include "base/text/EnumNames.h"
#include "battle/modes/Constants.h"
#include "foundation/CommonConstants.h"
#include "foundation/formatting/Terms.h"
#include "foundation/formatting/Utils.h"

using battle::FP, battle::HeroClassEnum;

namespace meta::AbilityFormatter {

namespace {

constexpr engine::Color lockedColor{1, 0.92156863f, 0.015686275f, 1};

struct Number {
    std::string_view name;
    FP value;
};

void Fill(std::string& text, const Number& number, const std::string& color) {
    const std::string filled = fmt::format("<color={}>{}</color>", color, number.value.AsInt());
    // The search continues behind the inserted text, so it never looks at its own output again.
    for (size_t place = 0; (place = text.find(number.name, place)) != std::string::npos;
         place += filled.size())
        text.replace(place, number.name.size(), filled);
}

}  // namespace

std::string FormatAbilityDescription(const battle::EntityConfig& config, std::string text, bool isDisable) {
    const std::string color = foundation::Utils::HexConverter(
        isDisable ? lockedColor
                  : foundation::CommonConstants::GetAbilityColor(
                        battle::Constants::GetAbilityIndex(config.AbilityPower)),
        1);
    const HeroClassEnum kind = config.HeroClass();
    // The order of the enumerators matters: classes from Knight up to, but not including, Healer
    // get {damage}. A new class outside this range would keep the bare placeholder.
    if (kind == HeroClassEnum::Healer) {
        Fill(text, {"{heal_points}", config.GetSpellDamageFP(0)}, color);
    } else if (kind >= HeroClassEnum::Knight && kind < HeroClassEnum::Healer) {
        Fill(text, {"{damage}", config.GetSpellDamageFP(0)}, color);
    }
    if (kind == HeroClassEnum::Frost_Mage) {
        const FP frost = config.GetFixedFloatValue(battle::Parameter::frost_damage, 0);
        // The ability's power acts as a percentage: a frost damage of 40 at a power of 150 gives
        // 60.
        Fill(text, {"{special_damage}", frost * config.AbilityPower / FP::_100}, color);
    }
    return text;
}

std::string DescribeAbility(const battle::EntityConfig& config, bool isDisable) {
    const std::string kind(base::EnumName(config.HeroClass()));
    const std::string ability =
        FormatAbilityDescription(config, foundation::Terms::Say("ABILITIES/" + kind), isDisable);
    // The people of an ElfKnight are the "Elf". Humans, who have no prefix, have no trait either.
    const std::string& name = config.GetName();
    // A name that doesn't end with the class gives an empty string too, and so no trait.
    const std::string people = name.ends_with(kind) ? name.substr(0, name.size() - kind.size()) : "";
    return people.empty() ? ability : ability + "\n" + foundation::Terms::Say("TRAITS/" + people);
}

}  // namespace meta::AbilityFormatter
