/*
 * Draws a day of the calendar and claims its gift. Init copies the gift, picks one of four looks
 * and draws the reward. Claim replaces the button with a waiting mark, sends the request and, when
 * the reply comes, restores the button and sends the gift flying to its counter. The gift is unset
 * until Init, and the drawing methods read it without a check, so Init must come first.
 */
#include "meta/daily/DailyGiftItem.h"

#include <fmt/format.h>

#include "base/text/EnumNames.h"
#include "engine/types/DefineType.h"
#include "foundation/formatting/Terms.h"
#include "meta/store/UIVIPDialog.h"
#include "net/account/Account.h"
#include "net/analytics/AnalyticsManager.h"
#include "net/requests/ChestRequests.h"
#include "net/requests/Replies.h"
#include "widgets/hints/ChestHint.h"

using net::Account;
using RewardType = net::DailyRewardInfo::RewardType;

namespace meta {

ENGINE_TYPE(DailyGiftItem);

namespace {

// How a gift is shown: its indices in smallImage, bigImage and clickEffects.
struct GiftLook {
    RewardType type;
    int icon, bigIcon, effect;
};
// GOLD and GOLD_BIG, for example, share small image 1 and effect 1, but have big images 0 and 3.
// The numbers must match the order of the sprites and effects set up on the item.
constexpr GiftLook giftLooks[] = {
    {RewardType::EXP, 0, 2, 0},       {RewardType::GOLD, 1, 0, 1},    {RewardType::GEMS_BIG, 2, 5, 2},
    {RewardType::STARS, 3, 1, 3},     {RewardType::CHEST, 0, 0, 0},   {RewardType::GOLD_BIG, 1, 3, 1},
    {RewardType::STARS_BIG, 3, 4, 3}, {RewardType::ABILITY, 0, 0, 0}, {RewardType::GEMS, 2, 6, 2}};

// A type that isn't in the table gets zeros, and so the first image and the first effect.
GiftLook LookOf(RewardType type) {
    const auto* const found = std::ranges::find(giftLooks, type, &GiftLook::type);
    return found == std::end(giftLooks) ? GiftLook() : *found;
}

// Big and ordinary gifts fill the same field. A chest or an ability fills none, as the reward has
// only amounts here.
net::SimpleReward ToReward(const net::DailyRewardInfo& gift) {
    net::SimpleReward reward;
    switch (gift.type) {
        case RewardType::EXP:
            reward.Exp = gift.value;
            break;
        case RewardType::GOLD:
        case RewardType::GOLD_BIG:
            reward.Gold = gift.value;
            break;
        case RewardType::GEMS:
        case RewardType::GEMS_BIG:
            reward.Gems = gift.value;
            break;
        case RewardType::STARS:
        case RewardType::STARS_BIG:
            reward.Stars = gift.value;
            break;
        default:
            break;
    }
    return reward;
}

}  // namespace

int DailyGiftItem::GetIcon(RewardType type) { return LookOf(type).icon; }
int DailyGiftItem::GetBigIcon(RewardType type) { return LookOf(type).bigIcon; }

void DailyGiftItem::Init(const net::DailyRewardInfo& gift, engine::RectTransform& ownerRect) {
    info = gift;
    owner = &ownerRect;
    // The order matters: a claimed gift of today is done rather than claimable, and a VIP gift of
    // today is claimable like others. The Vip look is left for VIP gifts whose day has passed.
    if (gift.done)
        ShowState(Look::Done);
    else if (gift.days == 0)
        ShowState(Look::Claimable);
    else if (gift.days > 0)
        ShowState(Look::Waiting);
    else if (gift.isVip)
        ShowState(Look::Vip);
    ShowReward();
}

void DailyGiftItem::ShowState(Look look) {
    const bool isClaimable = look == Look::Claimable;
    engine::Color color = info->isVip ? vipColor : simpleColor;
    color.a = info->isVip ? 0.8f : 0.6f;
    // A done gift keeps simpleColor with its own alpha, as the alpha set above belongs to the
    // copy.
    text->SetColor(look == Look::Done ? simpleColor : color);
    textContainer->SetActive(!isClaimable);
    check->SetActive(look == Look::Done || isClaimable);
    getButton->GetSceneObject().SetActive(isClaimable);
    // Done and Vip leave both backgrounds as they are.
    if (isClaimable || look == Look::Waiting) {
        activeBack->SetActive(isClaimable);
        inactiveBack->SetActive(!isClaimable);
    }
    if (look == Look::Done) text->SetText(foundation::Terms::Say("DAILY_REWARDS/DONE"));
    if (look == Look::Vip) text->SetText(foundation::Terms::Say("DAILY_REWARDS/BUY_VIP"));
    // The term counts from tomorrow, so a gift that is 3 days away puts 2 into the text.
    if (look != Look::Waiting) return;
    // For example "Tomorrow + 2d".
    text->SetText(info->days == 1 ? foundation::Terms::Say("DAILY_REWARDS/TOMORROW")
                                  : foundation::Terms::Translate("DAILY_REWARDS/IN_DAYS", "{0}",
                                                                 std::to_string(info->days - 1))
                                        .value_or(""));
}

void DailyGiftItem::ShowReward() {
    const bool isChest = info->type == RewardType::CHEST;
    priceContainer->SetActive(!isChest);
    bigImage->GetSceneObject().SetActive(!isChest);
    chestImage->GetSceneObject().SetActive(isChest);
    infoButton->GetSceneObject().SetActive(isChest);
    title->GetSceneObject().SetActive(isChest);
    // A single chest shows no "X1".
    countObject->SetActive(isChest && info->value >= 2);
    if (!isChest) {
        price->SetText(std::to_string(info->value));
        smallImage->SetSprite(GetIcon(info->type));
        bigImage->SetSprite(GetBigIcon(info->type));
        return;
    }
    chestImage->SetSprite(chestsSprites->GetSprite(info->chestType));
    title->SetText(foundation::Terms::Say("CHESTS/" + std::string(base::EnumName(info->chestType))));
    countText->SetText(fmt::format("X{}", info->value));
}

void DailyGiftItem::UIInfoClick() {
    // The hint is laid out within the owner's rectangle, which is unknown before Init.
    if (!owner) return;
    ui::BubbleBase::Settings settings;
    settings.target = &infoButton->GetRect();
    settings.area = owner;
    settings.areaPadding.left = settings.areaPadding.right = 90;
    widgets::ChestHint::ShowContent(info->chestType, settings);
}

// ---- The claim.

void DailyGiftItem::Claim(bool isDelayed, engine::Event<> onFlight) {
    // Without VIP, a VIP gift leads to the VIP dialog; no request is sent and onFlight isn't
    // raised.
    if (!info || (info->isVip && !Account::Instance->isVip)) return UIVIPDialog::Open();
    SetClickedState();
    // The gift is copied into the callback, because the item may be destroyed or given another
    // gift before the reply.
    net::ServerRequest::DailyRewardGet(
        info->index, {nullptr, [item = engine::Ref(this), gift = *info, isDelayed,
                                onFlight](const base::JsonValue& reply) {
                          const bool isRefused = net::IsRefused(reply);
                          // Reported before the item is checked, so that a successful claim counts
                          // even if the calendar has been closed.
                          if (!isRefused) REPORT(DailyReward, gift);
                          if (!item) return;
                          item->SetCompletedClickState();
                          // The waiting mark is already gone here, so a refused claim can be tried
                          // again. A chest isn't flown to a counter.
                          if (isRefused || gift.type == RewardType::CHEST) return;
                          // VIPs get more than the calendar shows, so the amount in the reply counts.
                          net::SimpleReward reward = ToReward(gift);
                          // The calendar's amount is the starting value, and the "reward" object
                          // of the reply is read over it.
                          GetObject(reply, "reward", [&](base::JsonValue paid) { reward.Deserialize(paid); });
                          item->CreateReward(reward).CreateAnimateFull(
                              isDelayed, onFlight, true, widgets::TypeStartAnimation::ScaleFade);
                      }});
}

void DailyGiftItem::SetClickedState() {
    // The index is checked against the list, so a short list costs the burst and the sound but not
    // the claim. Gems have effect 2 and need at least three entries.
    const auto effect = static_cast<size_t>(LookOf(info->type).effect);
    if (info->type != RewardType::CHEST && effect < clickEffects.size()) {
        // As a child of the calendar, the effect is drawn over the other days.
        engine::ParticleSystem& burst =
            engine::Instantiate(clickEffects[effect], GetSceneObject().GetParent());
        burst.GetTransform().SetPosition(getButton->GetTransform().GetPosition());
        burst.GetSceneObject().SetActive(true);
        burst.Play();
        soundPlayer->Play(rewardClip.Get());
    }
    // Hidden while the request is under way, which keeps the player from claiming twice with this
    // button.
    getButton->GetSceneObject().SetActive(false);
    waitObject->SetActive(true);
}

void DailyGiftItem::SetCompletedClickState() {
    getButton->GetSceneObject().SetActive(true);
    waitObject->SetActive(false);
}

// Must be called before the account is updated, so that the counters wait until the gift arrives.
RewardAnimator& DailyGiftItem::CreateReward(const net::SimpleReward& reward) const {
    // The result is used without a check, so the item must sit below a canvas.
    const auto* const canvas = GetSceneObject().FindComponentAbove<engine::Canvas>(engine::Look::InactiveToo);
    RewardAnimator& rewards = widgets::RewardItemCreator::Create(*canvas);
    RewardAnimator::Data data;
    data.reward = reward;
    data.isWithBackground = false;
    data.isShowStarInContainer = true;
    rewards.Initialize(data, true, false);
    return rewards;
}

}  // namespace meta
