#pragma once

#include "shell/main/ModeItemBase.h"
#include "ui/controls/UITimer.h"

namespace shell {

// The card of the survival mode, with the player's record and lives, and the time until the next life.
class ModeItemSurvival : public ModeItemBase {
public:
    // Returns the name of the mode, which changes when the seasons begin. Empty without an account.
    static std::optional<std::string> GetTitle();

protected:
    void OnUpdateData(bool animated) override;
    void ToggleModes() override;

private:
    engine::Ref<engine::SceneObject> logoObject;
    engine::Ref<ui::UITimer> resetTimer;
    engine::Ref<engine::Text> level, title, tickets;

    ENGINE_CLASS(ModeItemSurvival, (ModeItemBase), (logoObject, resetTimer, level, title, tickets))
};

}  // namespace shell
