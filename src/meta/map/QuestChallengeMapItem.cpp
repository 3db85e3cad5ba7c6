/*
 * Shows a challenge tower with its stars and a gem, and puts a description screen between the tap
 * and the battle. UpdateData derives the whole look from the tower, and the unlock event first
 * hides stars and gem, then lets UpdateData restore them with a highlight. A tap on a closed tower
 * leaves a hint, which OnUpdate clears as soon as the map moves.
 */
#include "meta/map/QuestChallengeMapItem.h"

#include "engine/types/DefineType.h"
#include "meta/map/MapExpander.h"
#include "meta/map/UIChallengeDescriptionScreen.h"
#include "ui/dialogs/UIControlStack.h"

namespace meta {

ENGINE_TYPE(QuestChallengeMapItem);

void QuestChallengeMapItem::UpdateData() {
    const net::Campaign::Tower& tower = *GetTower();
    SetViewMode(!tower.IsLocked);
    UpdateHeroAndBosses();
    const bool isPlain = !IsHeld() && !tower.IsLocked;
    ShowStars(isPlain ? tower.StarsCount() : 0);
    if (tower.StarsCount() > 0 && flag) flag->SetActive(false);
    // The gem marks a challenge that still has stars to win, so it goes once the tower has the
    // maximum.
    gemObject->SetActive(isPlain && tower.StarsCount() < net::Campaign::MAX_QUEST_STARS);
    PlaceGem();
}

// Places the gem above the stars, if there are any.
void QuestChallengeMapItem::PlaceGem() {
    const bool isHigh = !GetTower() || GetTower()->StarsCount() > 0;
    gemObject->GetTransform().SetLocalPosition({-0.03f, isHigh ? 0.243f : 0.159f, -0.091f});
}

void QuestChallengeMapItem::PreparePlayUnlockEvent() {
    ShowStars(0);
    SetViewMode(false);
    gemObject->SetActive(false);
    PlaceGem();
}

void QuestChallengeMapItem::PlayUnlockEvent() {
    UpdateData();
    ShowHighlight();
    if (soundPlayer) soundPlayer->Play(highlightClip.Get());
}

void QuestChallengeMapItem::OnPointerUpSuccess() {
    // With a hero on the tower, a tap shows that hero and does not go on to the base class.
    if (!GetTower()->HasHero()) return BaseQuestMapItem::OnPointerUpSuccess();
    PlayClickSound();
    towerAnimator->Play("Up");
    ShowHero();
}

void QuestChallengeMapItem::OnClick() {
    // OnUpdate clears the hint while the map moves, so a scroll in progress has to end before one
    // is shown.
    map->CancelMoving();
    eventClick();
    if (!GetTower()->IsOpen()) {
        hint = &hints.Show("HINTS/CHALLENGE_LOCK", GetTransform(), map->GetCamera());
        return;
    }
    const auto fill = [this](UIChallengeDescriptionScreen& screen) {
        // The screen gets the base class's OnClick as its callback, so the usual action of a click
        // waits for the screen to call it.
        screen.UpdateData(*GetTower(), {this, [this] { BaseQuestMapItem::OnClick(); }});
    };
    ui::UIControlStack::GetActive()->Show<UIChallengeDescriptionScreen>(ui::DialogMode::FullscreenTransparent,
                                                                        fill);
}

void QuestChallengeMapItem::OnUpdate() {
    if (hint && map->IsMoving()) widgets::HintBase::Clear();
}

}  // namespace meta
