/*
 * Builds flying reward items from templates and connects them to what must happen on arrival. For
 * a currency, the code first looks for the panel that shows it, then Make() instantiates the
 * template, writes the amount and puts the item at the start place. After that the item gets its
 * target and its handlers for eventAppearTarget, which let the counters catch up. Nothing moves
 * yet: the caller starts the flight with StartAnimation().
 */
#include "widgets/rewards/RewardItemCreator.h"

#include "engine/Engine.h"
#include "engine/resources/Resources.h"
#include "widgets/rewards/HeldMoney.h"
#include "widgets/rewards/UIResourceWindow.h"

namespace widgets::RewardItemCreator {
namespace {

constexpr glm::vec2 startPlace(0.5f, 0.38f);  // as a fraction of the screen

// A missing template throws instead of giving null, so the callers use the result without a check.
// "CoinItem" is loaded from "Prefabs/CoinItem".
RewardItem& Make(std::string_view name, int64_t count, engine::Parent parent) {
    const auto* original = engine::Engine::Get().resources.Load<RewardItem>("Prefabs/" + std::string(name));
    if (!original) throw std::runtime_error("There is no template Prefabs/" + std::string(name));
    RewardItem& item = engine::Instantiate(original, parent);
    item.SetText(std::to_string(count));
    item.SetViewPosition(startPlace);
    return item;
}

// Inactive objects are searched too, so a target on a hidden panel still leads to its canvas.
engine::Canvas* FindCanvas(const engine::RectTransform& target) {
    return target.GetSceneObject().FindComponentAbove<engine::Canvas>(engine::Look::InactiveToo);
}

RewardItem& CreateForResources(std::string_view name, int64_t count, engine::RectTransform& target) {
    RewardItem& item = Make(name, count, FindCanvas(target));
    item.SetTargetTransform(target);
    return item;
}

}  // namespace

RewardItem* CreateGold(int64_t count) {
    const auto& window = UIResourceWindow::Instance;
    if (!window) return nullptr;
    RewardItem& item = CreateForResources("CoinItem", count, window->GoldCoinIcon());
    item.eventAppearTarget.Add(nullptr, HoldBack(&net::Account::goldController, count));
    return &item;
}

RewardItem* CreateGem(int64_t count) {
    const auto& window = UIResourceWindow::Instance;
    if (!window) return nullptr;
    RewardItem& item = CreateForResources("GemItem", count, window->GemIcon());
    item.eventAppearTarget.Add(nullptr, HoldBack(&net::Account::gemsController, count));
    return &item;
}

// Unlike the other currencies, HoldBackExp() takes no amount; count is only the number on the
// item.
RewardItem* CreateExp(int64_t count) {
    const auto& window = UIResourceWindow::Instance;
    if (!window) return nullptr;
    RewardItem& item = CreateForResources("ExpItem", count, window->ExpProgressBar().ExpStarIcon());
    item.eventAppearTarget.Add(nullptr, HoldBackExp());
    return &item;
}

RewardItem* CreateStar(int64_t count, bool isOnResourcesCanvas) {
    const auto& window = UIResourceWindow::Instance;
    const auto& panel = UIChestPanel::activeChestPanel;
    if (!window || !panel) return nullptr;
    RewardItem& item = Make("StarItem", count, &panel->GetOver3D());
    item.SetTargetTransform(panel->StarTransform());
    // The star is created above the chest in either case and then moved, which keeps its place on
    // the screen.
    if (isOnResourcesCanvas) {
        engine::Canvas& canvas = *FindCanvas(window->GoldCoinIcon());
        item.ChangeParent(canvas.GetRect(), canvas);
    }
    // The lambda keeps its own reference to the panel and tests it on arrival, because the panel
    // can disappear during the flight.
    item.eventAppearTarget.Add(nullptr, [panel] {
        if (panel) panel->PlayStarAppearAnimation();
    });
    item.eventAppearTarget.Add(nullptr, HoldBack(&net::Account::starsController, count));
    return &item;
}

// The first amount that isn't zero wins: 5 stars and 100 gold give one item with 5 stars, and the
// gold isn't shown.
RewardItem* CreateReward(const net::SimpleReward& reward) {
    if (reward.Stars != 0) return CreateStar(reward.Stars, false);
    if (reward.Gold != 0) return CreateGold(reward.Gold);
    if (reward.Exp != 0) return CreateExp(reward.Exp);
    if (reward.Gems != 0) return CreateGem(reward.Gems);
    return nullptr;
}

// Only the currency decides here. A value of 0 still makes an item, while the overload above
// passes over zeros.
RewardItem* CreateReward(const foundation::PriceInfo& price) {
    using enum foundation::PriceInfo::CurrencyType;
    switch (price.Currency()) {
        case Gold:
            return CreateGold(price.Value);
        case Gems:
            return CreateGem(price.Value);
        case Stars:
            return CreateStar(price.Value, false);
        case Exp:
            return CreateExp(price.Value);
        default:
            return nullptr;
    }
}

// To go from 40 medals to 55, pass 55 as endCount and 15 as addedCount, which is the number on the
// item.
RewardItem& CreateSurvivalMedal(int64_t endCount, int64_t addedCount, engine::RectTransform& target,
                                ui::IntAnimatedCounter& counter, net::MedalType type) {
    RewardItem& item = CreateForResources(
        type == net::MedalType::Arena ? "ArenaMedalItem" : "SurvivalMedalItem", addedCount, target);
    item.eventAppearTarget.Add(&counter, [&counter, endCount] { counter.SetValue(endCount, true); });
    return item;
}

}  // namespace widgets::RewardItemCreator
