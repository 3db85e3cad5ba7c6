#pragma once

#include <boost/describe/enum.hpp>
#include <cstdint>

#include "engine/core/Event.h"

namespace net {

// The steps of the tutorial. The account stores the last completed one.
enum class TutorialStep : int32_t {
    None,
    Start,
    PlayMode,
    ChooseCampaign,
    Tower1,
    Tower2,
    Chest,
    Tower3,
    Tower4,
    Chest2,
    Tower5,
    Finish,
};
BOOST_DESCRIBE_ENUM(TutorialStep, None, Start, PlayMode, ChooseCampaign, Tower1, Tower2, Chest, Tower3,
                    Tower4, Chest2, Tower5, Finish)

// The player's progress in the tutorial, stored in the account. SetState() never returns to an earlier step.
struct TutorialManager {
    // The step that is completed together with the next battle.
    static inline TutorialStep StepForTransaction{};
    // Raised when the server has stored the new step.
    static inline engine::GuardedEvent<> eventStateChanged;

    // Whether a step is done. Always true for players without a tutorial.
    static bool CheckStep(TutorialStep step);
    static bool IsTutorialActive() { return !CheckStep(TutorialStep::Finish); }
    static void SetState(TutorialStep step);
    static void SetStateTransaction(TutorialStep step);
    static void SkipTutorial();
    // Completes the tutorial step of a tower, counted from 0. Only the first five towers have one.
    static void CompleteTower(int32_t towerIndex);
    static void CompleteTowerTransaction(int32_t towerIndex);
};

}  // namespace net
