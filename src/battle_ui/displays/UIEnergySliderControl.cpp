/*
 * Shows the squad's energy twice, as a continuous fill and as three sections, by reading it anew
 * on each update during play. A change in the number of lit sections triggers the sound and the
 * flash. Used abilities arrive as global events and switch between the normal, triple and infinite
 * icons, and a delayed call ends the infinite state. The mark at the end is a separate component
 * that fades between two images.
 */
#include "battle_ui/displays/UIEnergySliderControl.h"

#include "engine/tweens/Shortcuts.h"
#include "engine/types/DefineType.h"

using battle::FP;
using battle::GlobalAbilityEnum;
using engine::Ease;

namespace battle_ui {

ENGINE_TYPE(UIEnergySliderControl);
ENGINE_TYPE(UIEnergySliderMark);

namespace {

constexpr float fadeTime = 0.35f;

}  // namespace

void UIEnergySliderControl::OnCreated() {
    foundation::ObjectExtensions::Inject(*this);
    heroSpellAvailableSystem = game->GetSystem<presentation::HeroSpellAvailableSystem>();
    manaSystem = game->GetSystem<battle::ManaSystem>();
    gameAbilitySystem = game->GetSystem<battle::GameAbilitySystem>();
    // This subscription lasts from creation to destruction, not just while the bar is enabled, so
    // the handler has to check for itself whether the bar is visible.
    globalEvents->GlobalAbilityUsed.Add<&UIEnergySliderControl::HandleUsedGlobalAbility>(this);
}

void UIEnergySliderControl::OnDestroyed() {
    globalEvents->GlobalAbilityUsed.Remove<&UIEnergySliderControl::HandleUsedGlobalAbility>(this);
    for (const engine::Tween& tween : {delayedCall, tweener, infiniteTween, shaking}) tween.Kill();
    boostEnergy->Destroy();
    UIControl::OnDestroyed();
}

void UIEnergySliderControl::OnEnabled() {
    UIControl::OnEnabled();
    SetFill();
    InitPartSliderProgress();
    // The order matters here. InitPartSliderProgress has set the icons from the old isX3, which
    // this call corrects. It also hides the infinite icon, so the infinite state must be applied
    // after it.
    EnergyIconMode(gameAbilitySystem && gameAbilitySystem->HasEnergyX3, false);
    if (!heroSpellAvailableSystem ||
        !heroSpellAvailableSystem->GetActiveBoosters().contains(GlobalAbilityEnum::InfinityEnergy))
        return;
    SetColor(State::infinity, false);
    // The remaining time is used, so a bar that is enabled halfway through the effect still ends
    // it on time.
    EndInfinityIn(manaSystem->GetInfinityEnergyTime());
}

void UIEnergySliderControl::OnDisabled() {
    // A flash cut off here may leave its highlight on. InitPartSliderProgress hides it when the
    // bar is enabled again.
    tweener.Kill();
    infiniteTween.Kill();
    UIControl::OnDisabled();
}

FP UIEnergySliderControl::CurrentEnergy() const {
    return manaSystem ? manaSystem->GetCurrentEnergy() : MaxEnergy();
}

int32_t UIEnergySliderControl::CountSections() const {
    // At full energy the quotient is 1, which gives all three sections. A battle without a mana
    // system gets the same result.
    return (CurrentEnergy() / MaxEnergy() * SECTIONS_COUNT).AsInt();
}

void UIEnergySliderControl::SetFill() {
    progressImageRect->SetSize(0, content->GetSize().x * (CurrentEnergy() / MaxEnergy()).AsFloat());
}

void UIEnergySliderControl::OnUpdate() {
    const bool isRunning = game->GamePlaying && !game->IsPaused();
    // The delayed call follows the state of the game, and the comparison avoids repeating Play or
    // Pause on each update.
    if (delayedCall.IsActive() && delayedCall.IsPlaying() != isRunning)
        isRunning ? delayedCall.Play() : delayedCall.Pause();
    if (!game->GamePlaying || CurrentEnergy() < 0) return;
    SetFill();
    UpdatePartSliderProgress();
}

void UIEnergySliderControl::InitPartSliderProgress() {
    const int32_t count = CountSections();
    for (int32_t i = 0; i < SECTIONS_COUNT; i++) {
        // The sections are set directly, so the next update finds none that is newly lit and stays
        // silent, even if lastCastCount is out of date.
        sections[i]->SetActive(i < count);
        sectionsHighlight[i]->GetSceneObject().SetActive(false);
    }
    SetColor(State::normal, true);
}

void UIEnergySliderControl::UpdatePartSliderProgress() {
    const int32_t count = CountSections();
    // The initial -1 matches no real count, so the first update gets through.
    if (count == lastCastCount) return;
    lastCastCount = count;
    // The previous flash is ended first, because Flash starts no new one while tweener is active.
    tweener.Kill(true);
    for (int32_t i = 0; i < count; i++) {
        // When the count rises from 1 to 3, section 0 is skipped here, while sections 1 and 2
        // light up and each play the clip.
        if (sections[i]->IsActive()) continue;
        Play(getManaClip);
        sections[i]->SetActive(true);
        Flash(i);
    }
    for (int32_t i = count; i < SECTIONS_COUNT; i++) {
        sections[i]->SetActive(false);
        sectionsHighlight[i]->GetSceneObject().SetActive(false);
    }
}

// Flashes at half opacity. If several sections light up together, only the first one flashes.
void UIEnergySliderControl::Flash(int32_t section) {
    const engine::Ref highlight = sectionsHighlight[section];
    highlight->GetSceneObject().SetActive(true);
    // Set before the early return, so that a section that doesn't flash keeps an invisible
    // highlight.
    highlight->SetAlpha(0);
    if (tweener.IsActive()) return;
    tweener = engine::TweenValue(this, 0, 1, 2 * fadeTime, [highlight](float share) {
                  // The opacity rises and falls in a triangle: a share of 0.25 gives 0.25, 0.5
                  // gives the peak of 0.5, and 0.75 gives 0.25 again.
                  if (highlight) highlight->SetAlpha(share < 0.5f ? share : 1 - share);
              }).SetEase(Ease::Linear);
    tweener.OnComplete(this, [highlight] {
        if (highlight) highlight->GetSceneObject().SetActive(false);
    });
}

void UIEnergySliderControl::EnergyIconMode(bool value, bool isAnimation) {
    if (isAnimation)
        boostEnergy->Animate(true);
    else
        boostEnergy->GetSceneObject().SetActive(value);
    // Remembered so that SetColor knows which icon to bring back when infinite energy ends.
    isX3 = value;
    energyX3->Toggle(isX3, isAnimation);
    energyX1->Toggle(!isX3, isAnimation);
    energyInfinite->Hide(false);
}

void UIEnergySliderControl::SetColor(State state, bool isAnimation) {
    infiniteTween.Kill();
    const bool isInfinite = state == State::infinity;
    energyX3->Toggle(!isInfinite && isX3, isAnimation);
    energyX1->Toggle(!isInfinite && !isX3, isAnimation);
    energyInfinite->Toggle(isInfinite, isAnimation);
    if (isInfinite) energyInfiniteProgress->GetSceneObject().SetActive(true);
    // The infinite fill grows from 0 to 1 on entering the state and shrinks from 1 to 0 on leaving
    // it.
    const float start = isInfinite ? 0.0f : 1.0f;
    infiniteTween = engine::TweenValue(this, start, 1 - start, fadeTime, [this](float amount) {
                        energyInfiniteProgress->SetFillAmount(amount);
                    }).SetEase(Ease::InExpo);
    if (!isInfinite)
        infiniteTween.OnComplete(this, [this] { energyInfiniteProgress->GetSceneObject().SetActive(false); });
    // Without animation the same tween jumps to its end, so both ways reach the same final fill.
    if (!isAnimation) infiniteTween.Complete();
}

void UIEnergySliderControl::EndInfinityIn(float seconds) {
    // Using the ability again replaces the pending end, which would otherwise cut the new effect
    // short.
    delayedCall.Kill();
    delayedCall = engine::CallLater(this, seconds, [this] { SetColor(State::normal, true); });
}

void UIEnergySliderControl::Shake() {
    using engine::RectTransform;
    // The punch works on the current position, so a running shake is finished before another
    // begins.
    shaking.Kill(true);
    shaking = engine::Engine::Get().tweens.Punch(&GetRect(), &RectTransform::GetAnchoredPosition,
                                                 &RectTransform::SetAnchoredPosition, {40, 0}, 0.4f, 5);
}

void UIEnergySliderControl::HandleUsedGlobalAbility(GlobalAbilityEnum ability, battle::BoosterConfig config) {
    // A hidden bar can skip the event, because OnEnabled reads the active boosters from the
    // systems.
    if (!GetSceneObject().IsActiveInHierarchy()) return;
    if (ability == GlobalAbilityEnum::InfinityEnergy && config.DurationTicks > 0) {
        SetColor(State::infinity, true);
        EndInfinityIn(config.DurationSeconds());
    }
    if (ability == GlobalAbilityEnum::EnergyX3) EnergyIconMode(true, true);
}

// When animated, both images are visible during the change, and the one no longer needed is turned
// off at the end. The highlight shrinks to its normal size as it appears, and grows to maxScale as
// it vanishes.
void UIEnergySliderMark::Highlight(bool on, bool isAnimation) {
    isHighlight = on;
    tweener.Kill();
    imageBack->GetSceneObject().SetActive(isAnimation || !on);
    imageHighlight->GetSceneObject().SetActive(isAnimation || on);
    if (!isAnimation) {
        // Alpha and scale are reset even when turning off, to undo what an interrupted animation
        // left behind.
        imageHighlight->SetAlpha(1);
        imageHighlight->GetTransform().SetLocalScale(glm::vec3(1));
        return;
    }
    tweener = engine::TweenScale(&imageHighlight->GetTransform(), on ? 1 : maxScale, fadeTime);
    tweener.OnUpdate(this, [this, on] {
        // Opacity follows the elapsed time: after 0.175 of 0.35 seconds the highlight is half
        // visible in either direction.
        const float share = tweener.GetElapsed() / fadeTime;
        imageHighlight->SetAlpha(on ? share : 1 - share);
    });
    tweener.OnComplete(this,
                       [this, on] { (on ? imageBack : imageHighlight)->GetSceneObject().SetActive(false); });
}

}  // namespace battle_ui
