#pragma once

#include <functional>
#include <memory>
#include <string>

#include "battle/levels/ReplayInfo.h"
#include "engine/core/Ref.h"
#include "ui/controls/UIControl.h"
#include "ui/dialogs/UIControlStack.h"

namespace battle_host {

// Shows the screen of a battle in place of the menus, and returns to the menus afterwards.
class GameScreens : public engine::Component {
public:
    static inline engine::Ref<GameScreens> Instance;

    ui::UIControlStack& MainStack() const { return *mainStack; }
    ui::UIControlStack& GameStack() const { return *gameStack; }
    // Null without a battle.
    ui::UIControl* GetGameWindow() const { return gameWindow.Get(); }

    // Replays one of the player's own battles. Leaving the replay leads back to the menus.
    void StartSavedReplay(const std::string& id);

    // Called once, at the next return from a battle.
    std::function<void()> ActionAfterReturnFromGame;

    void OnCreated() override;

private:
    void EmptyGameStack();
    void HandleGameCreated();
    void HandlerGameExit();
    void SetupForGame(std::string_view screen);

    // The parent of the battle screens.
    engine::Ref<engine::RectTransform> place;
    engine::Ref<ui::UIControlStack> mainStack, gameStack;
    engine::Ref<ui::UIControl> gameWindow;
    std::weak_ptr<battle::ReplayInfo> savedReplay;

    ENGINE_CLASS(GameScreens, (engine::Component), (place, mainStack, gameStack))
};

}  // namespace battle_host
