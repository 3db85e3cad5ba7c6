#pragma once

#include <vector>

#include "engine/canvas/Canvas.h"
#include "engine/text/Text.h"
#include "foundation/battle/IGamePlayer.h"
#include "foundation/battle/ISettingsBroker.h"
#include "foundation/injection/IoCContainer.h"

namespace battle {
class GameFrame;
}

namespace battle_ui {

// For developers: shows how full the pools of the running battle are, on top of everything else.
class UIGameMemoryPanel : public engine::Component {
public:
    // Red for a pool that is nearly full, yellow for one that is more than half full.
    static void SetColor(engine::Text& text, int32_t free, int32_t capacity);

    void OnStart() override;
    void OnUpdate() override;

private:
    void Refresh(battle::GameFrame& frame);

    engine::Ref<engine::SceneObject> panel;
    engine::Ref<engine::Canvas> canvas;
    // The template for the row of a pool.
    engine::Ref<engine::Text> row;
    std::vector<engine::Ref<engine::Text>> texts;

    std::shared_ptr<foundation::IGamePlayer> gamePlayer;
    std::shared_ptr<foundation::ISettingsBroker> settings;
    INJECTED(gamePlayer, settings)

    ENGINE_CLASS(UIGameMemoryPanel, (engine::Component), (panel, canvas, row))
};

}  // namespace battle_ui
