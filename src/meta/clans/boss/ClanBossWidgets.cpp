/*
 * Draws the parts of the clan boss screens: an animated health bar, list rows, a card hint, and
 * the buttons around the next battle. Rows and buttons look up the boss event afresh on each
 * update instead of keeping it, so they follow the account and have to cope with a missing event.
 * A row takes its member from the list model, and asks the event for the order by damage or for
 * the prize. The ad button goes through two callbacks, first the ad and then the bonus, before its
 * caller continues.
 */
#include "meta/clans/boss/ClanBossWidgets.h"

#include <fmt/format.h>

#include <algorithm>

#include "battle/modes/Constants.h"
#include "engine/tweens/Shortcuts.h"
#include "engine/types/DefineType.h"
#include "foundation/formatting/Terms.h"
#include "foundation/formatting/Utils.h"
#include "foundation/injection/IoCContainer.h"
#include "meta/profile/OpenProfile.h"
#include "net/account/Account.h"
#include "net/account/Profile.h"
#include "net/ads/AdsBonuses.h"
#include "net/events/ClanBossEvent.h"
#include "net/shell/IRewardedAds.h"
#include "ui/controls/FlowTooltip.h"
#include "ui/controls/NameValidators.h"
#include "widgets/BrakkaConstants.h"

using foundation::ObjectExtensions::Find;
using net::Account, net::AdsBonuses, net::ClanBossEvent;

