#pragma once

#include "engine/text/Text.h"
#include "ui/controls/UITimer.h"
#include "widgets/BaseView.h"

namespace meta {

// The number of the player's chest keys, or the time until the next one.
class UIChestKey : public widgets::BaseView {
protected:
    void OnUpdateData(bool animated) override;

private:
    engine::Ref<engine::Text> count;
    engine::Ref<engine::SceneObject> countObject;
    engine::Ref<ui::UITimer> timer;

    ENGINE_CLASS(UIChestKey, (widgets::BaseView), (count, countObject, timer))
};

}  // namespace meta
