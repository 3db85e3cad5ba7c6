#pragma once

#include "net/events/GameEventType.h"
#include "shell/main/ModeItemBase.h"

namespace shell {

// A tournament among the events: the place and the stars so far, or what waits there.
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
