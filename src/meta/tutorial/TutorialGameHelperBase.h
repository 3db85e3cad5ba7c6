#pragma once

#include <span>

#include "battle/Math.h"
#include "engine/scene/Component.h"

namespace battle {
class QuestGame;
}

namespace meta {

class TutorialGameController;

// The script of a lesson: which heroes it requires, and what it does in which frame of the battle. Part of
// the lesson's template.
class TutorialGameHelperBase : public engine::Component {
public:
    virtual void Initialize(TutorialGameController& lesson);
    // Called for each step of the battle, unless it is paused.
    virtual void HandleGameFrame(battle::QuestGame* game);
    virtual void DebugFrame(int frame) { cashFrame = frame; }

    void OnCreated() override;

protected:
    struct Place {
        const char* hero;
        battle::FPVector2 position;
        // The message shown while the hero is missing; -1 for none.
        int message = -1;
    };
    struct Moment {
        int frame;  // since the start of the battle
        void (*act)(TutorialGameController& lesson);
    };
    virtual std::span<const Place> GetPlaces() const { return {}; }
    virtual std::span<const Moment> GetMoments() const { return {}; }

private:
    engine::Ref<TutorialGameController> controller;
    int cashFrame = 0;

    ENGINE_CLASS(TutorialGameHelperBase, (engine::Component))
};

}  // namespace meta
