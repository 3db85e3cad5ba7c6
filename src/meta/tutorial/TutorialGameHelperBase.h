#pragma once

#include <span>

#include "battle/Math.h"
#include "engine/scene/Component.h"

namespace battle {
class QuestGame;
}

namespace meta {

class TutorialGameController;

// What a lesson asks for before Play, and what it does in which frame of the fight. It lies in the lesson's
// template.
class TutorialGameHelperBase : public engine::Component {
public:
    virtual void Initialize(TutorialGameController& lesson);
    // Once for each step of a battle that isn't paused.
    virtual void HandleGameFrame(battle::QuestGame* game);
    virtual void DebugFrame(int frame) { cashFrame = frame; }

    void OnCreated() override;

protected:
    struct Place {
        const char* hero;
        battle::FPVector2 position;
        // Shown while he is missing.
        int message = -1;
    };
    struct Moment {
        int frame;  // since Play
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
