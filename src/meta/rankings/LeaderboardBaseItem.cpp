/*
 * Fills what the rows of different rankings share: the place, and the background with its matching
 * text color.
 */
#include "meta/rankings/LeaderboardBaseItem.h"

#include <fmt/format.h>

#include "engine/types/DefineType.h"

namespace meta {

ENGINE_TYPE(LeaderboardBaseItem);

void LeaderboardBaseItem::UpdatePlace(int32_t place) {
    position->SetText(fmt::format("{}", place + 1));
    // With three icons, place 2 shows the third icon and place 3 shows the number 4.
    position->GetSceneObject().SetActive(place >= int32_t(placeIcon.size()));
    for (size_t i = 0; i < placeIcon.size(); ++i) placeIcon[i]->SetActive(int32_t(i) == place);
}

void LeaderboardBaseItem::UpdateBackground(bool isMine) {
    backgrounds[0]->SetActive(!isMine);
    backgrounds[1]->SetActive(isMine);
    valueText->SetColor(isMine ? engine::Color(1) : engine::Color(0.945f, 0.768f, 0.0588f, 1));
}

}  // namespace meta
