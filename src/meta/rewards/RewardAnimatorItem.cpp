/*
 * Runs one row of a reward, from its hidden start to the flight of its icon. InitializeItem()
 * stores the amount, connects the counter to ShowAmount() and hides the icon after the layout is
 * fixed. SetCounter() and Add() then move the counter towards the stored amount, and each update
 * rewrites the text.
 */
#include "meta/rewards/RewardAnimatorItem.h"

#include <fmt/format.h>

#include "engine/types/DefineType.h"

using widgets::TypeStartAnimation;

namespace meta {

ENGINE_TYPE(RatingItem);
ENGINE_TYPE(RewardAnimatorItem);
ENGINE_TYPE(RewardAnimatorItemContainer);

void RatingItem::SetRating(int64_t rating, battle::LeagueType league) {
    leagueControl->SetLeague(league, false);
    SetText(fmt::format("{:+}", rating));
    SetTextColor(rating < 0 ? engine::Color(1, 0, 0, 1) : engine::Color(0, 1, 0, 1));
}

void RewardAnimatorItem::InitializeItem(int64_t amount) {
    value = amount;
    GetSceneObject().SetActive(true);
    reward->GetSceneObject().SetActive(true);
    InitializeRewardItem(true);
    // Connected before the values are set, because ShowAmount() is what turns them into text.
    animatedCounter->eventUpdate.Set<&RewardAnimatorItem::ShowAmount>(this);
    // Reserve space for the whole amount, before the counter starts at 0.
    animatedCounter->SetValue(value, false);
    reward->LayoutFix();
    if (ShowAnimationCounter)
        animatedCounter->SetValue(0, false);
    else
        animatedCounter->SetOneStepValue(value);
    // Only the icon's object is hidden again. The row's own object stays active and keeps its
    // place.
    reward->GetSceneObject().SetActive(false);
}

void RewardAnimatorItem::InitializeRewardItem(bool isInitShow) {
    if (target) reward->SetTargetTransform(*target);
    // Assigning replaces earlier handlers, so a repeated call doesn't raise Completed twice.
    reward->eventAppearTarget = Completed;
    if (!isInitShow) return;
    reward->eventComplete = Released;
    reward->SetBlackGlow(ShowBlackGlow);
}

void RewardAnimatorItem::ShowAmount() {
    const int64_t amount = animatedCounter->GetCurrentValue();
    // A rating is a change and gets a sign: 25 gives "+25" here, but "25" for other types.
    const bool isChange = itemType == widgets::ItemTypeEnum::Rating;
    reward->SetText(isChange ? fmt::format("{:+}", amount) : std::to_string(amount));
}

void RewardAnimatorItem::SetCounter() {
    if (ShowAnimationCounter) animatedCounter->SetValue(value, true);
}

void RewardAnimatorItem::Add(int64_t amount, const widgets::OnceForSure& arrive) {
    value += amount;
    // Appended to the handlers, so Completed is still raised. With 50 stored, adding 20 makes the
    // counter run to 70.
    reward->eventAppearTarget.Add(nullptr, arrive);
    animatedCounter->SetValue(value, true);
}

engine::Sequence RewardAnimatorItem::AnimateFull(bool isFast) {
    return reward->StartAnimation(isFast, isFast ? TypeStartAnimation::Static : TypeStartAnimation::ScaleFade,
                                  isFast);
}

RewardAnimatorItem* RewardAnimatorItemContainer::GetItem(widgets::ItemTypeEnum type) const {
    for (const auto& item : list)
        if (item->ItemType() == type) return item.Get();
    return nullptr;
}

}  // namespace meta
