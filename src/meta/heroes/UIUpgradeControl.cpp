/*
 * Runs a card that unlocks or upgrades one hero, with the view, numbers and lock panels all fed
 * from the shared heroData. An upgrade returns through EventHeroUpgraded to OnUpgraded(), which
 * counts up the stats; their end starts the count of the power, and its end brings back the
 * bonuses. An unlock goes through a server request to AnimateUnlock() and ends in ShowUnlocked().
 * Both animations share animationSequence, so one replaces the other. Enabling the card or giving
 * it focus calls Refresh() to catch up with changes made elsewhere.
 */
#include "meta/heroes/UIUpgradeControl.h"

#include "base/text/EnumNames.h"
#include "battle/modes/Constants.h"
#include "engine/routines/Routines.h"
#include "engine/text/Localization.h"
#include "engine/tweens/Shortcuts.h"
#include "engine/types/DefineType.h"
#include "foundation/SceneHelpers.h"
#include "foundation/formatting/Terms.h"
#include "meta/heroes/AbilityFormatter.h"
#include "meta/heroes/HeroEffects.h"
#include "meta/heroes/HeroSkins.h"
#include "meta/heroes/Teasers.h"
#include "meta/map/MapExpander.h"
#include "meta/rewards/UIChestsControl.h"
#include "meta/tutorial/TutorialMenu.h"
#include "meta/tutorial/TutorialUIUpgradeControl.h"
#include "net/account/Account.h"
#include "net/analytics/AnalyticsManager.h"
#include "net/heroes/HeroExtension.h"
#include "net/heroes/HeroManager.h"
#include "net/link/TCPConnection.h"
#include "net/requests/ProfileRequests.h"
#include "net/store/CampaignHeroOffer.h"
#include "net/tutorial/TutorialManager.h"
#include "ui/controls/BubbleBase.h"
#include "ui/controls/FlowTooltip.h"
#include "ui/controls/FlowTooltipBase.h"
#include "ui/controls/RectTransformExtension.h"
#include "ui/dialogs/UIControlStack.h"
#include "widgets/INavigation.h"

using battle::Hero;
using foundation::SetActiveIfNot;
namespace HeroExtension = net::HeroExtension;

