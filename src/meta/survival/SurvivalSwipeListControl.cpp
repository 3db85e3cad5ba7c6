/*
 * Fills the pages of the stage carousel, one for each stage from 0 to MAX_STAGE.
 * UpdateItemSwapeList compares the index of a page with CurrentIndex and hands the resulting state
 * to the item, which sets its picture, title and marks. CurrentIndex and CurrentValue therefore
 * have to be up to date before the list is updated.
 */
#include "meta/survival/SurvivalSwipeListControl.h"

#include <fmt/format.h>

#include "engine/Engine.h"
#include "engine/text/Localization.h"
#include "engine/types/DefineType.h"
#include "meta/survival/SurvivalStages.h"
#include "net/account/Account.h"
#include "net/survival/SurvivalManager.h"
#include "ui/controls/NameValidators.h"

namespace meta {

ENGINE_TYPE(SurvivalSwipeListControlItem);
ENGINE_TYPE(SurvivalSwipeListControl);

void SurvivalSwipeListControlItem::UpdateData(SwipeListItemState state, int32_t value, int32_t index) {
    State = state;
    ShowStagePicture(*stagePictures, index);
    if (const auto title = engine::Engine::Get().localization.Translate(StageTerm(index)))
        titleText->SetText(ui::ToUpperCase(*title));
    lockObject->SetActive(state == SwipeListItemState::Close);
    completedObject->SetActive(state == SwipeListItemState::Open);
    const auto& season = net::Account::Instance->survivalManager->seasonTime;
    // Without a season time even the current stage shows neither bar nor timer.
    const bool hasProgress = state == SwipeListItemState::Current && season;
    progressBar->GetSceneObject().SetActive(hasProgress);
    timer->GetSceneObject().SetActive(hasProgress);
    if (!hasProgress) return;
    timer->SetTargetTime(*season);
    ShowProgress(value);
}

void SurvivalSwipeListControlItem::ShowProgress(int32_t value) {
    const auto& checkpoints = net::Account::Instance->survivalManager->survivalInfo.checkpointsInfo;
    const int32_t last = checkpoints.empty() ? 0 : checkpoints.back().Distance();
    // With the last checkpoint at 1500, a distance of 750 fills half the bar and 1600 fills it
    // completely, while the text still says "1600 / 1500". Without checkpoints the bar stays
    // empty, which avoids a division by zero.
    progressBar->SetProgress(last > 0 ? std::min(static_cast<float>(value) / static_cast<float>(last), 1.0f)
                                      : 0);
    currentDistance->SetText(fmt::format("{} / {}", value, last));
}

void SurvivalSwipeListControl::SetParameters() {
    constexpr int last = net::SurvivalManager::MAX_STAGE;
    parameters = {
        .pageCount = last + 1, .firstVisibleItemIndex = 0, .swapPageLimit0 = 0, .swapPageLimit1 = last};
}

// If CurrentIndex is 2, pages 0 and 1 are Open, which means completed, and those from 3 on are
// Close.
void SurvivalSwipeListControl::UpdateItemSwapeList(widgets::SwipeListControlItem& item, int index) {
    using enum SwipeListItemState;
    if (auto* const stage = engine::As<SurvivalSwipeListControlItem>(&item))
        stage->UpdateData(index == CurrentIndex  ? Current
                          : index < CurrentIndex ? Open
                                                 : Close,
                          CurrentValue, index);
}

}  // namespace meta
