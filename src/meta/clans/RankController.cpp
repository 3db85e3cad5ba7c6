/*
 * Shows the player's progress to the next clan rank as text such as "3/10", with that rank's
 * sprite and upper-case name.
 */
#include "meta/clans/RankController.h"

#include <fmt/format.h>

#include "base/text/EnumNames.h"
#include "engine/types/DefineType.h"
#include "meta/clans/ClanTexts.h"
#include "net/clans/Clan.h"
#include "ui/controls/NameValidators.h"

namespace meta {

ENGINE_TYPE(RankController);

void RankController::UpdateData(const net::Clan& clan) {
    const net::Member* const me = clan.Me();
    // Without an own member entry, the widgets keep their previous contents.
    if (!me) return;
    progressText->SetText(fmt::format("{}/{}", me->rankProgress, me->rankRequired));
    rankImage->SetSprite(rankSprites->GetSprite(base::EnumName(me->nextRank)));
    rankText->SetText(ui::ToUpperCase(ClanTexts::Rank(me->nextRank)));
}

}  // namespace meta
