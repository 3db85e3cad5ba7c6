/*
 * Builds the summary of an opened chest on one tween sequence: cards pop in first, then the rows
 * for gold, gems and experience. Show() ends and clears whatever ran before, makes a new finalSeq,
 * and lets ShowCards() and ShowRewards() insert their tweens at computed times. When the screen
 * closes, HoldBackRewards() has to run before FlyRewards(): it fills the flights list and moves
 * the rows to the canvas, and FlyRewards() empties that list by sending each row to its icon on
 * the resource panel.
 */
#include "meta/rewards/ChestSummary.h"

#include <algorithm>

#include "engine/canvas/Canvas.h"
#include "engine/layout/LayoutElement.h"
#include "engine/tweens/Shortcuts.h"
#include "engine/types/DefineType.h"
#include "ui/dialogs/UIControlStack.h"
#include "widgets/rewards/UIResourceWindow.h"

using engine::Ease;

namespace meta {

ENGINE_TYPE(ChestSummary);

namespace {

constexpr float SHORT_ANIM_TIME = 0.3f;
constexpr glm::vec3 REWARD_SCALE{1.3f, 1.3f, 3};
constexpr glm::vec3 CARD_ITEM_SCALE{1.5f, 1.5f, 1};
// Seconds between the starts of two neighbouring cards. Show() uses it too, to find out when the
// cards are done and the amounts may begin.
constexpr float betweenCards = 0.1f;

constexpr size_t longestRow = 4;

// Returns a scale at which a few cards fill their row. It is smaller if heroes and spells have a row each.
float FindScale(size_t heroes, size_t abilities) {
    // The total of both kinds counts, not the longer row. Two heroes alone give 4 / 2 = 2, a
    // single card gives 4 and is cut to 2.2, and five or more cards stay at 1. One hero with one
    // spell would give 2 but is cut to 1.3. The max() avoids a division by zero when there are no
    // cards.
    constexpr float largest = 2.2f, largestInTwoRows = 1.3f;
    const float fitting =
        static_cast<float>(longestRow) / static_cast<float>(std::max<size_t>(heroes + abilities, 1));
    return std::clamp(fitting, 1.0f, heroes > 0 && abilities > 0 ? largestInTwoRows : largest);
}

// Arranges the cards in centered rows.
void Arrange(engine::RectTransform& container, const std::vector<engine::RectTransform*>& cards,
             float scale) {
    constexpr glm::vec2 cell(280, 320);
    // Rounds up, so 6 cards make 2 rows. With no cards there are 0 rows: the loop doesn't run, and
    // the container asks for no height.
    const size_t rows = (cards.size() + longestRow - 1) / longestRow;
    for (size_t i = 0; i < cards.size(); ++i) {
        const size_t row = i / longestRow;
        const size_t length = std::min(longestRow, cards.size() - row * longestRow);
        const float column = static_cast<float>(i % longestRow) - static_cast<float>(length - 1) / 2;
        const float line = static_cast<float>(rows - 1) / 2 - static_cast<float>(row);
        cards[i]->SetAnchoredPosition(cell * glm::vec2(column, line));
    }
    container.SetLocalScale({scale, scale, 1});
    // The container is scaled as a whole, so the height reported to the layout is multiplied by
    // the same factor: two rows at scale 1.3 ask for 832.
    container.GetSceneObject().FindComponent<engine::LayoutElement>()->SetPreferredSize(
        1, scale * cell.y * static_cast<float>(rows));
}

void DestroyChildren(const engine::RectTransform& parent) {
    for (const auto& child : parent.GetSceneObject().GetChildren()) engine::Destroy(child.get());
}

}  // namespace

void ChestSummary::OnCreated() {
    // The lambdas keep pointers to the ChestAmount members of this object, so those members must
    // stay where they are as long as the subscriptions last.
    for (const ChestAmount* const reward : {&goldReward, &gemsReward, &expReward})
        reward->counter->eventUpdate.Add(this, [this, reward] { UpdateValue(*reward); });
}

void ChestSummary::UpdateValue(const ChestAmount& reward) {
    const int64_t value = reward.counter->GetCurrentValue();
    // Zero becomes an empty text, so a row that hasn't begun to count shows no number.
    reward.item->SetText(value == 0 ? "" : std::to_string(value));
}

void ChestSummary::Clear() {
    DestroyChildren(*heroesContainerTransform);
    DestroyChildren(*abilitiesContainerTransform);
}

void ChestSummary::Complete() {
    // The sequence goes first, because its callbacks can start a counter. Completing the counters
    // afterwards also ends a count that began this way.
    finalSeq.Kill(true);
    for (const ChestAmount* const reward : {&goldReward, &gemsReward, &expReward})
        reward->counter->Complete();
}

// ---- The animation.

void ChestSummary::Show(const net::Chest& chest, const std::vector<ChestCard>& cards, bool isSkipped) {
    constexpr float pause = 0.15f;
    // The old sequence holds tweens on the old cards, so it has to end before Clear() destroys
    // them.
    Complete();
    Clear();
    finalObject->SetActive(true);
    heroesObject->SetActive(chest.HasHeroesCards());
    abilitiesObject->SetActive(chest.HasAbilitiesCards());
    resourcesObject->SetActive(chest.HasResources());
    adsFreeObject->SetActive(chest.HasAdsFree());

    // Must exist before ShowCards() and ShowRewards(), since both insert into it.
    finalSeq = engine::MakeSequence();
    ShowCards(cards);
    // The amounts wait for the cards: 5 cards give 0.5 s, plus the pause of 0.15 s unless the
    // player has skipped.
    ShowRewards(chest, betweenCards * static_cast<float>(cards.size()) + (isSkipped ? 0 : pause), isSkipped);
    Play(clipOverview);
}

void ChestSummary::ShowCards(const std::vector<ChestCard>& cards) {
    const auto isAbility = [](const ChestCard& card) { return card.type == ChestCard::CardType::Ability; };
    // With more than one spell, the cards leave out the bonus word beside their gold.
    const bool areSeveral = std::ranges::count_if(cards, isAbility) > 1;
    std::vector<engine::RectTransform*> heroes, abilities;
    float start = 0;
    for (const ChestCard& card : cards) {
        // Heroes that are still to be announced as unlocked get no card here, and take no time in
        // the sequence.
        if (card.shouldBeUnlocked) continue;
        const auto& container = isAbility(card) ? abilitiesContainerTransform : heroesContainerTransform;
        FinalCardItem& item = engine::Instantiate(cardItemPrefab.Get(), container);
        (isAbility(card) ? abilities : heroes).push_back(&item.GetRect());
        item.GetSceneObject().SetActive(true);
        item.Init(card, areSeveral);
        // Cards start invisible and enlarged, then fade in while they shrink to normal size. The
        // third card shown starts at 0.2 s.
        item.GetCanvasGroup().SetAlpha(0);
        item.GetCardRect().SetLocalScale(CARD_ITEM_SCALE);
        finalSeq
            .Insert(start, engine::TweenScale(&item.GetCardRect(), 1, SHORT_ANIM_TIME).SetEase(Ease::OutCirc))
            .Insert(start,
                    engine::TweenAlpha(&item.GetCanvasGroup(), 1, SHORT_ANIM_TIME).SetEase(Ease::OutCirc))
            .InsertCallback(start, this, [this] { Play(clipOverviewMove); });
        start += betweenCards;
    }
    // Needs the final numbers of both kinds, so it waits until the loop is over. Both containers
    // get the same scale, which keeps heroes and spells equally large.
    const float scale = FindScale(heroes.size(), abilities.size());
    Arrange(*heroesContainerTransform, heroes, scale);
    Arrange(*abilitiesContainerTransform, abilities, scale);
}

void ChestSummary::ShowRewards(const net::Chest& chest, float start, bool isSkipped) {
    constexpr float betweenRewards = 0.8f, betweenSkipped = 0.1f;
    const std::pair<const ChestAmount*, int32_t> rewards[] = {
        {&goldReward, chest.gold}, {&gemsReward, chest.gems}, {&expReward, chest.exp}};
    // A row without an amount is hidden and takes no time. With gold and experience but no gems,
    // experience follows 0.8 s after gold, or 0.1 s after a skip.
    for (const auto& [reward, amount] : rewards) {
        reward->counter->GetSceneObject().SetActive(amount > 0);
        if (amount <= 0) continue;
        AnimateReward(*reward, amount, start, isSkipped);
        start += isSkipped ? betweenSkipped : betweenRewards;
    }
}

void ChestSummary::AnimateReward(const ChestAmount& reward, int32_t amount, float start, bool isSkipped) {
    constexpr float untilCount = 0.15f;
    // After a skip the counter holds the full amount at once and the whole row shrinks into place.
    // Otherwise it starts at 0, only the icon shrinks, and the count begins 0.15 s later.
    reward.counter->SetValue(isSkipped ? amount : 0, false);
    reward.group->SetAlpha(0);
    engine::RectTransform& row = reward.item->GetRect();
    // Both scales are set in either case, because the same rows serve every chest and may still
    // carry the values of the previous one.
    row.SetLocalScale(isSkipped ? REWARD_SCALE : glm::vec3(1));
    reward.icon->SetLocalScale(isSkipped ? glm::vec3(1) : REWARD_SCALE);
    engine::RectTransform& scaled = isSkipped ? row : *reward.icon;
    finalSeq.Insert(start, engine::TweenScale(&scaled, 1, SHORT_ANIM_TIME).SetEase(Ease::OutCirc))
        .Insert(start, engine::TweenAlpha(reward.group, 1, SHORT_ANIM_TIME).SetEase(Ease::OutCirc))
        .InsertCallback(start, this, [this] { Play(clipShowReward); });
    if (isSkipped) return;
    finalSeq.InsertCallback(start + untilCount, this,
                            [counter = reward.counter, amount] { counter->SetValue(amount, true); });
}

// ---- The flight to the resource panel.

void ChestSummary::HoldBackRewards(const net::Chest& chest) {
    // The rows are about to leave the summary, so they must show their final amounts first.
    Complete();
    const auto& bar = widgets::UIResourceWindow::Instance;
    // Without a resource panel no flight is recorded, and FlyRewards() then has nothing to move.
    if (!bar) return;
    if (chest.gold > 0)
        flights.push_back({goldReward.item, &bar->GoldCoinIcon(),
                           widgets::HoldBack(&net::Account::goldController, chest.gold)});
    if (chest.gems > 0)
        flights.push_back(
            {gemsReward.item, &bar->GemIcon(), widgets::HoldBack(&net::Account::gemsController, chest.gems)});
    if (chest.exp > 0)
        flights.push_back({expReward.item, &bar->ExpProgressBar().ExpStarIcon(), widgets::HoldBackExp()});
    // Keep the amounts visible while the screen fades out.
    auto* const canvas = GetSceneObject().FindComponentAbove<engine::Canvas>(engine::Look::InactiveToo);
    if (!canvas) return;
    for (const Flight& flight : flights) flight.item->ChangeParent(canvas->GetRect(), *canvas);
}

void ChestSummary::FlyRewards() {
    // If the page below covers the resource panel, raise the panel; otherwise the flight would be hidden.
    const auto stack = ui::UIControlStack::GetActive();
    const auto* const page = stack ? stack->GetLastItem() : nullptr;
    const auto bar = widgets::UIResourceWindow::Instance;
    engine::Event<> landed;
    if (!flights.empty() && bar->IsActive() && page &&
        page->Settings.Visibility == ui::VisibilityEnum::UnderLayer) {
        const float depth = page->GetUiCamera()->depth;
        // The panel is raised at the depth of the page's own camera. The same depth is handed back
        // to ReturnFrom() later, so both calls have to agree on it.
        bar->SetVisibility(ui::VisibilityEnum::OverLayerAndDisable, depth);
        // Lower the panel again afterwards, because it covers the title and the close button of the page.
        landed = {page, [bar, depth] { bar->ReturnFrom(depth); }};
    }
    // The exchange empties the member list before any flight starts, so a second call doesn't send
    // the same rows again.
    for (const auto& [item, target, land] : std::exchange(flights, {})) {
        // During a battle the resource panel is hidden, so add the amount to its counter without a flight.
        if (!target->GetSceneObject().IsActiveInHierarchy()) {
            engine::Destroy(&item->GetSceneObject());
            continue;
        }
        item->SetTargetTransform(*target);
        item->ChangeParentToTargetCanvas();
        // Registered before StartAnimation(), so that the held amount is released when the row
        // reaches its icon.
        item->eventAppearTarget.Add(nullptr, land);
        item->StartAnimation(true, widgets::TypeStartAnimation::Static, true, {}, landed);
    }
}

}  // namespace meta
