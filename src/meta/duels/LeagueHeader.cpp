/*
 * Shows a league's small background and builds the localization key of its title from an enum
 * name.
 */
#include "meta/duels/LeagueHeader.h"

#include "base/text/EnumNames.h"
#include "engine/types/DefineType.h"

namespace meta {

ENGINE_TYPE(LeagueHeader);

void LeagueHeader::SetLeague(battle::LeagueType leagueType, bool hideNumberLeague,
                             net::LeagueGroupType leagueGroupType) {
    // A league without an entry in the table keeps the previous background.
    if (const auto* const sprites = leagueSprites->GetData(leagueType))
        leagueBack->SetSprite(sprites->backSmall.Get());
    textLeaguePartTitle->SetTerm(hideNumberLeague ? "LEAGUE/" + std::string(base::EnumName(leagueGroupType))
                                                  : "LEAGUE_NUM/" + std::string(base::EnumName(leagueType)));
}

}  // namespace meta
