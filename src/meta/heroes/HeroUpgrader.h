#pragma once

#include <functional>
#include <memory>

#include "battle/characters/Hero.h"
#include "engine/core/Event.h"
#include "foundation/account/PriceInfo.h"

namespace meta {

// Raises a hero by one level, and finds the gold for it where the player has too little.
class HeroUpgrader {
public:
    // He has put on another skin.
    static inline engine::Event<battle::Hero&> SkinChanged;
    static void RiseEventSkinChanged(battle::Hero& hero) { SkinChanged(hero); }

    void ChangeHero(std::shared_ptr<battle::Hero> value) {
        hero = std::move(value);
        awaited.reset();
    }
    // The first is told when the request goes out, the second when he has his new level. Nothing happens
    // while another request is out, or gold for this one still flies to the counter.
    void Upgrade(engine::Event<> onValidate, engine::Event<> onRequest);

private:
    using Success =
        std::function<void(const foundation::PriceInfo& price, int32_t missingGold, int32_t gems)>;
    void ValidateUpgrade(const Success& success) const;

    std::shared_ptr<battle::Hero> hero;
    // Held by whoever goes on with it.
    std::weak_ptr<void> awaited;
};

}  // namespace meta
