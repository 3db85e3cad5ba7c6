#pragma once

#include <vector>

#include "engine/scene/Component.h"
#include "net/account/AppEvents.h"
#include "shell/main/DialogQueue.h"

namespace shell {

// Opens what is due: each frame all steps of its table, one after the other, each as soon as nothing is in
// its way. It is switched on with the log-in.
class MetaLoop : public engine::Component {
public:
    DialogQueue dialogs;

    void OnCreated() override;
    void OnUpdate() override;
    void OnDestroyed() override;

private:
    struct Step;
    static const Step steps[];

    void LevelUpHandler(const net::LevelUpArgs& args) { levelUpArgs.push_back(args); }

    void OpenNextDialog();
    void ShowLevelUp();
    void ShowNews();

    // Since the last screen that celebrated them.
    std::vector<net::LevelUpArgs> levelUpArgs;

    ENGINE_CLASS(MetaLoop, (engine::Component))
};

}  // namespace shell
