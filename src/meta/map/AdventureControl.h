#pragma once

#include <optional>
#include <vector>

#include "battle_ui/displays/UIStarsAndGoldController.h"
#include "net/campaign/Quest.h"
#include "ui/controls/UIProgressBar.h"
#include "ui/controls/UITimer.h"
#include "widgets/BaseView.h"
#include "widgets/ChestButton.h"

namespace meta {

// A level of the adventure. It is locked until the campaign has come far enough.
class AdventureListItem : public engine::RectComponent {
public:
    // Null if the level is locked.
    void UpdateData(const net::Quest* level);
    void Click();

private:
    engine::Ref<battle_ui::UIStarsProgressControl> starsProgressControl;
    engine::Ref<engine::Material> grayMaterial;
    engine::Ref<engine::Image> backgroundImage;
    engine::Ref<engine::SceneObject> lockObject;
    std::optional<net::Quest> quest;

    ENGINE_CLASS(AdventureListItem, (engine::RectComponent),
                 (starsProgressControl, grayMaterial, backgroundImage, lockObject, Click))
};

// The progress bar of the collected stars, with the chests along it.
class AdventureProgressbar : public engine::RectComponent {
public:
    void UpdateValue();

    void OnStart() override;

private:
    std::vector<engine::Ref<widgets::ChestButton>> chests;
    engine::Ref<ui::UIProgressBar> chestProgressBar;
    engine::Ref<engine::Text> progressText;

    ENGINE_CLASS(AdventureProgressbar, (engine::RectComponent), (chests, chestProgressBar, progressText))
};

// The adventure: its levels, its chests, and the time until it restarts.
class AdventureControl : public widgets::BaseView {
protected:
    void OnUpdateData(bool animated) override;

private:
    void Init();

    engine::Ref<AdventureProgressbar> adventureProgressbar;
    engine::Ref<engine::RectTransform> contentRect;
    engine::Ref<ui::UITimer> resetTimer;

    ENGINE_CLASS(AdventureControl, (widgets::BaseView), (adventureProgressbar, contentRect, resetTimer))
};

}  // namespace meta
