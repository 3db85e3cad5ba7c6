/*
 * Turns the tables of a derived lesson into calls on its controller: places become required heroes
 * in Initialize(), and moments run when the battle reaches their frame.
 */
#include "meta/tutorial/TutorialGameHelperBase.h"

#include "battle/stepping/QuestGame.h"
#include "battle_host/GamePlayer.h"
#include "engine/types/DefineType.h"
#include "foundation/battle/GlobalEvents.h"
#include "meta/tutorial/TutorialGameController.h"

using battle_host::GamePlayer;

namespace meta {

ENGINE_TYPE(TutorialGameHelperBase);

void TutorialGameHelperBase::OnCreated() {
    GamePlayer::GetGlobalEvents()->gameFrame.Add<&TutorialGameHelperBase::HandleGameFrame>(this);
}

void TutorialGameHelperBase::Initialize(TutorialGameController& lesson) {
    controller = &lesson;
    for (const Place& place : GetPlaces()) lesson.AddHero(place.hero, place.position, place.message);
}

void TutorialGameHelperBase::HandleGameFrame(battle::QuestGame* game) {
    if (!game->GamePlaying || !controller) return;
    // If the battle started at frame 120, frame 200 is the lesson's frame 80.
    const int frame = game->FrameCount() - game->StartedFrame;
    DebugFrame(frame);
    // The frame has to match exactly. Moments that share a frame run in the order of the table.
    for (const Moment& moment : GetMoments())
        if (moment.frame == frame) moment.act(*controller);
}

}  // namespace meta
