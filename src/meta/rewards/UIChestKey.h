#pragma once

#include "engine/text/Text.h"
#include "ui/controls/UITimer.h"
#include "widgets/BaseView.h"

namespace meta {

// How many keys for chests the player has, or when the next one comes.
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
