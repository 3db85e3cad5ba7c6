#pragma once

#include "engine/tweens/Tween.h"
#include "meta/store/StoreAssetsController.h"
#include "ui/lists/RoundPages.h"

namespace meta {

// The carousel of daily offers. While the player doesn't touch it, it scrolls to the end and back by itself.
class DailyOffersController : public engine::RectComponent {
public:
    void OnCreated() override;
    void OnEnabled() override;
    void OnDisabled() override;

private:
    void Refresh();
    void Turn();
    void RestartTurning();
    void StopTurning() { sequence.Kill(); }

    engine::Ref<StoreAssetsController> cards;
    engine::Ref<ui::SimpleScrollSnap> scrollSnap;
    engine::Ref<ui::RoundPages> pages;
    engine::Tween sequence;
    bool rightDirection = true;
    std::weak_ptr<net::Account> account;

    ENGINE_CLASS(DailyOffersController, (engine::RectComponent), (cards, scrollSnap, pages))
};

}  // namespace meta
