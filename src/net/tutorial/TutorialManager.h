#pragma once

#include <boost/describe/enum.hpp>
#include <cstdint>

#include "engine/core/Event.h"

namespace net {

// What a new player has done last.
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

// How far a new player has come. The account holds the step; it only moves forward here.
struct TutorialManager {
    // What the next finished battle or chest records at the server.
    static inline TutorialStep StepForTransaction{};
    // The server knows the new step.
    static inline engine::Event<> eventStateChanged;

    // Whether a step is done, or the tutorial means nothing to the player.
    static bool CheckStep(TutorialStep step);
    static bool IsTutorialActive() { return !CheckStep(TutorialStep::Finish); }
    static void SetState(TutorialStep step);
    static void SetStateTransaction(TutorialStep step);
    static void SkipTutorial();
    // A battle for a tower, from 0, is won. The first five are steps.
    static void CompleteTower(int32_t towerIndex);
    static void CompleteTowerTransaction(int32_t towerIndex);
};

}  // namespace net
