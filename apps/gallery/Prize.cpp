/*
 * Finds the reward whose name matches the scene's text and shows it on the tile. Claiming is
 * separate: it pays gold whatever kind is shown.
 */
#include "Prize.h"

#include "engine/types/DefineType.h"
#include "net/account/Account.h"

using net::EventRewards::Reward;

ENGINE_TYPE(Prize);

void Prize::OnStart() {
    auto& view = *GetSceneObject().FindComponent<meta::RewardView>();
    using enum Reward::Kind;
    // Tries a reward of each kind until the name fits. An empty or unknown name matches none, and
    // the tile is set to no reward.
    for (const auto known : {Chest, Stars, Gold, Gems, Exp, Card}) {
        const Reward reward{.kind = known, .Count = count, .ChestType = chest, .HeroName = {}};
        if (reward.Name() == kind) return view.SetReward(&reward);
    }
    view.SetReward(nullptr);
}

void Prize::Claim() {
    // The account gets the gold before the animation, as when the server sends it.
    net::CurrencyController& gold = net::Account::Instance->goldController;
    gold.UpdateValue(gold.Real() + count);
    net::SimpleReward reward;
    reward.Gold = count;
    GetSceneObject().FindComponent<meta::RewardView>()->AnimateReward(reward, {});
}
