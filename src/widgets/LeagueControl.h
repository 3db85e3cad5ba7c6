#pragma once

#include "engine/canvas/Image.h"
#include "foundation/tables/SpriteTables.h"

namespace widgets {

// The badge of a league of the duels.
class LeagueControl : public engine::RectComponent {
public:
    // Nothing changes for a league without pictures.
    void SetLeague(battle::LeagueType league, bool hideNumberLeague);
    void SetLeague(const foundation::LeagueSprites::Entry& sprites);

private:
    engine::Ref<foundation::LeagueSprites> leagueSprites;
    engine::Ref<engine::Image> leagueMainImage, leagueNumberImage;  // either may be missing

    ENGINE_CLASS(LeagueControl, (engine::RectComponent), (leagueSprites, leagueMainImage, leagueNumberImage))
};

}  // namespace widgets
