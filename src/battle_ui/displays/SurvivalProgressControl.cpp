/*
 * Fills a bar between two checkpoints, marks the checkpoints between them, and sends stars flying
 * from those marks. DistanceChanged moves the fill; CheckpointChanged lights the marks and then
 * either moves the bar on to the next chest at once or first lets the new stars fly.
 * lastRewardCheckpoint separates stars that have flown from new ones. Without checkpoint data the
 * bar just spans the current and the next checkpoint distance.
 */
#include "battle_ui/displays/SurvivalProgressControl.h"

#include <algorithm>

#include "engine/Engine.h"
#include "engine/input/ScreenPoints.h"
#include "engine/tweens/Shortcuts.h"
#include "engine/types/DefineType.h"
#include "ui/controls/RectTransformExtension.h"

using battle::CheckpointInfo;
using battle::Constants::GetCheckpointDistanceInt;
using ui::RectTransformExtension::FindCamera;

namespace battle_ui {

ENGINE_TYPE(SurvivalProgressControl);

namespace {

constexpr int32_t mostDelimiters = 10;  // if there are more checkpoints, they aren't marked
constexpr float secondsBeforeStars = 1;
constexpr float secondsBetweenStars = 0.25f;
constexpr float flightSeconds = 0.5f;

}  // namespace

void SurvivalProgressControl::OnCreated() {
    foundation::ObjectExtensions::Inject(*this);
    distanceSystem = game->GetSystem<battle::SurvivalDistanceSystem>();
}

void SurvivalProgressControl::OnEnabled() {
    // A run may start beyond some checkpoints. HandleGameStarted() counts those as already
    // rewarded, so their stars don't fly.
    hub.Add<&SurvivalProgressControl::HandleGameStarted>(globalEvents->GameStarted, this);
    hub.Add<&SurvivalProgressControl::OnDistanceChanged>(globalEvents->DistanceChanged, this);
    hub.Add<&SurvivalProgressControl::OnCheckpointChanged>(globalEvents->CheckpointChanged, this);
    InitializeData();
    // Needed when the panel is enabled again: InitializeData() may then keep the old range and
    // leave the fill untouched.
    OnDistanceChanged();
}

void SurvivalProgressControl::OnDisabled() { hub.Clear(); }

void SurvivalProgressControl::OnRectSizeChanged() {
    // The marks are placed by the height of their container, so a new size means placing them
    // again. The size can change before OnCreated() has set distanceSystem, hence the check.
    if (distanceSystem) RebuildProgress(false);
}

// ---- The bar.

const CheckpointInfo* SurvivalProgressControl::FindNextChest() const {
    return distanceSystem->SurvivalInfo.GetNextChestCheckpoint(distanceSystem->GetCurrentCheckpoint());
}

void SurvivalProgressControl::InitializeData() {
    if (!HasCheckpoints()) return UpdateProgressSimple();
    const CheckpointInfo* const next = FindNextChest();
    contentObject->SetActive(next);
    // An index of -1 means that no range was chosen yet. Once there is one, enabling the panel
    // again keeps it, and only MoveOn() changes it.
    if (!next || nextCheckpointIndex != -1) return;
    const battle::SurvivalInfo& info = distanceSystem->SurvivalInfo;
    const int32_t current = distanceSystem->GetCurrentCheckpoint();
    const CheckpointInfo* const last = info.GetCurrentChestCheckpoint(current);
    // With no chest behind the squad, the bar starts at the current rollback checkpoint.
    lastCheckpointIndex = last ? last->index : info.GetCurrentRollback(current);
    nextCheckpointIndex = next->index;
    RebuildProgress(false);
}

void SurvivalProgressControl::SetRange(int32_t from, int32_t to) {
    minDistance = from;
    maxDistance = to;
    startText->SetText(std::to_string(from));
    endText->SetText(std::to_string(to));
    OnDistanceChanged();
}

void SurvivalProgressControl::OnDistanceChanged() {
    // An empty range would divide by zero below. Otherwise, from 100 to 300 a distance of 150
    // gives (150 - 100) / 200 = 0.25.
    if (minDistance == maxDistance) return;
    const auto low = static_cast<float>(minDistance), high = static_cast<float>(maxDistance);
    const float distance = std::clamp(distanceSystem->CurrentDistanceFloat(), low, high);
    progressBar->SetProgress((distance - low) / (high - low));
}

void SurvivalProgressControl::RebuildProgress(bool animated) {
    if (!HasCheckpoints()) return;
    if (const CheckpointInfo* chest = FindNextChest())
        ShowChest(*chest);
    else
        chestImage->GetSceneObject().SetActive(false);
    SetRange(GetCheckpointDistanceInt(lastCheckpointIndex), GetCheckpointDistanceInt(nextCheckpointIndex));
    // Equal ends leave nothing to show, as when both indices are still -1. Returning here also
    // keeps equal indices from PlaceDelimiters(), where "between" would be -1 and become a huge
    // count.
    if (minDistance == maxDistance) return contentObject->SetActive(false);
    PlaceDelimiters(animated);
}

// Hides a chest that can't be earned: in the first stages only a new record earns a chest.
void SurvivalProgressControl::ShowChest(const CheckpointInfo& chest) {
    chestImage->SetSprite(chestsSprites->GetSprite(static_cast<foundation::ChestTypeEnum>(chest.chest)));
    chestImage->GetSceneObject().SetActive(networkBroker->IsEditor() ||
                                           !networkBroker->IsSurvivalSimpleMode() ||
                                           networkBroker->GetSurvivalRecord() < chest.Distance());
}

void SurvivalProgressControl::PlaceDelimiters(bool animated) {
    // Both ends are excluded. From checkpoint 4 to 8 there are 3 marks, for 5, 6 and 7, at 1/4,
    // 2/4 and 3/4 of the height. They are spaced evenly by index, not by distance.
    const int32_t between = nextCheckpointIndex - lastCheckpointIndex - 1;
    const auto count = static_cast<size_t>(between <= mostDelimiters ? between : 0);
    // Marks that are still needed are reused; just the surplus is destroyed or the shortage
    // created.
    for (; delimiters.size() > count; delimiters.pop_back())
        engine::Destroy(&delimiters.back()->GetSceneObject());
    while (delimiters.size() < count)
        delimiters.emplace_back(&engine::Instantiate(delimiterTemplate, delimiterContainer));
    for (size_t i = 0; i < count; i++) {
        ProgressDelimiter& delimiter = *delimiters[i];
        const int32_t checkpoint = lastCheckpointIndex + 1 + static_cast<int32_t>(i);
        const float share = static_cast<float>(i + 1) / static_cast<float>(between + 1);
        delimiter.GetRect().SetAnchoredPosition({0, share * delimiterContainer->GetSize().y});
        delimiter.UpdateData(distanceSystem->SurvivalInfo, checkpoint);
        delimiter.ActiveState(distanceSystem->GetCurrentCheckpoint() >= checkpoint, animated);
    }
}

void SurvivalProgressControl::UpdateProgressState() {
    for (const auto& delimiter : delimiters)
        delimiter->ActiveState(delimiter->Checkpoint() <= distanceSystem->GetCurrentCheckpoint(), true);
}

// Shows the way to the next checkpoint if nothing is known about chests.
void SurvivalProgressControl::UpdateProgressSimple() {
    chestImage->GetSceneObject().SetActive(false);
    SetRange(distanceSystem->CurrentCheckpointDistance(), distanceSystem->NextCheckpointDistance());
}

void SurvivalProgressControl::OnCheckpointChanged() {
    if (!HasCheckpoints()) return UpdateProgressSimple();
    const int32_t current = distanceSystem->GetCurrentCheckpoint();
    // Has to come before the stars, because FindNewStars() takes only marks that are lit.
    UpdateProgressState();
    if (!distanceSystem->SurvivalInfo.NeedAnimateStars(lastRewardCheckpoint, current)) return MoveOn();
    // The bar moves on after the flight, so the marks stay in place while their stars leave.
    AnimateStarsToCanvasTop({this, [this] { MoveOn(); }});
    // Must follow the call above, which still compares with the old value to find the new stars.
    // Set earlier, it would leave none to fly.
    lastRewardCheckpoint = current;
}

void SurvivalProgressControl::MoveOn() {
    const CheckpointInfo* const next = FindNextChest();
    contentObject->SetActive(next);
    // Until the chest ahead changes, the bar stays. When it does, a bar from 4 to 8 with the next
    // chest at 12 becomes one from 8 to 12.
    if (!next || next->index == nextCheckpointIndex) return;
    lastCheckpointIndex = std::exchange(nextCheckpointIndex, next->index);
    RebuildProgress(true);
}

// ---- Stars.

std::vector<const ProgressDelimiter*> SurvivalProgressControl::FindNewStars() const {
    std::vector<const ProgressDelimiter*> stars;
    for (const auto& delimiter : delimiters)
        if (delimiter->IsStar() && delimiter->IsActiveState() &&
            delimiter->Checkpoint() > lastRewardCheckpoint)
            stars.push_back(delimiter.Get());
    return stars;
}

float SurvivalProgressControl::CalculateAnimationTime() const {
    // Three stars start after 1, 1.25 and 1.5 seconds, and the result is 1.75. The flight of the
    // last one isn't included.
    return secondsBeforeStars + secondsBetweenStars * static_cast<float>(FindNewStars().size());
}

void SurvivalProgressControl::AnimateStars(const std::function<void(const glm::vec2& start)>& createStar,
                                           engine::Event<> callback) {
    starsAnimation.Kill();
    starsAnimation = engine::MakeSequence();
    float time = secondsBeforeStars;
    for (const ProgressDelimiter* star : FindNewStars()) {
        // The position is read now and copied into the callback, which therefore doesn't depend on
        // a mark that may be moved or destroyed by then.
        const glm::vec2 start = ui::RectTransformExtension::GetScreenPosition(star->GetTransform());
        starsAnimation.InsertCallback(time, this, [createStar, start] { createStar(start); });
        time += secondsBetweenStars;
    }
    // For three stars this is 1.75 + 0.5 = 2.25 seconds, when the last star, started at 1.5, has
    // finished its flight. Without stars it is still called, after 1.5 seconds.
    starsAnimation.InsertCallback(time + flightSeconds, this, [callback] { callback(); });
}

void SurvivalProgressControl::AnimateStarsToChest() {
    // Counts with the same filter that AnimateStars() uses, before the first star is created.
    networkBroker->StarsControllerReserv(static_cast<int64_t>(FindNewStars().size()));
    AnimateStars([this](const glm::vec2& start) { uiBroker->CreateStarToChest(start, *this); }, {});
}

void SurvivalProgressControl::AnimateStarsToCanvasTop(engine::Event<> callback) {
    AnimateStars([this](const glm::vec2& start) { CreateStarToCanvasTop(start); }, std::move(callback));
}

void SurvivalProgressControl::CreateStarToCanvasTop(const glm::vec2& start) const {
    const engine::Camera* const camera = FindCamera(starsLayer->GetSceneObject());
    const auto toLayer = [&](const glm::vec2& point) {
        // A point that can't be converted becomes the origin of the layer.
        return engine::ScreenPointToLocal(*starsLayer, point, camera).value_or(glm::vec2(0));
    };
    const engine::Screen& screen = engine::Engine::Get().GetScreen();
    const glm::vec2 size(screen.width, screen.height);
    // On a screen of 1000 by 2000 with an adjustment of 1.4, the target is (500, 2800): centred,
    // and beyond the edge of the screen.
    const glm::vec2 target = toLayer(size * glm::vec2(0.5f, starsTargetAdjustment));
    CreateStarAnimator(*starsLayer, toLayer(start), [target] { return target; });
}

ui::StarToChestAnimator& SurvivalProgressControl::CreateStarAnimator(
    engine::RectTransform& parent, const glm::vec2& start, ui::StarToChestAnimator::Place target) const {
    auto& star = engine::Instantiate(starsToChestAnimatorTemplate, &parent);
    star.unitSphereCoeff = 350;
    star.starSize2 = glm::vec3(2);
    // AnimateStars() adds the same flightSeconds before its callback, so the two have to stay
    // equal.
    star.InitializeStraightMove(start, std::move(target), flightSeconds);
    return star;
}

}  // namespace battle_ui
