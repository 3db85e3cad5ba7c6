/*
 * Shows one hero at a time beside a row of cards, where heroes[i] belongs to cards[i].
 * Initialize() fills the row and selects the stored index; later choices go through SelectAt(),
 * which stores the index, marks the card and hands the hero to ChangeHero() for the view, the
 * upgrader and the panels. ShowInfo() writes the values of currentHero and runs again after
 * upgrades, data updates and language changes. While the hero view is animating or a new skin is
 * pending, IsBusy() makes the navigation clicks do nothing.
 */
#include "meta/heroes/UIShowRoom.h"

#include "base/text/EnumNames.h"
#include "engine/storage/Preferences.h"
#include "engine/text/Localization.h"
#include "engine/tweens/Shortcuts.h"
#include "engine/types/DefineType.h"
#include "foundation/settings/StoredValues.h"
#include "meta/heroes/AbilityFormatter.h"
#include "meta/heroes/HeroEffects.h"
#include "meta/heroes/UISelectSkinDialog.h"
#include "meta/rewards/UIChestsControl.h"
#include "net/account/Account.h"
#include "net/cups/CupManager.h"
#include "net/heroes/HeroExtension.h"
#include "net/heroes/HeroManager.h"
#include "ui/controls/BubbleBase.h"
#include "ui/controls/RectTransformExtension.h"
#include "ui/dialogs/UIControlStack.h"

using battle::Hero;
using net::Account;

