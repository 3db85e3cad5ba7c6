/*
 * Fills an opponent's card from shared DuelData and blends its parts between two layouts.
 * UpdateData must come first, since the result, squad and buttons are all read from the stored
 * duelData. SetMode drives Arrange with a share from 0 to 1, at once or through a tween sequence,
 * and refreshes the buttons because one of them depends on the mode. The play methods hand the
 * same duelData to the battle or its replay.
 */
#include "meta/duels/DuelsEnemyItem.h"

#include <fmt/format.h>

#include <algorithm>

#include "battle/characters/EntityConfig.h"
#include "battle_host/GamePlayer.h"
#include "engine/resources/Resources.h"
#include "engine/tweens/Shortcuts.h"
#include "engine/types/DefineType.h"
#include "meta/duels/DuelBattles.h"
#include "meta/profile/OpenProfile.h"
#include "net/account/Account.h"
#include "net/duels/DuelData.h"
#include "net/shell/IRewardedAds.h"
#include "ui/controls/UIControl.h"
#include "ui/dialogs/ScreenLoad.h"
#include "ui/lists/CardRows.h"
#include "ui/lists/TransformUtils.h"
#include "ui/rewards/UIFlyingRewardBase.h"

namespace meta {

ENGINE_TYPE(DuelsEnemyItem);

namespace {

// A value in the short and in the full layout.
struct Way {
    glm::vec2 shortForm, fullForm;