namespace meta {

ENGINE_TYPE(ClanBossProgressBar);
ENGINE_TYPE(ClanBossItem);
ENGINE_TYPE(ClanBossRewardHint);
ENGINE_TYPE(ClanBossAdButton);
ENGINE_TYPE(ClanBossContinueButton);
ENGINE_TYPE(ClanBossArrow);

namespace {

// Null without an account or without an event, so callers check it. The shared pointer keeps the
// event alive while a caller works with it.
std::shared_ptr<ClanBossEvent> FindBossEvent() {
    return Account::Instance ? Account::Instance->clanBossEvent : nullptr;
}

// The sprite tag lets a text field draw the card inline. GetAbilityIndex has to give a valid
// position in AbilityCardsSprites for this power.
std::string CardOf(int32_t power) {
    return fmt::format("<sprite name=\"{}\">", battle::Constants::AbilityCardsSprites[static_cast<size_t>(
                                                   battle::Constants::GetAbilityIndex(power))]);
}

bool IsAdFightWanted(const ClanBossEvent* boss) {
    return boss && boss->Tickets == 0 && boss->IsPlayerFightOnCooldown() &&
           boss->State() == ClanBossEvent::EventState::ACTIVE && AdsBonuses::ClanBossFight.IsAvailable();
}

}  // namespace

// ---- The health bar.

void ClanBossProgressBar::Animate(const Data& from, const Data& to, bool inverse) {
    UIProgressBarWithLevel::Animate(from, to, inverse);
    // A fall in level can't be animated by the steps below, which only count upwards, so the bar
    // jumps to its new value and completes at once.
    if (to.Level < from.Level) {
        UpdateProgressInstant(to.Value, to.MaxValue, false);
        return Completed();
    }
    const engine::Sequence steps = engine::MakeSequence();
    if (to.Level == from.Level) {
        steps.Append(AnimateIncrement());
    } else {
        // From level 3 to 6: finish the bar of 3, then reset and run it in full for 4 and for 5,
        // then reset and move to the final value in 6. The reset comes before each level-up, so
        // that each level starts with a fresh bar.
        constexpr float full = DURATION_ANIMATION_FULL_CICLE;
        const auto reset = [&] { steps.AppendCallback(this, [this, inverse] { SetZeroInstant(inverse); }); };
        steps.Append(AnimateBegin(full, inverse));
        for (int32_t level = from.Level + 1; level < to.Level; level++) {
            reset();
            steps.Append(ActionEventLevelUp(level)).Append(AnimateFullFill(full, inverse));
        }
        reset();
        steps.Append(ActionEventLevelUp(to.Level)).Append(AnimateFinal(full, inverse));
    }
    // Completion is reported only after the last step. The sequence is stored in the member as
    // well, since the local handle ends here.
    steps.OnComplete(this, [this] { Completed(); });
    sequence = steps;
}

// ---- The lists.

void ClanBossItem::UpdateData(const net::ModelItem& model) {
    player = std::dynamic_pointer_cast<const net::ClanBossPlayerData>(model.data);
    // Without a profile the row keeps its old texts, but player has already changed. UIClick
    // therefore repeats this check.
    if (!player || !player->Profile) return;
    const net::Profile& profile = *player->Profile;
    avatar->SetAvatar(profile.avatar);
    nameText->SetText(profile.name);
    profile.AdjustTextForList(nameText);
    UpdateBackground(profile.IsMy());
    const auto boss = FindBossEvent();
    type == Type::damage ? ShowDamage(boss.get()) : ShowRoll(boss.get());
}

void ClanBossItem::ShowDamage(const ClanBossEvent* boss) {
    constexpr int64_t shortLimit = 100'000;
    // A MaximumAttempts of -1 marks the leader instead of a number of rolls, so the leader gets
    // the top mark and the others get a count such as X2.
    constexpr int32_t first = -1;
    const bool isActive = boss && boss->State() == ClanBossEvent::EventState::ACTIVE;
    topObject->SetActive(isActive && player->MaximumAttempts == first);
    attempsObject->SetActive(isActive && player->MaximumAttempts != first);
    attempsCount->SetText(fmt::format("X{}", player->MaximumAttempts));
    valueText->SetText(foundation::Utils::FormatShortValue(player->Damage, shortLimit));
    if (!boss) return;
    const auto ordered = boss->GetPlayersOrderedByDamage();
    const auto place = std::ranges::find(ordered, player->GetID(), &net::ClanBossPlayerData::GetID);
    // Places count from 0 here. A member who isn't in the ordered list gets the position after the
    // last one.
    UpdatePlace(static_cast<int32_t>(place - ordered.begin()));
}

void ClanBossItem::ShowRoll(const ClanBossEvent* boss) {
    constexpr int32_t passed = -1;
    // The result has three cases: empty shows the dice, -1 shows the pass mark, and another value,
    // such as 57, is written as text.
    const auto& roll = player->RollResult;
    UpdatePlace(player->Place - 1);
    passObject->SetActive(roll == passed);
    diceObject->SetActive(!roll);
    valueText->SetText(roll && *roll != passed ? std::to_string(*roll) : "");
    // Place counts from 1, and a prize is looked up only for a place above 0. Null hides the
    // reward view, so a reused row doesn't keep the prize of another member.
    ShowReward(boss && player->Place > 0 ? boss->GetReward(*player) : nullptr);
}

void ClanBossItem::ShowReward(const net::EventRewards::Reward* reward) {
    rewardView->GetSceneObject().SetActive(reward != nullptr);
    if (reward) rewardView->SetReward(reward);
}

void ClanBossItem::UIClick() {
    if (player && player->Profile) OpenProfile(player->Profile->id, *this);
}

// ---- The value of the cards.

void ClanBossRewardHint::InitializeWithRewards(const std::vector<int32_t>& powers, size_t level,
                                               const engine::Rect& anchor) {
    std::vector<std::string> lines;
    for (size_t i = 0; i < powers.size(); i++)
        lines.push_back(fmt::format("{} - {}{}%", i + 1, CardOf(powers[i]), powers[i]));
    // Levels beyond the list give the same card as the last one.
    if (!powers.empty()) UpdateAbilityPower(powers[std::min(level, powers.size() - 1)]);
    InitializeForClanBoss(lines, anchor, false);
}

void ClanBossRewardHint::InitializeWithAbility(int32_t power, const engine::Rect& anchor) {
    UpdateAbilityPower(power);
    Initialize(anchor, false);
}

void ClanBossRewardHint::UpdateAbilityPower(int32_t power) {
    // The same index picks the card sprite, the background colour and the translated name, so
    // index 2 reads the term ABILITY_2.
    const int32_t quality = battle::Constants::GetAbilityIndex(power);
    minAbilityQualityCardImage->SetText(CardOf(power));
    minAbilityQualityCardText->SetText(
        foundation::Terms::Say("HINTS/CLANBOSS_MIN_PER", "{value}", fmt::format("{}%", power)));
    abilityQualityBack->SetColor(widgets::BrakkaConstants::GetAbilityQuality(quality));
    abilityQualityText->SetText(ui::ToUpperCase(foundation::Terms::Say(fmt::format("ABILITY_{}", quality))));
}

// ---- The next battle.

void ClanBossAdButton::UpdateAdButton(bool animated) {
    constexpr float delay = 0.5f;
    if (!IsAdFightWanted(FindBossEvent().get())) return HideButton();
    // Repeated updates don't restart the tween of a visible button, but a button that is just
    // hiding is shown again.
    if (adButtonTweener->IsActiveAndNotHidding()) return;
    adButtonTweener->showDelay = delay;
    adButtonTweener->Show(animated);
}

void ClanBossAdButton::WatchForFight(engine::Event<> begin) {
    const auto ads = Find<net::IRewardedAds>();
    if (!ads) return;
    // The event is moved into the callback because this static method may have returned by the
    // time it runs. It is called only if the bonus was given; otherwise a hint appears.
    const auto rewarded = [begin = std::move(begin)] {
        AdsBonuses::GetAdClanBossFight({nullptr, [begin](bool isGiven) {
                                            if (isGiven) return begin();
                                            ui::FlowTooltip::ShowHint("HINTS/NO_BOSS");
                                        }});
    };
    ads->Show(net::AdType::FreeBossLife, {}, {nullptr, rewarded});
}

void ClanBossAdButton::ClickAddLife() {
    WatchForFight({this, [this] {
                       // Looks the event up again, as it may have changed during the ad. The
                       // button stays if there is still no ticket and more ads are left.
                       const auto boss = FindBossEvent();
                       if (!boss || boss->Tickets > 0 || AdsBonuses::ClanBossFight.Count == 0)
                           adButtonTweener->Hide(true);
                   }});
}

void ClanBossContinueButton::OnUpdateData(bool animated) {
    BaseView::OnUpdateData(animated);
    const auto boss = FindBossEvent();
    if (!boss) return;
    const std::string start = foundation::Terms::Say("BUTTON/START");
    // Gems are asked for only if the cooldown runs and no ticket is left. Without a cooldown, even
    // 0 of 3 tickets shows as 0/3.
    const bool isPaid = boss->IsPlayerFightOnCooldown() && boss->Tickets == 0;
    buttonText->SetText(
        isPaid ? fmt::format("{} {}", start, boss->ticketPrice.ToRichStringWithSpace())
               : fmt::format("{} <sprite name=\"Life\"> {}/{}", start, boss->Tickets, boss->MaxTickets));
}

void ClanBossArrow::OnUpdateData(bool animated) {
    BaseView::OnUpdateData(animated);
    const auto boss = FindBossEvent();
    if (!boss) return;
    // The sign of LevelState picks the icon: below 0 for a loss, above 0 for a win. At 0, or while
    // a boss is active, it is hidden.
    iconObject->SetActive(boss->State() != ClanBossEvent::EventState::ACTIVE && boss->LevelState != 0);
    icon->SetSprite(boss->LevelState < 0 ? loseStateIcon.Get() : winStateIcon.Get());
}

}  // namespace meta
