/*
 * Shows what a challenge demands and either begins it or leads the player to a hero who is still
 * missing. UpdateData fills the screen: ShowHeroes adds a card for each required hero and, through
 * AddHero, collects the waiting heroes and decides canPlayQuest. ShowMissing, OnStart and
 * UIOkClick depend on these two results, so the heroes must be handled before them.
 */
#include "meta/map/UIChallengeDescriptionScreen.h"

#include <algorithm>

#include "base/text/EnumNames.h"
#include "base/text/Words.h"
#include "battle/characters/EntityConfig.h"
#include "battle/characters/Hero.h"
#include "engine/types/DefineType.h"
#include "foundation/formatting/Terms.h"
#include "meta/map/MapExpander.h"
#include "net/account/Account.h"
#include "net/heroes/HeroExtension.h"
#include "net/heroes/HeroManager.h"
#include "ui/controls/FlowTooltip.h"
#include "ui/controls/NameValidators.h"
#include "ui/lists/CardRows.h"

namespace HeroExtension = net::HeroExtension;

namespace meta {

ENGINE_TYPE(UIChallengeDescriptionScreen);

namespace {

std::string DescribePlace(const battle::Hero& hero) {
    // Tower indices start at 0 but the player counts from 1, so the index 4 is shown as 5.
    std::string text = foundation::Terms::Say(
        hero.IsLockOnChallenge ? "CHALLENGE/HERO_AT_CHALLENGE" : "CHALLENGE/HERO_AT_TOWER", "{level}",
        std::to_string(hero.TowerIndex + 1));
    base::ReplaceAll(text, "{hero}", HeroExtension::GetLocalizedName(hero));
    return text;
}

}  // namespace

void UIChallengeDescriptionScreen::UpdateData(const net::Campaign::Tower& tower, engine::Event<> begin) {
    callBack = std::move(begin);
    titleText->SetText(ui::ToUpperCase(tower.Title()));
    ShowHeroes(tower.quest->requiredHeroes);
    requiredPanel->SetActive(tower.quest->HasRequiredHeroes());
    limitPanel->SetActive(!tower.quest->HasRequiredHeroes());
    ShowLimit(tower.quest->heroesLimit);
    ShowMissing();
    // A gray button still reacts: UIOkClick then moves the map to the first waiting hero, if there
    // is one.
    okButtonImage->SetMaterial(canPlayQuest ? nullptr : grayMaterial.Get());
}

void UIChallengeDescriptionScreen::ShowHeroes(const std::vector<std::string>& names) {
    constexpr int mostInRow = 4;
    constexpr float gap = 20, largestScale = 1.5f;
    std::vector<engine::Ref<engine::RectTransform>> cards;
    waiting.clear();
    for (const std::string& name : names) {
        battle::HeroEnum type{};
        // A name that is no known hero gets no card and does not block the challenge.
        if (battle::HeroUtils::TryParseType(name, type)) cards.emplace_back(&AddHero(type));
    }
    // Rows of equal length look better than a full one and a rest: six heroes stand in threes.
    const int count = static_cast<int>(cards.size()), rows = std::max((count + mostInRow - 1) / mostInRow, 1);
    // Rounds up twice. Five cards need (5 + 3) / 4 = 2 rows, with (5 + 1) / 2 = 3 cards in each
    // full row. The minimum of one row avoids a division by zero when there are no cards.
    ui::PlaceInRows(*requiredContainerRect, cards, (count + rows - 1) / rows, gap, largestScale);
}

engine::RectTransform& UIChallengeDescriptionScreen::AddHero(battle::HeroEnum type) {
    const auto hero = net::Account::Instance->heroManager->GetHeroByType(type);
    const auto config = hero ? std::make_shared<battle::EntityConfig>(*hero)
                             : std::make_shared<battle::EntityConfig>(base::EnumName(type), -1, "");
    // A hero who still waits at a tower may already have the level with which he will join.
    config->IsLocked = !hero || !HeroExtension::IsAvailable(*hero);
    // One locked hero is enough to block the challenge.
    if (config->IsLocked) canPlayQuest = false;
    // A hero whom the player's hero manager does not know, or who has no lock tower, is not listed
    // as waiting, though his card may be locked.
    if (hero && HeroExtension::GetLockTower(*hero)) waiting.push_back(hero);
    // Show the initial power of the spell, whatever the player's hero has.
    config->AbilityPower = 100;
    auto& card = engine::Instantiate(characterCardTemplate, requiredContainerRect);
    card.Init(config, false, nullptr);
    return card.GetRect();
}

void UIChallengeDescriptionScreen::ShowLimit(int32_t heroesLimit) {
    limitMessageText->GetSceneObject().SetActive(heroesLimit > 0);
    // The limit is part of the term's key, so each limit in use needs its own text: 3 reads
    // CHALLENGE/REQUIRED_LIMIT_MESSAGE_3.
    if (heroesLimit > 0)
        limitMessageText->SetText(
            foundation::Terms::Say("CHALLENGE/REQUIRED_LIMIT_MESSAGE_" + std::to_string(heroesLimit)));
}

void UIChallengeDescriptionScreen::ShowMissing() {
    // False sorts before true, so heroes who can be unlocked now come first, and the lower tower
    // index decides within each group. One available at index 9 precedes an unavailable one at
    // index 3. UIOkClick goes to the front of this list.
    std::ranges::stable_sort(waiting, {}, [](const auto& hero) {
        return std::pair(!HeroExtension::IsUnlockAvailable(*hero), hero->TowerIndex);
    });
    std::string lines;
    for (const auto& hero : waiting) lines += (lines.empty() ? "" : "\n") + DescribePlace(*hero);
    missingText->GetSceneObject().SetActive(!waiting.empty());
    missingText->SetText(lines);
    forwardButton->GetSceneObject().SetActive(!waiting.empty());
}

void UIChallengeDescriptionScreen::OnStart() {
    for (const auto& tween : {topElement, topElement2, centralElement, botElement}) tween->Show(true);
    if (!waiting.empty()) forwardButton->Show(true);
}

// The button that shows the missing hero calls this function, too.
void UIChallengeDescriptionScreen::UIOkClick() {
    const auto* const tower =
        waiting.empty() || !MapExpander::Instance ? nullptr : HeroExtension::GetLockTower(*waiting.front());
    // This check comes before Hide, so the screen stays open under the hint.
    if (tower && MapExpander::Instance->IsInClouds(*tower)) {
        ui::FlowTooltip::ShowHint("HINTS/BEYOND_CLOUDS");
        return;
    }
    Hide();
    if (canPlayQuest) return callBack();
    if (tower) MapExpander::Instance->MoveToTower(*tower, true);
}

}  // namespace meta