    // The clamp keeps a share outside 0 to 1 from overshooting either layout. For buttonPlace, a
    // share of 0.5 gives (164, 106.5), halfway between (328, 123) and (0, 90).
    glm::vec2 At(float share) const { return glm::mix(shortForm, fullForm, std::clamp(share, 0.0f, 1.0f)); }
};

constexpr glm::vec2 shortSize{960, 246};
constexpr Way ratingPlace{{-148, -114}, {-122, -134}};
constexpr Way starsPlace{{-151, -75.5f}, {-126.5f, -95.4f}};
constexpr Way profilePlace{{350, -123}, {300, -110}};
constexpr Way profileScale{{1, 1}, {0.8f, 0.8f}};
constexpr Way buttonPlace{{328, 123}, {0, 90}};
constexpr Way buttonSize{{300, 245}, {400, 100}};

void ShowHero(engine::SceneObject& card, const battle::EntityConfig& hero) {
    card.SetActive(true);
    card.FindChild("Face")->FindComponent<engine::Image>()->SetSprite(
        engine::Engine::Get().resources.Load<engine::Sprite>("cards/" + hero.GetName()));
    // Levels are stored from zero, so level 0 is shown as 1.
    card.FindChild("Level/Count")->FindComponent<engine::Text>()->SetText(std::to_string(hero.level + 1));
}

}  // namespace

// ---- Content.

void DuelsEnemyItem::UpdateData(std::shared_ptr<net::DuelData> data) {
    duelData = std::move(data);
    // Works on a copy, so that the replaced avatar changes only what this card shows and not the
    // profile shared through duelData.
    net::Profile seen = *duelData->profile;
    if (duelData->ny) seen.avatar = "Santa";
    profile->UpdateData(seen);
    ratingText->SetText(std::to_string(duelData->rating));
    leagueControl->SetLeague(duelData->league, false);
    ShowResult();
    ShowSquad();
    ShowButtons();
}

// With 2 stars, the objects at 0 and 1 light up and the rest go dark. A gain gets an explicit
// plus, as in "+12"; zero and losses are printed as they are.
void DuelsEnemyItem::ShowResult() {
    for (size_t i = 0; i < starsProgressControl.size(); ++i)
        starsProgressControl[i]->SetActive(static_cast<int>(i) < duelData->stars);
    const int rating = duelData->lastRating;
    lastRatingText->SetText(rating > 0 ? fmt::format("+{}", rating) : std::to_string(rating));
    // Grey needs both no rating change and no stars. A change of 0 with 1 star is still green, and
    // a loss is red whatever the stars.
    const bool isPlain = rating == 0 && duelData->stars == 0;
    lastRatingText->SetColor(rating < 0 ? redColor : isPlain ? grayColor : greenColor);
}

void DuelsEnemyItem::ShowSquad() {
    constexpr int inRow = 4;
    constexpr float gap = 18;
    // The list may be updated many times, so the old cards go first; otherwise each update would
    // add the squad again.
    ui::TransformUtils::RemoveChildren(heroesContainerRectTransform->GetSceneObject());
    std::vector<engine::Ref<engine::RectTransform>> cards;
    for (const auto& hero : duelData->heroes) {
        cards.emplace_back(&engine::Instantiate(itemPrefab, heroesContainerRectTransform));
        ShowHero(cards.back()->GetSceneObject(), *hero);
    }
    ui::PlaceInRows(*heroesContainerRectTransform, cards, inRow, gap, 1);
}

void DuelsEnemyItem::ShowButtons() {
    const bool isOpen = !duelData->HasResult();
    // The advertisement is asked for once per duel: as soon as isShownAd is set, the plain play
    // button takes the place of playWithAD. The two are never shown together, and neither is shown
    // after a result.
    const bool isBehindAd = isOpen && duelData->withAD && !duelData->isShownAd;
    for (const auto& object : playObject) object->SetActive(isOpen);
    for (const auto& object : replayObject) object->SetActive(!isOpen);
    replayButton->SetActive(!isOpen && duelData->replayInfo);
    playWithAD->GetSceneObject().SetActive(isBehindAd);
    playButtonContainer->GetSceneObject().SetActive(isOpen && !isBehindAd);
    fullInfoButton->GetSceneObject().SetActive(!isFullMode);
}

// ---- Short and full layout.

void DuelsEnemyItem::SetFullSize(const glm::vec2& size) {
    fullSize = size;
    // During an animation nothing needs to be done here, because each step of Arrange reads
    // fullSize anew. The short layout at rest doesn't use it.
    if (isFullMode && !IsAnimating()) Arrange(1);
}

void DuelsEnemyItem::SetMode(bool full, bool animated) {
    const float from = isFullMode ? 1.0f : 0.0f, to = full ? 1.0f : 0.0f;
    // Set before ShowButtons, which hides fullInfoButton in the full layout.
    isFullMode = full;
    sequence.Kill();
    if (duelData) ShowButtons();
    // Puts the card exactly in its final state. It ends both paths, the immediate one and the
    // animated one, and clears the sequence so that IsAnimating() turns false.
    const auto rest = [this, to] {
        sequence = {};
        Arrange(to);
        heroesContainerCanvasGroup->SetAlpha(to);
    };
    if (!animated || from == to) return rest();
    // The heroes appear when the card has grown, and are gone before it has shrunk.
    constexpr float seconds = 0.25f, appearing = 0.15f, vanishing = 0.125f;
    const engine::Sequence steps = engine::MakeSequence();
    // Growing takes 0.25 s and then 0.15 s for the heroes, 0.4 s in all. Shrinking takes 0.25 s,
    // with the heroes fading during its first half.
    steps.Append(engine::TweenValue(this, from, to, seconds, [this](float share) { Arrange(share); }));
    if (full)
        steps.Append(engine::TweenAlpha(heroesContainerCanvasGroup, 1, appearing));
    else
        steps.Join(engine::TweenAlpha(heroesContainerCanvasGroup, 0, vanishing));
    sequence = steps.OnComplete(this, rest);
}

// Moves and sizes everything except the heroes' alpha, which SetMode handles because it follows
// its own timing.
void DuelsEnemyItem::Arrange(float share) {
    GetRect().SetSizeDelta(Way{shortSize, fullSize}.At(share));
    lastRatingText->GetRect().SetAnchoredPosition(ratingPlace.At(share));
    starsContainer->SetAnchoredPosition(starsPlace.At(share));
    profileContainer->SetAnchoredPosition(profilePlace.At(share));
    profileContainer->SetLocalScale({profileScale.At(share), 1});
    // Both play buttons are arranged though at most one is visible, so they can be swapped without
    // a jump.
    for (const auto& button : {playButtonContainer, playWithAD}) {
        button->SetAnchoredPosition(buttonPlace.At(share));
        button->SetSizeDelta(buttonSize.At(share));
    }
    // The squad takes touches only when fully open; at any smaller share they pass through to what
    // lies beneath.
    heroesContainerCanvasGroup->SetBlocksRaycasts(share == 1);
}

// ---- Buttons.

void DuelsEnemyItem::UIClick() { OpenProfile(duelData->profile->id, *this); }

// Closes the dialog, so that the player sees the result on the arena's page after the fight.
void DuelsEnemyItem::Play() {
    if (auto* const dialog = GetSceneObject().FindComponentAbove<ui::UIControl>()) dialog->Hide();
    DuelBattles::Start(duelData, false);
}

void DuelsEnemyItem::PlayWithAd() {
    const auto ads = foundation::ObjectExtensions::Find<net::IRewardedAds>();
    // Without an advertisement service the tap does nothing, and the fight doesn't start.
    if (!ads) return;
    ads->Show(net::AdType::DuelEnemy, {}, {this, [this] {
                                               // Marked before the fight starts, so the next
                                               // ShowButtons offers the plain button for this duel.
                                               duelData->isShownAd = true;
                                               Play();
                                           }});
}

// Relies on ShowButtons, which shows replayButton only if the duel has replayInfo.
void DuelsEnemyItem::PlayReplay() {
    ui::UIFlyingRewardBase::ClearAllFXs();
    ui::ScreenLoad::ShowNow(true);
    battle_host::GamePlayer& host = *battle_host::GamePlayer::Instance;
    host.GameTitle.clear();
    host.StartReplay(duelData->replayInfo);
}

void DuelsEnemyItem::PlayAddRatingAnimation() {
    // Completes a punch that is still running, so the new one starts from the text's normal scale.
    addRatingTween.Kill(true);
    const engine::Ref<engine::Transform> text = &lastRatingText->GetTransform();
    addRatingTween = engine::PunchScale(text, glm::vec3(1), 0.4f, 2).SetDelay(0.5f);
}

void DuelsEnemyItem::OnDisabled() {
    sequence.Kill();
    sequence = {};
    addRatingTween.Kill(true);
}

}  // namespace meta
