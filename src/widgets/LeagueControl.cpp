/*
 * Puts the main picture and the number of a league on a badge, looking both up by league. The
 * overload that takes a ready entry skips the lookup and leaves the number's visibility alone.
 */
#include "widgets/LeagueControl.h"

#include "engine/types/DefineType.h"

namespace widgets {

ENGINE_TYPE(LeagueControl);

void LeagueControl::SetLeague(battle::LeagueType league, bool hideNumberLeague) {
    const auto* const sprites = leagueSprites->GetData(league);
    if (!sprites) return;
    if (leagueNumberImage) leagueNumberImage->SetEnabled(!hideNumberLeague);
    SetLeague(*sprites);
}

void LeagueControl::SetLeague(const foundation::LeagueSprites::Entry& sprites) {
    if (leagueMainImage) leagueMainImage->SetSprite(sprites.main.Get());
    if (leagueNumberImage) leagueNumberImage->SetSprite(sprites.number.Get());
}

}  // namespace widgets
