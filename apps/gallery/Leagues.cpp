#include "Leagues.h"

#include "engine/canvas/Image.h"
#include "engine/types/DefineType.h"

ENGINE_TYPE(Leagues);

void Leagues::SetParameters() { parameters = {.pageCount = 6, .swapPageLimit0 = 0, .swapPageLimit1 = 4}; }

void Leagues::UpdateItemSwapeList(widgets::SwipeListControlItem& item, int index) {
    // The sprites are stored by rank, and each league has three ranks.
    const auto* const league = leagueSprites->GetData(std::to_string(3 * index));
    item.GetSceneObject().FindChild("Shield")->FindComponent<engine::Image>()->SetSprite(league->main.Get());
}
