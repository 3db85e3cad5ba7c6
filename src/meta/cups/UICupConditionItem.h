#pragma once

#include <vector>

#include "engine/text/Text.h"
#include "net/cups/Cup.h"
#include "ui/controls/UIProgressBar.h"

namespace meta {

// A condition of a cup, with its progress or a mark that it is met.
class UICupConditionItem : public engine::RectComponent {
public:
    void UpdateData(const net::CupCondition& condition);
    // Fills the rows with the conditions of the cup, and hides the remaining rows.
    static void Fill(const std::vector<UICupConditionItem*>& rows, const net::Cup& cup);

private:
    engine::Ref<engine::Text> captionText, debugText;
    engine::Ref<ui::UIProgressBar> progressBar;
    engine::Ref<engine::SceneObject> valueObject, completeObject;

    ENGINE_CLASS(UICupConditionItem, (engine::RectComponent),
                 (captionText, debugText, progressBar, valueObject, completeObject))
};

}  // namespace meta
