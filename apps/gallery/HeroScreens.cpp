/*
 * Components that load the character data and then open or prepare a screen about heroes. Each
 * goes through Prepare first, which also supplies the effect services if the active container
 * lacks them. Garrison and ShowRoom do this in OnCreated, while the others wait for OnStart and
 * open their screen there.
 */
#include "HeroScreens.h"

#include "BattleServices.h"
#include "engine/types/DefineType.h"
#include "foundation/settings/ApplicationSettings.h"
#include "meta/heroes/NewHeroScreen.h"
#include "meta/heroes/UISelectSkinDialog.h"
#include "meta/heroes/UIUpgradeControl.h"
#include "net/account/Account.h"
#include "net/heroes/HeroExtension.h"
#include "net/heroes/HeroManager.h"
#include "presentation/effects/FXSystem.h"
#include "presentation/pools/PoolSystem.h"
#include "ui/dialogs/UIControlStack.h"

ENGINE_TYPE(HeroCard);
ENGINE_TYPE(Garrison);
ENGINE_TYPE(Newcomer);
ENGINE_TYPE(ShowRoom);
ENGINE_TYPE(Wardrobe);

namespace {

// The two systems refer to each other, so the pools are built first, handed to the effects, and
// only then initialized with them.
void AddEffects(foundation::IoCContainer& services) {
    const auto pools = std::make_shared<presentation::PoolSystem>();
    const auto effects = std::make_shared<presentation::FXSystem>(*pools);
    pools->Initialize(*effects);
    services.RegisterSingleton(pools);
    services.RegisterSingleton(effects);
}

// Loads the characters, and registers the effects that the screen of a single hero needs.
void Prepare() {
    ReadCharacters();
    const auto& services = foundation::ObjectExtensions::GetIoC();
    // A container that already has an FXSystem keeps it, so several of these components can share
    // one. Without a container, nothing is registered.
    if (services && !services->Has<presentation::FXSystem>()) AddEffects(*services);
}

std::shared_ptr<battle::Hero> Prepare(battle::HeroEnum hero) {
    Prepare();
    return net::Account::Instance->heroManager->GetHeroByType(hero);
}

}  // namespace

void HeroCard::OnStart() {
    auto shown = Prepare(hero);
    // True only for a hero that is locked and can't be unlocked yet. It has to be computed before
    // the next line moves the pointer away.
    const bool isForward = shown->IsLocked() && !net::HeroExtension::IsUnlockAvailable(*shown);
    meta::UIUpgradeControl::Open(std::move(shown), isForward);
}

void Newcomer::OnStart() {
    const auto shown = Prepare(hero);
    auto& screen = ui::UIControlStack::GetActive()->Create<meta::NewHeroScreen>(
        ui::DialogMode::FullscreenTransparent, false);
    screen.Init(*shown);
    screen.Show();
}

void Garrison::OnCreated() { Prepare(); }

void ShowRoom::OnCreated() {
    Prepare();
    foundation::ApplicationSettings::IsShowRoomActive.SetValue(true);
}

void Wardrobe::OnStart() {
    Prepare();
    ui::UIControlStack::GetActive()->Create<meta::UISelectSkinDialog>(ui::DialogMode::Popup);
}
