#pragma once

#include "net/events/GameEventType.h"
#include "shell/main/ModeItemBase.h"

namespace shell {

// The card of a tournament, with the player's place and stars, or a sign that it has ended.
class ModeItemTournament : public ModeItemBase {
protected:
    void OnUpdateData(bool animated) override;
    void ToggleModes() override;

private:
    net::GameEventType tournamentType = net::GameEventType::STARS;
    engine::Ref<engine::Text> placeText, starsCount;
    engine::Ref<engine::SceneObject> activeObject, completeObject;

    ENGINE_CLASS(ModeItemTournament, (ModeItemBase),
                 (tournamentType, placeText, starsCount, activeObject, completeObject))
};

}  // namespace shell
