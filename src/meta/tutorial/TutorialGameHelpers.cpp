/*
 * Holds the scripts of five lessons as static tables, which TutorialGameHelperBase reads. A place
 * names a hero, a position and sometimes a message; a moment pairs a frame with a function that
 * keeps no state and works on the controller it is given. Frames don't advance while the battle is
 * paused, so the moment right after a pause runs when the player has reacted, and can clean up.
 */
#include "meta/tutorial/TutorialGameHelpers.h"

#include "engine/types/DefineType.h"
#include "meta/tutorial/TutorialGameController.h"

using battle::FP;

namespace meta {

ENGINE_TYPE(TutorialGameHelper1);
ENGINE_TYPE(TutorialGameHelper2);
ENGINE_TYPE(TutorialGameHelper3);
ENGINE_TYPE(TutorialGameHelper4);
ENGINE_TYPE(TutorialGameHelper5);

namespace {

using Lesson = TutorialGameController;

// Hides the hints from before the battle.
void Begin(Lesson& lesson) {
    lesson.HideMessages();
    lesson.HideHand();
}

// Hides the controls until the lesson needs them.
void BeginWithoutControls(Lesson& lesson) {
    Begin(lesson);
    lesson.HideEnergyControl(false);
    lesson.HideSpellButton();
}

void WaitForSpell(Lesson& lesson, const char* hero, int message, bool isLocked) {
    // The message has to unlock touches when its text is complete. With isLocked, that is what
    // shows the spell buttons and lets the player tap; without it, StepHandOnHero() shows them at
    // once.
    lesson.ShowMessage(message, 0, true);
    lesson.StepHandOnHero(hero, 1, isLocked);
}

}  // namespace

std::span<const TutorialGameHelperBase::Place> TutorialGameHelper1::GetPlaces() const {
    // The returned span refers to this array, so it has to outlive the call.
    static const Place places[] = {{"Knight", {0, 3}, 0}};
    return places;
}

std::span<const TutorialGameHelperBase::Moment> TutorialGameHelper1::GetMoments() const {
    // Message numbers are positions in the lesson's list, not the order of appearance: here 0, 3,
    // 2, 1. Frame 419 pauses until a tap, and frame 420 pauses again for the spell, while the
    // energy bar may still be flying. The spell buttons hidden in frame 1 come back in frame 420.
    static constexpr Moment moments[] = {
        {1, &BeginWithoutControls},
        {80, [](Lesson& lesson) { lesson.ShowMessage(3, 0, false); }},
        {195, [](Lesson& lesson) { lesson.HideMessages(); }},
        {419, [](Lesson& lesson) { lesson.ShowMessageWithEnergyBar(2); }},
        {420, [](Lesson& lesson) { WaitForSpell(lesson, "Knight", 1, false); }},
        {421, [](Lesson& lesson) { lesson.StepHandOnHeroEnd(); }},
    };
    return moments;
}

std::span<const TutorialGameHelperBase::Place> TutorialGameHelper2::GetPlaces() const {
    // Without a message number the default of -1 applies, so the moving card is shown without a
    // text.
    static const Place places[] = {{"Knight", {0, 3}}};
    return places;
}

std::span<const TutorialGameHelperBase::Moment> TutorialGameHelper2::GetMoments() const {
    static constexpr Moment moments[] = {{1, &Begin}};
    return moments;
}

std::span<const TutorialGameHelperBase::Place> TutorialGameHelper3::GetPlaces() const {
    // The order counts: with both heroes missing, the Knight is shown first.
    static const Place places[] = {{"Knight", {1, 4}}, {"Axeman", {-1, 4}}};
    return places;
}

std::span<const TutorialGameHelperBase::Moment> TutorialGameHelper3::GetMoments() const {
    // The spell buttons are visible just around the two casts: they appear with the text of frame
    // 166, go in frame 167, and return with the text of frame 336. The last message doesn't pause
    // the battle and stays for 333 frames.
    static constexpr Moment moments[] = {
        {1,
         [](Lesson& lesson) {
             Begin(lesson);
             lesson.HideSpellButton();
         }},
        {166, [](Lesson& lesson) { WaitForSpell(lesson, "Axeman", 0, true); }},
        {167,
         [](Lesson& lesson) {
             lesson.StepHandOnHeroEnd();
             lesson.HideSpellButton();
         }},
        {336, [](Lesson& lesson) { WaitForSpell(lesson, "Knight", 1, true); }},
        {337, [](Lesson& lesson) { lesson.StepHandOnHeroEnd(); }},
        {367, [](Lesson& lesson) { lesson.ShowMessage(2, 0, true); }},
        {700, [](Lesson& lesson) { lesson.HideMessages(); }},
    };
    return moments;
}

std::span<const TutorialGameHelperBase::Place> TutorialGameHelper4::GetPlaces() const {
    static const Place places[] = {{"Knight", {1, 4}}, {"Axeman", {-1, 4}}};
    return places;
}

std::span<const TutorialGameHelperBase::Moment> TutorialGameHelper4::GetMoments() const {
    static constexpr Moment moments[] = {{1, &Begin}};
    return moments;
}

std::span<const TutorialGameHelperBase::Place> TutorialGameHelper5::GetPlaces() const {
    static const Place places[] = {
        {"Knight", {1, 4}}, {"Axeman", {-1, FP(3.3)}}, {"Fire_Mage", {0, FP(1.8)}}};
    return places;
}

std::span<const TutorialGameHelperBase::Moment> TutorialGameHelper5::GetMoments() const {
    // The energy returns 60 frames before the spell is asked for. By frame 197 the cast has
    // already ended the wait, so hiding the messages is enough.
    static constexpr Moment moments[] = {
        {1, &BeginWithoutControls},
        {136, [](Lesson& lesson) { lesson.ShowEnergyControl(true); }},
        {196, [](Lesson& lesson) { WaitForSpell(lesson, "Fire_Mage", 0, true); }},
        {197, [](Lesson& lesson) { lesson.HideMessages(); }},
    };
    return moments;
}

}  // namespace meta
