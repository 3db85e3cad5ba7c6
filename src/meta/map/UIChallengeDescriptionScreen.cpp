#include "meta/map/UIChallengeDescriptionScreen.h"

#include "battle/characters/EntityConfig.h"
#include "battle/characters/Hero.h"
#include "engine/types/DefineType.h"
#include "foundation/formatting/Terms.h"
#include "net/account/Account.h"
#include "net/heroes/HeroManager.h"
#include "ui/controls/NameValidators.h"

namespace meta {

ENGINE_TYPE(UIChallengeDescriptionScreen);

void UIChallengeDescriptionScreen::UpdateData(const net::Campaign::Tower& tower, engine::Event<> begin) {
    callBack = std::move(begin);
    titleText->SetText(ui::ToUpperCase(tower.Title()));
    for (const std::string& name : tower.quest->requiredHeroes) AddHero(name);
    requiredPanel->SetActive(tower.quest->HasRequiredHeroes());
    limitPanel->SetActive(!tower.quest->HasRequiredHeroes());
    ShowLimit(tower.quest->heroesLimit);
    okButtonImage->SetMaterial(canPlayQuest ? nullptr : grayMaterial.Get());
}

void UIChallengeDescriptionScreen::AddHero(const std::string& name) {
    battle::HeroEnum type{};
    if (!battle::HeroUtils::TryParseType(name, type)) return;
    const auto hero = net::Account::Instance->heroManager->GetHeroByType(type);
    const auto config = hero ? std::make_shared<battle::EntityConfig>(*hero)
                             : std::make_shared<battle::EntityConfig>(name, -1, "");
    const bool isMissing = config->level == -1;
    if (isMissing) canPlayQuest = false;
    config->IsLocked = isMissing;
    // Show the initial power of the spell, whatever the player's hero has.
    config->AbilityPower = 100;
    engine::Instantiate(characterCardTemplate, requiredContainerRect).Init(config, false, nullptr);
}

void UIChallengeDescriptionScreen::ShowLimit(int32_t heroesLimit) {
    limitMessageText->GetSceneObject().SetActive(heroesLimit > 0);
    if (heroesLimit > 0)
        limitMessageText->SetText(
            foundation::Terms::Say("CHALLENGE/REQUIRED_LIMIT_MESSAGE_" + std::to_string(heroesLimit)));
}

void UIChallengeDescriptionScreen::OnStart() {
    for (const auto& tween : {topElement, topElement2, centralElement, botElement}) tween->Show(true);
}

void UIChallengeDescriptionScreen::UIOkClick() {
    Hide();
    if (canPlayQuest) callBack();
}

}  // namespace meta
