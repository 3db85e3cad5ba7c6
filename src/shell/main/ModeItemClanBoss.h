#pragma once

#include "shell/main/ModeItemBase.h"
#include "ui/controls/UIProgressBar.h"
#include "ui/controls/UITimer.h"

namespace net {
class ClanBossEvent;
}

namespace shell {

// The card of the clan boss, with its health and what the player can do at the moment.
class ModeItemClanBoss : public ModeItemBase {
public:
    void OnCreated() override;

protected:
    void OnUpdateData(bool animated) override;
    void ToggleModes() override;

private:
    // These three accept null, for when there is no event.
    void ShowProgress(const net::ClanBossEvent* boss);
    void ShowTimer(const net::ClanBossEvent* boss);
    void ShowTitle(const net::ClanBossEvent* boss);

    engine::Ref<ui::UIProgressBar> progressBar;
    engine::Ref<engine::Text> title;
    engine::Ref<engine::SceneObject> titleObject;
    engine::Ref<ui::UITimer> phaseTimer;
    engine::Ref<engine::SceneObject> activeObject;
    engine::Ref<engine::Text> dungeonText, needLevelLabel, needJoinLabel;
    engine::Ref<engine::SceneObject> notificationMark;

    ENGINE_CLASS(ModeItemClanBoss, (ModeItemBase),
                 (progressBar, title, titleObject, phaseTimer, activeObject, dungeonText, needLevelLabel,
                  needJoinLabel, notificationMark))
};

}  // namespace shell
