/*
 * Fades a tower's number and its flag in and out with two routines, of which ShowNumber and
 * SimpleHide stop both before they start their own. Show waits for delayTime, fades in, rests, and
 * then raises RequestForHiding; it does not hide the number itself, but leaves that decision to
 * the listener. Hide raises RemoveMe before it fades out.
 */
#include "meta/map/MapItemTitle.h"

#include <algorithm>

#include "engine/Engine.h"
#include "engine/routines/Routines.h"
#include "engine/types/DefineType.h"

namespace meta {

ENGINE_TYPE(MapItemTitle);

namespace {

// These three are in seconds.
constexpr double WAIT_TIME = 0.8;
constexpr double FADE_TIME = 0.25;
constexpr double MIN_FADE_TIME = 0.05;
constexpr int FADING_STEPS = 10;

double Now() { return engine::Engine::Get().time.seconds; }

}  // namespace

void MapItemTitle::SetAlpha(float alpha) {
    nameText->SetAlpha(alpha);
    flag->SetAlpha(alpha);
}

void MapItemTitle::Stop() {
    showing.Stop();
    hiding.Stop();
}

void MapItemTitle::ForceShowNumber() {
    nameText->GetSceneObject().SetActive(true);
    flag->GetSceneObject().SetActive(true);
    nameText->SetColor(engine::white);
    flag->SetColor(engine::white);
}

// Raises no RemoveMe, so a caller that keeps a queue has to drop the title from it.
void MapItemTitle::ForceHideNumber() {
    Stop();
    SetAlpha(0);
}

void MapItemTitle::ShowNumber(float delay) {
    Stop();
    showing = engine::StartRoutine(*this, Show(delay));
}

void MapItemTitle::SimpleHide() {
    Stop();
    hiding = engine::StartRoutine(*this, Hide());
}

// Zero once the fade is due, never negative.
float MapItemTitle::GetDelayTimeDelta() const { return static_cast<float>(std::max(0.0, delayTime - Now())); }

engine::Routine MapItemTitle::Show(float delay) {
    // The loop below reads this field anew in each frame, so DecreaseDelay() can still bring the
    // fade forward.
    delayTime = Now() + delay;
    nameText->GetSceneObject().SetActive(true);
    flag->GetSceneObject().SetActive(true);
    while (Now() < delayTime) co_await engine::NextFrame();
    // If frames took too long, shorten the fade to catch up.
    const double late = Now() - delayTime;
    // Started 0.1 s late, each of the ten steps lasts 0.015 s; more than 0.25 s late, 0.005 s.
    const double step = (late <= FADE_TIME ? FADE_TIME - late : MIN_FADE_TIME) / FADING_STEPS;
    for (int i = 1; i <= FADING_STEPS; ++i) {
        SetAlpha(static_cast<float>(i) / FADING_STEPS);
        co_await engine::Seconds(step);
    }
    if (late <= WAIT_TIME) co_await engine::Seconds(WAIT_TIME - late);
    RequestForHiding(*this);
}

engine::Routine MapItemTitle::Hide() {
    RemoveMe(*this);
    for (int i = FADING_STEPS; i >= 0; --i) {
        SetAlpha(static_cast<float>(i) / FADING_STEPS);
        co_await engine::Seconds(FADE_TIME / FADING_STEPS);
    }
}

}  // namespace meta
