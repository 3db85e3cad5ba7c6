/*
 * Declares a header that sets a league's title and background in one call.
 */
#pragma once

#include "engine/canvas/Image.h"
#include "engine/text/LocalizedText.h"
#include "foundation/tables/SpriteTables.h"
#include "net/duels/LeagueGroupType.h"

namespace meta {

// The name of a league, or of its whole band.
class LeagueHeader : public engine::RectComponent {
public:
    // leagueGroupType matters only when hideNumberLeague is true; leagueType picks the background
    // in both cases.
    void SetLeague(battle::LeagueType leagueType, bool hideNumberLeague,
                   net::LeagueGroupType leagueGroupType);

private:
    // Looked up by league type for the background.
    engine::Ref<foundation::LeagueSprites> leagueSprites;
    engine::Ref<engine::LocalizedText> textLeaguePartTitle;
    engine::Ref<engine::Image> leagueBack;

    ENGINE_CLASS(LeagueHeader, (engine::RectComponent), (leagueSprites, textLeaguePartTitle, leagueBack))
};

}  // namespace meta
