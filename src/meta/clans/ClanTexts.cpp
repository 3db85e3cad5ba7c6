#include "meta/clans/ClanTexts.h"

#include <fmt/format.h>

#include "base/text/EnumNames.h"
#include "engine/Engine.h"
#include "engine/text/Localization.h"
#include "engine/text/Text.h"
#include "foundation/formatting/Terms.h"
#include "net/clans/Clan.h"

namespace meta::ClanTexts {

std::string Members(const net::Clan& clan) {
    return fmt::format("{} {}/{}", foundation::Terms::Say("CLAN/MEMBERS"), clan.membersCount,
                       clan.maxMembers);
}

std::string Level(const net::Clan& clan) {
    return fmt::format("{} {}", foundation::Terms::Say("CLAN/LEVEL"), clan.level + 1);
}

std::string Rank(net::ClanRankEnum rank) {
    const std::string term = fmt::format("RANK/{}", base::EnumName(rank));
    return engine::Engine::Get().localization.Translate(term).value_or("");
}

std::string WithoutTags(std::string_view name) {
    // Nobody sees it, but no tag has one behind its bracket.
    constexpr std::string_view nothing = "\u200B";
    std::string text;
    for (const char c : name) {
        text += c;
        if (c == '<') text += nothing;
    }
    return text;
}

void WriteName(engine::Text& label, const net::Clan& clan) {
    label.SetText(clan.name);
    if (engine::Material* const material = clan.NameFontMaterialForList()) label.SetMaterial(material);
}

}  // namespace meta::ClanTexts
