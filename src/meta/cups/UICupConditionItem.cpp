/*
 * Shows the conditions of a cup in a fixed set of rows, each with either a progress bar or a mark
 * for completion.
 */
#include "meta/cups/UICupConditionItem.h"

#include <fmt/format.h>

#include <algorithm>

#include "engine/types/DefineType.h"
#include "foundation/settings/ApplicationSettings.h"

namespace meta {

ENGINE_TYPE(UICupConditionItem);

void UICupConditionItem::UpdateData(const net::CupCondition& condition) {
    const bool isComplete = condition.IsComplete();
    captionText->SetText(condition.LocalizedDescription());
    // The bar is hidden once the condition is complete, so debug mode shows the raw numbers
    // instead.
    debugText->GetSceneObject().SetActive(isComplete &&
                                          foundation::ApplicationSettings::IsDebugActive.Value());
    debugText->SetText(fmt::format("{}/{}", condition.progress, condition.required));
    valueObject->SetActive(!isComplete);
    progressBar->GetSceneObject().SetActive(!isComplete);
    completeObject->SetActive(isComplete);
    // The cap keeps the bar within its range: 12 of 10 would count as 10.
    if (!isComplete) progressBar->Init(std::min(condition.progress, condition.required), condition.required);
}

void UICupConditionItem::Fill(const std::vector<UICupConditionItem*>& rows, const net::Cup& cup) {
    const auto& conditions = cup.Conditions();
    // Three rows with two conditions hide the third row; conditions beyond the last row aren't
    // shown.
    for (size_t i = 0; i < rows.size(); i++) {
        rows[i]->GetSceneObject().SetActive(i < conditions.size());
        if (i < conditions.size()) rows[i]->UpdateData(conditions[i]);
    }
}

}  // namespace meta
