#pragma once

#include <functional>
#include <memory>

#include "battle/characters/Hero.h"
#include "engine/core/Event.h"
#include "foundation/account/PriceInfo.h"

namespace meta {

// Upgrades a hero by one level. If the player has too little gold, offers to buy the rest.
class HeroUpgrader {
public:
    // Raised when a hero has put on another skin.
    static inline engine::Event<battle::Hero&> SkinChanged;
    static void RiseEventSkinChanged(battle::Hero& hero) { SkinChanged(hero); }

    void ChangeHero(std::shared_ptr<battle::Hero> value) {
        hero = std::move(value);
        awaited.reset();
    }
    // Raises onValidate when the request is sent, and onRequest when the hero has the new level. Does nothing
    // while another request is pending, or while gold bought for this upgrade still flies to the counter.
    void Upgrade(engine::Event<> onValidate, engine::Event<> onRequest);

private:
    using Success =
        std::function<void(const foundation::PriceInfo& price, int32_t missingGold, int32_t gems)>;
    void ValidateUpgrade(const Success& success) const;

    std::shared_ptr<battle::Hero> hero;
    // Blocks a second upgrade. Expires when the current one has been requested or cancelled.
    std::weak_ptr<void> awaited;
};

}  // namespace meta
