/*
 * Takes a request for a hint through a check, a wait and a bubble. Start() refuses hints that were
 * already seen, Explain() waits for a moment when it can pause the battle itself, and
 * HandleHintClosed() resumes the battle. The general hint and the hints about single boosters
 * share this path, told apart by allBoosters.
 */
#include "battle_ui/boosters/BoosterButtonTutor.h"

#include <cmath>

#include "base/text/EnumNames.h"
#include "battle/combat/abilities/BoostersSystem.h"
#include "engine/routines/Routines.h"
#include "engine/tweens/Shortcuts.h"
#include "engine/types/DefineType.h"
#include "foundation/formatting/Terms.h"

using battle::GlobalAbilityEnum;

namespace battle_ui {

ENGINE_TYPE(BoosterButtonTutor);

namespace {

constexpr GlobalAbilityEnum allBoosters = GlobalAbilityEnum::None;
// How long the hint ignores taps, which may have been meant for the battle.
constexpr float secondsBeforeTap = 2;

// The key under which the account stores that a hint was shown.
std::string GetKey(GlobalAbilityEnum booster) {
    return booster == allBoosters ? BoosterButtonTutor::startHint
                                  : std::string(base::EnumName(booster)) + "_Tip";
}

}  // namespace

void BoosterButtonTutor::OnCreated() {
    foundation::ObjectExtensions::Inject(*this);
    // Loaded now, so that the battle doesn't stall later.
    ui::BubbleBase::Load<TextHint>();
}

void BoosterButtonTutor::OnEnabled() {
    hub.Add<&BoosterButtonTutor::HandleGameRestored>(globalEvents->GameRestored, this);
    hub.Add<&BoosterButtonTutor::CloseHint>(globalEvents->GameComplete, this);
}

void BoosterButtonTutor::OnDisabled() {
    hub.Clear();
    CloseHint();
}

void BoosterButtonTutor::CheckStartTutor() { Start(allBoosters); }

// A booster without a config gets no hint, so GetText() can read the config unchecked.
bool BoosterButtonTutor::CheckTutor(GlobalAbilityEnum booster) {
    const auto boosters = game->GetSystem<battle::BoostersSystem>();
    return boosters->FindConfig(booster) && Start(booster);
}

bool BoosterButtonTutor::Start(GlobalAbilityEnum booster) {
    // The order matters: without an account IsEditor() is true, and the stored flag mustn't be
    // read.
    if (game->IsComplete() || networkBroker->IsEditor() || networkBroker->GetCachedBool(GetKey(booster)))
        return false;
    // A new request replaces one that still waits. The replaced hint isn't lost, because its flag
    // isn't stored yet.
    explaining.Stop();
    explaining = engine::StartRoutine(*this, Explain(booster));
    return true;
}

engine::Routine BoosterButtonTutor::Explain(GlobalAbilityEnum booster) {
    // Waits at least one frame, then until nothing else holds the battle. Starting during another
    // pause would let HandleHintClosed() end that pause too early.
    do co_await engine::NextFrame();
    while ((game->Restored && !restoreComplete) || game->IsPaused() || game->PauseServices);
    // The battle may have ended since Start() checked it.
    if (game->IsComplete()) co_return;
    game->SetPaused(true);
    Open(booster);
    back->Show(true);
    // Stored when the hint opens, not when it is requested, so a wait that is cut short leaves the
    // hint for another time.
    networkBroker->SetCached(GetKey(booster), true);
}

std::string BoosterButtonTutor::GetText(GlobalAbilityEnum booster) const {
    const auto boosters = game->GetSystem<battle::BoostersSystem>();
    const bool isTip = booster != allBoosters;
    const std::string term = isTip ? std::string(base::EnumName(booster)) : startHint;
    const float seconds = isTip ? boosters->FindConfig(booster)->DurationSeconds() : 0;
    // Rounds to whole seconds: 7.6 becomes "8". The general hint passes 0.
    return foundation::Terms::Say("BOOSTERS_HINTS/" + term, "{time}", std::to_string(std::lrint(seconds)));
}

void BoosterButtonTutor::Open(GlobalAbilityEnum booster) {
    const bool isTip = booster != allBoosters;
    hint = &TextHint::Create(tipTarget.Get(), ownerArea.Get());
    hint->BubbleHideEvent.Add<&BoosterButtonTutor::HandleHintClosed>(this);
    hint->blockHide = isTip;
    // The hint about a single booster locks everything but the button, so that a tap on it uses the booster.
    hint->GetLock().EnableLock(isTip ? &tipTarget->GetSceneObject() : nullptr, *tipTarget, {}, true,
                               {this, [this] { CloseHint(); }});
    hint->TextShowed.Set(hint.Get(), [hint = hint] {
        engine::CallLater(
            hint.Get(), secondsBeforeTap, [hint] { hint->GetLock().Unlock(); }, true);
    });
    hint->Set(GetText(booster), true);
    if (!isTip) hint->ShowBoosters();
    hint->Open();
}

void BoosterButtonTutor::CloseHint() {
    if (hint) hint->CloseHint();
}

void BoosterButtonTutor::HandleHintClosed() {
    // Cleared first, so that a later CloseHint() finds nothing to close.
    hint = nullptr;
    back->Hide(true);
    if (game->IsValid) game->SetPaused(false);
}

}  // namespace battle_ui
