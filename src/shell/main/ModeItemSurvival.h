#pragma once

#include "shell/main/ModeItemBase.h"
#include "ui/controls/UITimer.h"

namespace shell {

// The player's record and lives, and when the next life comes.
class ModeItemSurvival : public ModeItemBase {
public:
    // The mode has another name until its seasons begin. None without an account.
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