namespace meta {

ENGINE_TYPE(UIShowRoom);

namespace {

// The value is an index in the row, not a kind of hero, so a change to the order of BaseHeroes()
// makes a stored value point at another hero.
constexpr auto SelectedHeroKey = "selecte_hero";

// Returns a hero to show for a kind that the player doesn't have yet.
std::shared_ptr<Hero> MakePlaceholder(battle::HeroEnum kind) {
    auto hero = std::make_shared<Hero>("");
    hero->heroType = kind;
    // Levels count from 0, so -1 puts the placeholder before the first level.
    hero->level = -1;
    return hero;
}

}  // namespace

// ---- Heroes.

void UIShowRoom::Initialize() {
    FillCards();
    // A negative stored value becomes a huge size_t, so the single comparison below rejects it as
    // well as an index past the end.
    const auto stored = static_cast<size_t>(foundation::GetPreferences().GetInt(SelectedHeroKey));
    const size_t index = stored < heroes.size() ? stored : 0;
    if (index != stored) foundation::GetPreferences().SetInt(SelectedHeroKey, 0);
    // ChangeHero() returns early for the hero that is already current, which would leave the
    // panels with the values of the last visit. Without a current hero, SelectAt() fills them
    // again.
    currentHero = nullptr;
    heroView->Initialize(heroes[index], *GetSceneObject().FindComponentAbove<engine::Canvas>(), true);
    SelectAt(index);
    turning->SetModel(heroView->ModelPoint()->GetTransform());
    // Puts the heroes in front at once. The state set below has to match, because UIClick()
    // derives the next panel from it.
    if (!heroesShower->IsPlaying()) heroesShower->PlayWhihoutAnimation();
    state = State::heroes;
}

void UIShowRoom::FillCards() {
    heroes.clear();
    const auto kinds = battle::HeroUtils::BaseHeroes();
    // Stops at the end of the shorter list: 10 cards and 8 kinds give 8 heroes.
    for (size_t i = 0; i < std::min(cards.size(), kinds.size()); i++) {
        auto hero = Account::Instance->heroManager->GetHeroByType(kinds[i]);
        heroes.push_back(hero ? std::move(hero) : MakePlaceholder(kinds[i]));
        cards[i]->Init(heroes.back(), true, true);
        cards[i]->Clicked.Set(this, [this, i] { ClickCard(i); });
    }
}

void UIShowRoom::SelectAt(size_t index) {
    // The index must be below heroes.size(). It is stored here so that the next Initialize() opens
    // with the same hero.
    foundation::GetPreferences().SetInt(SelectedHeroKey, static_cast<int32_t>(index));
    for (size_t i = 0; i < heroes.size(); i++)
        i == index ? cards[i]->SelectInShowRoom() : cards[i]->DeselectInShowRoom();
    ChangeHero(heroes[index]);
}

void UIShowRoom::ChangeHero(std::shared_ptr<Hero> hero) {
    // Compares pointers, so a hero that was rebuilt as a new object counts as a change. A direct
    // call from outside doesn't move the selection in the row or the stored index.
    if (!hero || hero == currentHero) return;
    currentHero = std::move(hero);
    heroUpgrader.ChangeHero(currentHero);
    heroView->ChangeHero(currentHero);
    ShowInfo(false);
}

void UIShowRoom::ShowInfo(bool animated) {
    // Language and data events can arrive before Initialize() has chosen a hero.
    if (!currentHero) return;
    bottomPanel->UpdateState(*currentHero);
    heroName->SetText(net::HeroExtension::GetLocalizedName(*currentHero));
    power->ShowPower(*currentHero, animated);
    heroStats->UpdateData(*currentHero, animated);
    abilityView->UpdateData(*Account::Instance->CreateConfig(*currentHero));
}

// ---- Navigation.

void UIShowRoom::ClickCard(size_t index) {
    if (IsBusy()) return;
    // Comes before SelectAt(), because UIClick() checks IsBusy() again and the hero in the view
    // shouldn't have changed by then.
    UIClick();
    SelectAt(index);
}

void UIShowRoom::UIClick() {
    if (equipmentShower->IsPlaying() || heroesShower->IsPlaying() || IsBusy()) return;
    const bool isToHeroes = state == State::equipment;
    const auto& shower = isToHeroes ? heroesShower : equipmentShower;
    shower->UpdateSequence();
    shower->Play(false);
    state = isToHeroes ? State::heroes : State::equipment;
}

void UIShowRoom::UIClickMove(int step) {
    if (IsBusy()) return;
    const auto index = std::ranges::find(heroes, currentHero) - heroes.begin();
    const auto count = std::ssize(heroes);
    // In C++ the remainder of a negative number is negative or 0, so count is added first. With 5
    // heroes, a step of -1 from index 0 gives (0 - 1 + 5) % 5 = 4, and a step of 1 from index 4
    // gives 10 % 5 = 0.
    SelectAt(static_cast<size_t>((index + step + count) % count));
}

void UIShowRoom::UIClickBuyCard() { UIChestsControl::OpenWindow(); }

void UIShowRoom::UIClickSkins() {
    auto& dialog = ui::UIControlStack::GetActive()->Create<UISelectSkinDialog>(ui::DialogMode::Popup);
    // The hero and the effects of the cards stay off while the dialog is open; its hide event
    // brings them back. The selected card ignores the request to turn its effects on.
    heroView->DisableHero();
    for (const auto& card : cards) card->SetActiveForEffect(false);
    dialog.HideEvent.Add(this, [this](ui::UIControl&, bool) {
        heroView->EnableHeroe();
        for (const auto& card : cards) card->SetActiveForEffect(true);
    });
}

// ---- Upgrades and explanations.

void UIShowRoom::UIClickUpgrade() {
    // Ends a count that is still running from the previous upgrade, so the next one starts from
    // the final numbers.
    power->Complete();
    ShowInfo(false);
    heroUpgrader.Upgrade({this,
                          [this] {
                              effectPlayer->Play(upgradeClickClip.Get());
                              HeroEffects::Play(clickUpgrade, heroView->ModelPoint());
                          }},
                         {this, [this] { OnUpgraded(); }});
}

// Marks the upgrade hint as seen only now, because an earlier request would have blocked the upgrade.
void UIShowRoom::OnUpgraded() {
    if (!Account::Instance->IsHint(Account::Hint::Upgrade))
        Account::Instance->SetHint(Account::Hint::Upgrade);
    // The numbers count up after each upgrade, but only a new skin starts the delayed change in
    // AnimateUpgrade().
    const bool hasNewSkin = heroView->Upgrade();
    ShowInfo(true);
    if (hasNewSkin) AnimateUpgrade();
}

void UIShowRoom::AnimateUpgrade() {
    constexpr float wait = 2;
    // Blocks navigation for 4 seconds, 2 before the skin changes and 2 after it, so a click can't
    // exchange the hero in between.
    upgrading = true;
    upgradeAnimation.Kill();
    upgradeAnimation = engine::MakeSequence()
                           .AppendInterval(wait)
                           .AppendCallback(this,
                                           [this] {
                                               heroView->ChangeSkin(HeroView3D::ChangeSkinTime);
                                               effectPlayer->Play(skinSwitchClip.Get());
                                               power->FlyMessageNewSkin();
                                           })
                           .AppendInterval(wait)
                           .OnComplete(this, [this] {
                               upgrading = false;
                               // ShowInfo(true) let the bonuses run down to 0. This update without
                               // animation shows those of the next level.
                               heroStats->UpdateData(*currentHero, false);
                           });
}

void UIShowRoom::UIClickAbility() {
    const auto config = Account::Instance->CreateConfig(*currentHero);
    engine::Instantiate(topHint).Initialize(
        AbilityFormatter::DescribeAbility(*config, currentHero->IsLocked()),
        ui::RectTransformExtension::GetScreenRectWithPadding(*abilityAnchor), false);
}

void UIShowRoom::UIClickPower() {
    using Settings = ui::BubbleBase::Settings;
    Settings settings;
    settings.target = powerIconRT;
    settings.area = &GetRect();
    settings.isAttachToCenterTarget = false;
    settings.preferEdgeAttach = ui::BubbleBase::Edge::Top;
    settings.isTryAligmentBubbleByCenterView = true;
    settings.arrowOffset = 80;
    auto& bubble = ui::BubbleBase::Create<ui::BubbleBase>(settings);
    auto& content = engine::Instantiate(uiHeroParametersHintContentPrefab);
    // The content is added and filled with the hero's values before the bubble is sized, placed
    // and shown.
    bubble.PushContent(content.GetSceneObject());
    content.UpdateStats(*currentHero, false);
    bubble.SetSize();
    bubble.SetBubble();
    bubble.Show();
}

// ---- Updates.

void UIShowRoom::OnUpdateData(bool animated) {
    BaseView::OnUpdateData(animated);
    const net::Cup& cup = Account::Instance->cupManager->GetLastCampaignCup();
    cupView->Init(cup);
    cupProgress->Init(cup.CompletedConditionsCount(), cup.RequiredConditions());
    cupProgress->GetSceneObject().SetActive(!cup.IsDone());
    // Update the hero's values, because a chest opened over the show room may have contained cards.
    if (!ui::UIControlStack::GetActive()->IsEmpty()) ShowInfo(false);
}

void UIShowRoom::OnSkinChanged(Hero& hero) {
    // The event passes the hero itself, so comparing addresses finds the one card that has to be
    // drawn again.
    for (size_t i = 0; i < heroes.size(); i++)
        if (heroes[i].get() == &hero) cards[i]->Init(heroes[i], true, true);
}

void UIShowRoom::OnEnabled() {
    BaseView::OnEnabled();
    HeroUpgrader::SkinChanged.Add<&UIShowRoom::OnSkinChanged>(this);
}

void UIShowRoom::OnStart() {
    BaseView::OnStart();
    // Kept until OnDestroyed(), unlike the skin event, so that a change of language also reaches a
    // room that is disabled at that moment.
    engine::Engine::Get().localization.languageChanged.Add<&UIShowRoom::Redraw>(this);
}

void UIShowRoom::OnDisabled() {
    HeroUpgrader::SkinChanged.Remove<&UIShowRoom::OnSkinChanged>(this);
    // The sequence that would reset the flag is stopped here, so the flag is reset by hand.
    // Otherwise IsBusy() would stay true and the cards would ignore clicks after the next opening.
    upgradeAnimation.Kill();
    upgrading = false;
    BaseView::OnDisabled();
}

void UIShowRoom::OnDestroyed() {
    engine::Engine::Get().localization.languageChanged.Remove<&UIShowRoom::Redraw>(this);
    BaseView::OnDestroyed();
}

}  // namespace meta
