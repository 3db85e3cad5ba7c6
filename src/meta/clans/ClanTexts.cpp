/*
 * Builds the labels that clan screens share, by joining localized terms with the clan's own
 * numbers and names.
 */
#include "meta/clans/ClanTexts.h"

#include <fmt/format.h>

#include "base/text/EnumNames.h"
#include "engine/Engine.h"
#include "engine/text/Localization.h"
#include "foundation/formatting/Terms.h"
#include "net/clans/Clan.h"
#include "ui/controls/WrittenText.h"

namespace meta::ClanTexts {

std::string Members(const net::Clan& clan) {
    return fmt::format("{} {}/{}", foundation::Terms::Say("CLAN/MEMBERS"), clan.membersCount,
                       clan.maxMembers);
}

std::string Level(const net::Clan& clan) {
    // The level is stored from 0, so a stored 1 is shown as 2.
    return fmt::format("{} {}", foundation::Terms::Say("CLAN/LEVEL"), clan.level + 1);
}

std::string Rank(net::ClanRankEnum rank) {
    // The key comes from the name of the enum value, so renaming a rank also changes the term it
    // needs.
    const std::string term = fmt::format("RANK/{}", base::EnumName(rank));
    return engine::Engine::Get().localization.Translate(term).value_or("");
}

void WriteName(const ui::WrittenText& label, const net::Clan& clan) {
    label->SetText(clan.name);
    if (engine::Material* const material = clan.NameFontMaterialForList()) label->SetMaterial(material);
}

}  // namespace meta::ClanTexts