namespace meta {

ENGINE_TYPE(UIUpgradeControl);

namespace {

const net::Campaign::Tower* FindLockTower(const Hero& hero) {
    // Null if no tower holds the hero, so callers have to check before they describe the lock or
    // move the map.
    return net::Account::Instance->campaign->GetLockedHeroTower(base::EnumName(hero.heroType));
}

std::optional<std::string> DescribeLock(const Hero& hero) {
    if (hero.IsLockOnChallenge)
        return foundation::Terms::Translate("HINTS/LOCK_BY_CHALLENGE", "{level}",
                                            std::to_string(hero.TowerIndex + 1));
    // TowerIndex counts from 0, so it is the number of the previous tower, which has to be won first.
    return foundation::Terms::Translate(ui::FlowTooltip::HINT_LOCK_BY_CAMPAIGN, "{level}",
                                        std::to_string(hero.TowerIndex));
}

}  // namespace

// ---- The hero.

UIUpgradeControl* UIUpgradeControl::Open(std::shared_ptr<Hero> hero, bool isButtonForward) {
    ui::UIControlStack& stack = *ui::UIControlStack::GetActive();
    // Keeps a single card of this kind open: the previous one goes without animation before the
    // new one is shown.
    if (auto* const other = stack.GetControl<UIUpgradeControl>()) other->Hide(false);
    return stack.Show<UIUpgradeControl>(ui::DialogMode::PopupWithPanel, [&](UIUpgradeControl& card) {
        card.Initialize(std::move(hero), isButtonForward);
    });
}

void UIUpgradeControl::Initialize(std::shared_ptr<Hero> hero, bool isButtonForward) {
    // Must be set before OnStart(), which passes the hero to the tutorial. OnEnabled() may run
    // earlier and then only subscribes.
    heroData = std::move(hero);
    heroUpgrader.ChangeHero(heroData);
    heroView->Initialize(heroData, *GetSceneObject().FindComponentAbove<engine::Canvas>(),
                         heroData->skin.empty());
    titleText->SetText(HeroExtension::GetLocalizedName(*heroData));
    ShowLock(isButtonForward);
    ShowHero();
}

void UIUpgradeControl::ShowHero() {
    upgradeBotPanel->UpdateState(*heroData);
    ShowLevel();
    ShowCounters(false);
    ShowPower(false);
    ShowAbility();
}

void UIUpgradeControl::ShowLock(bool isButtonForward) {
    const bool isLocked = heroData->IsLocked();
    const bool isFree = HeroExtension::IsUnlockAvailable(*heroData);
    SetActiveIfNot(hintLockObject.Get(), isLocked);
    SetActiveIfNot(unlockPanel.Get(), isLocked);
    SetActiveIfNot(upgradePanel.Get(), !isLocked);
    // A locked hero stands on the gray platform, except when this card can free them right now:
    // isFree is true and the button doesn't lead forward.
    SetActiveIfNot(grayPlatform.Get(), isLocked && (isButtonForward || !isFree));
    abilityOnLockText->GetSceneObject().SetActive(isLocked);
    // The rest only concerns the unlock panel, which is hidden for a hero who is free.
    if (!isLocked) return;
    unlockButton->GetSceneObject().SetActive(!isButtonForward);
    forwardButton->GetSceneObject().SetActive(isButtonForward);
    imageGreenButtonUnlock->SetActive(isFree);
    imageBlueButtonUnlock->SetActive(!isFree);
    // Without a tower there is no lock to describe, so the text stays as it is.
    if (!FindLockTower(*heroData)) return;
    const auto text = isFree ? engine::Engine::Get().localization.Translate("HERO_UPGRADE/CAPTIVE")
                             : DescribeLock(*heroData);
    if (text) hintLockText->SetText(*text);
}

// Levels count from 0 but are shown from 1: level 4 gives "5". A placeholder with level -1 is
// shown as "1", too.
void UIUpgradeControl::ShowLevel() { levelText->SetText(std::to_string(std::max(heroData->level, 0) + 1)); }

void UIUpgradeControl::ShowCounters(bool isUpgrading) { paramsControl->UpdateData(*heroData, isUpgrading); }

void UIUpgradeControl::ShowPower(bool animate) { power->ShowPower(*heroData, animate); }

void UIUpgradeControl::ShowAbility() {
    const auto config = net::Account::Instance->CreateConfig(*heroData);
    abilityView->UpdateData(*config);
    abilityOnLockText->SetText(AbilityFormatter::DescribeAbility(*config, heroData->IsLocked()));
    // At most one of the three labels is visible, and below 3 there is none.
    const int32_t quality = battle::Constants::GetAbilityIndex(config->AbilityPower);
    SetActiveIfNot(epicTextObject.Get(), quality == 3);
    SetActiveIfNot(legendaryTextObject.Get(), quality == 4);
    SetActiveIfNot(legendTextObject.Get(), quality == 5);
}

// ---- Upgrades.

void UIUpgradeControl::UIUpgradeClick() {
    // Ends counts of the previous upgrade and shows the final numbers, so that quick clicks don't
    // start from values in between. No second callback is passed, because the result arrives
    // through EventHeroUpgraded.
    power->Complete();
    paramsControl->Complete();
    ShowCounters(false);
    ShowPower(false);
    heroUpgrader.Upgrade({this, [this] { PlayClickEffects(); }}, {});
}

void UIUpgradeControl::PlayClickEffects() {
    effectPlayer->Play(upgradeClickClip.Get());
    // Kept so that OnHide() can stop effects that are still running.
    sparks.emplace_back(HeroEffects::Play(clickUpgrade, heroView->ModelPoint()));
}

// The upgrade may have been requested by another card that was closed before the server replied.
void UIUpgradeControl::OnUpgraded(Hero& hero) {
    if (&hero != heroData.get()) return;
    // The power still holds the values from before the upgrade, since ShowPower() only follows
    // after the stats. With 120 and 150 the message says "+30"; after ShowPower() this would be
    // the gain of the next upgrade.
    const int32_t gain = power->Delta();
    ShowLevel();
    upgradeBotPanel->UpdateState(*heroData);
    // Starts the chain of counts that continues in OnStatsCounted() and OnPowerCounted().
    ShowCounters(true);
    ShowAbility();
    power->FlyMessagePower(gain, false);
    if (heroView->Upgrade()) AnimateUpgrade();
}

// The power is counted up after the other values.
void UIUpgradeControl::OnStatsCounted(bool) { ShowPower(true); }

void UIUpgradeControl::OnPowerCounted(TextWithBonus&) {
    // During the counts the bonuses ran down to 0; now they rise to the gains of the next level.
    // Completed is raised only by the counter of the number, so this doesn't start the chain
    // again.
    power->PrepareCounterNext();
    paramsControl->PrepareCounterNext();
}

void UIUpgradeControl::AnimateUpgrade() {
    constexpr float wait = 2;
    // Ends an earlier skin change that is still waiting, so that the skin and its message don't
    // come twice.
    animationSequence.Kill();
    animationSequence = engine::CallLater(this, wait, [this] {
        heroView->ChangeSkin(HeroView3D::ChangeSkinTime);
        effectPlayer->Play(skinSwitchClip.Get());
        power->FlyMessageNewSkin();
    });
}

// ---- Unlocking.

void UIUpgradeControl::UIUnlockClick() {
    // The hero may have been unlocked on another card, so only update this one.
    if (!heroData->IsLocked()) return Refresh();
    if (!HeroExtension::IsUnlockAvailable(*heroData)) {
        // Explains the lock instead of sending a request that can't succeed yet. Without a tower
        // there is nothing to say.
        const auto text = FindLockTower(*heroData) ? DescribeLock(*heroData) : std::nullopt;
        if (text) ui::FlowTooltip::ShowHint(*text, {}, false);
        return;
    }
    // A click while a request is running is ignored, so a double click doesn't send a second
    // unlock.
    if (net::TCPConnection::Instance->HasAnyRequests()) return;
    unlockClickFX->GetSceneObject().SetActive(true);
    unlockClickFX->Play();
    // With the new effect nothing more is played here; it starts in AnimateUnlock(), after the
    // reply.
    if (!isNewEffectVersion) PlayClickEffects();
    // From here on, hiding the card no longer runs the action that was planned for it.
    ActionStartHide.Clear();
    net::ServerRequest::UnlockHero(heroData, {this, [this] { AnimateUnlock(); }},
                                   {this, [this] {
                                        // Unlock the hero even if the server refuses: the tutorial waits for
                                        // the animation. The server's next profile corrects it.
                                        if (auto* const tower = HeroExtension::GetLockTower(*heroData))
                                            tower->SetHero(nullptr);
                                        heroData->InternalUnlock();
                                        AnimateUnlock();
                                    }});
}

void UIUpgradeControl::AnimateUnlock() {
    // A higher speed shortens the times that are divided by it, while shift, fadeTime and last
    // stay fixed.
    constexpr float speed = 1.5f, length = 4.133f / speed, shift = 1;
    constexpr float fadeStart = 0.75f / speed, fadeTime = 0.25f, skinTime = shift + speed * 2;
    constexpr float rest = 1.35f / speed, last = 0.2f;
    // The offers are also updated here, because no reply does so if the server has refused.
    net::CampaignHeroOffer& offers = *net::Account::Instance->offerManager;
    offers.UnlockHero(*heroData);
    offers.UpdateState();
    ShowLevel();
    SetActiveIfNot(hintLockObject.Get(), false);
    // The panel must not take another click while it fades.
    cgUnlockPanel->SetInteractable(false);
    if (isNewEffectVersion) PlayUnlockEffects();
    animationSequence.Kill();
    // The panel fades from 0.5 to 0.75 seconds, the skin changes at about 1.76, ShowUnlocked()
    // follows at 3.66 and the view is unlocked at 3.86. The fade and the skin change lie inside
    // the first interval of 2.76 seconds, so they don't delay what is appended after it.
    animationSequence = engine::MakeSequence()
                            .AppendInterval(length)
                            .Insert(fadeStart, engine::TweenAlpha(cgUnlockPanel, 0, fadeTime))
                            .InsertCallback(length - shift, this,
                                            [this] {
                                                heroView->ChangeSkin(skinTime);
                                                effectPlayer->Play(skinSwitchClip.Get());
                                            })
                            .AppendInterval(rest)
                            .AppendCallback(this, [this] { ShowUnlocked(); })
                            .AppendInterval(last)
                            .AppendCallback(this, [this] { heroView->Unlock(); });
}

void UIUpgradeControl::PlayUnlockEffects() {
    effectPlayer->Play(upgradeClickClip.Get());
    engine::SceneObject& effect = engine::Instantiate(clickUpgrade_v2, heroView->ModelPoint());
    constexpr float speed = 2.25f;
    for (auto* const particles : effect.FindComponentsBelow<engine::ParticleSystem>())
        particles->simulationSpeed = speed;
}

void UIUpgradeControl::ShowUnlocked() {
    // This also hides the unlock panel, by which Refresh() recognizes an unlock that hasn't been
    // shown yet.
    ShowLock(false);
    ShowHero();
    if (tutorial) tutorial->PointAtClose();
    upgradePanelShowSequence->Play(false);
    // For a new hero the whole power is the gain. ShowHero() has to come first, because it sets
    // CurrValue.
    power->FlyMessagePower(power->CurrValue, false);
}

// ---- Preview of skins.

void UIUpgradeControl::UIShowNextSkinClick() {
    // Tells OnEnabled() that the panels are hidden, in case the card is disabled before the
    // preview ends.
    isPreviewed = true;
    heroView->ShowNextSkin(false);
    SetStatsShown(false);
    effectPlayer->Play(upgradeEffectClip.Get());
    // Read after ShowNextSkin(), so the index is that of the skin now on view.
    upgradeBotPanel->ShowDemo(HeroSkins::GetLevelBySkinIndex(heroView->CurrentSkinIndex()));
    // Each click starts the 3 seconds again, so stepping through several skins ends in a single
    // return.
    preview.Stop();
    preview = engine::StartRoutine(*this, [this] { return CancelPreview(); });
    REPORT(UIClick, "ShowNextSkin");
}

engine::Routine UIUpgradeControl::CancelPreview() {
    constexpr float interval = 3;
    co_await engine::Seconds(interval);
    // True goes back to the current skin, while the click handler passes false to go one further.
    heroView->ShowNextSkin(true);
    EndPreview(true);
    effectPlayer->Play(upgradeEffectClip.Get());
    widgets::HintBase::Clear();
    ui::BubbleBase::Clear();
}

void UIUpgradeControl::EndPreview(bool animated) {
    isPreviewed = false;
    upgradeBotPanel->HideDemo(animated);
    SetStatsShown(true);
}

void UIUpgradeControl::SetStatsShown(bool isShown) {
    constexpr float seconds = 0.25f;
    for (const engine::Ref<engine::CanvasGroup> group :
         {cgParamsControlContainer, cgAbilityContainer, engine::Ref(&upgradeBotPanel->MainContainerCG())}) {
        engine::TweenAlpha(group, isShown ? 1 : 0, seconds);
        // A transparent group would still catch clicks, so they are switched off with it. This
        // takes effect at once, while the fade needs a quarter of a second.
        group->SetBlocksRaycasts(isShown);
    }
}

// ---- Other screens.

void UIUpgradeControl::UITeaserClick() { Teasers::Play(heroData->heroType); }

void UIUpgradeControl::UIForwardClick() {
    const net::Campaign::Tower* const tower = FindLockTower(*heroData);
    // The card stays open if the tower is still in the clouds, because the map has nothing to show
    // there yet.
    if (tower && MapExpander::Instance && MapExpander::Instance->IsInClouds(*tower)) {
        ui::FlowTooltip::ShowHint("HINTS/BEYOND_CLOUDS");
        return;
    }
    Hide(false);
    if (const auto navigation = foundation::ObjectExtensions::Find<widgets::INavigation>())
        navigation->GoToMapWindow();
    // A hero without a tower still leads to the map, just not to a place on it.
    if (tower && MapExpander::Instance) MapExpander::Instance->MoveToTower(*tower, true);
}

void UIUpgradeControl::UIOpenChestControl() { UIChestsControl::OpenWindow(); }

// ---- Hints.

void UIUpgradeControl::UIAbilityClick() {
    const auto config = net::Account::Instance->CreateConfig(*heroData);
    Explain(AbilityFormatter::DescribeAbility(*config, heroData->IsLocked()), abilityAnchor);
}

void UIUpgradeControl::ExplainTerm(std::string_view term, const engine::Ref<engine::RectTransform>& anchor) {
    Explain(foundation::Terms::Say(term), anchor);
}

void UIUpgradeControl::Explain(const std::string& text, const engine::Ref<engine::RectTransform>& anchor) {
    // A click on a card that is already hidden must not open a hint that would outlast it.
    if (IsHidden()) return;
    // Only the hint for the power uses the bottom variant.
    engine::Instantiate(anchor == powerAnchor ? bottomHint : topHint)
        .Initialize(text, ui::RectTransformExtension::GetScreenRectWithPadding(*anchor), false);
}

// ---- Lifetime.

void UIUpgradeControl::OnStart() {
    paramsControl->Completed.Add<&UIUpgradeControl::OnStatsCounted>(this);
    power->Completed.Add<&UIUpgradeControl::OnPowerCounted>(this);
    tutorial = TutorialUIUpgradeControl::Create(*this, *heroData);
}

void UIUpgradeControl::OnShow(bool animated) {
    UIControl::OnShow(animated);
    if (animated) heroView->AnimateHeroVisibility(true);
}

void UIUpgradeControl::OnHide(bool animated) {
    UIControl::OnHide(animated);
    // Stop the upgrade or unlock animation: its new skin would show the hero again while the card fades.
    animationSequence.Kill();
    if (animated) heroView->AnimateHeroVisibility(false);
    // Stop the upgrade effects, otherwise they would go on over other screens and around the next hero.
    for (auto& running : std::exchange(sparks, {})) HeroEffects::Stop(running);
    ui::FlowTooltip::Clear();
    ui::FlowTooltipBase::Clear();
    // Emptied before the call, so the action runs once, even if it leads to another hide.
    std::exchange(ActionStartHide, {})();
}

// When the player returns from a teaser, the hero has the current skin again, so the preview has to end.
void UIUpgradeControl::OnEnabled() {
    net::HeroManager::EventHeroUpgraded.Add<&UIUpgradeControl::OnUpgraded>(this);
    if (!heroData) return;
    // OnDisabled() stops the preview routine before it can reset the flag or show the panels
    // again.
    if (isPreviewed) EndPreview(false);
    Refresh();
}

void UIUpgradeControl::OnFocusChanged(bool isActiveFocus) {
    UIControl::OnFocusChanged(isActiveFocus);
    if (isActiveFocus && heroData) Refresh();
}

// Updates the card, because another screen may have changed or unlocked the hero.
void UIUpgradeControl::Refresh() {
    // A free hero with the unlock panel still active means that the card hasn't shown the unlock
    // yet.
    const bool isJustFreed = !heroData->IsLocked() && unlockPanel->IsActive();
    if (!isJustFreed) return ShowHero();
    // If the hero was unlocked on this card, the running animation will call ShowUnlocked().
    if (animationSequence.IsActive()) return;
    // ShowUnlocked() only updates the panels, so the hero view has to be brought up to date here.
    heroView->ChangeHero(heroData);
    ShowUnlocked();
}

void UIUpgradeControl::OnDisabled() {
    // Upgrades that happen while the card is disabled are picked up by Refresh() in OnEnabled().
    net::HeroManager::EventHeroUpgraded.Remove<&UIUpgradeControl::OnUpgraded>(this);
    preview.Stop();
    animationSequence.Kill();
}

void UIUpgradeControl::OnDestroyed() {
    // The tutorial made in OnStart() has its own scene object, which is removed together with the
    // card.
    if (tutorial) engine::Destroy(&tutorial->GetSceneObject());
    if (TutorialMenu::Instance && net::TutorialManager::IsTutorialActive())
        TutorialMenu::Instance->ForceUpdateState();
    UIControl::OnDestroyed();
}

}  // namespace meta
