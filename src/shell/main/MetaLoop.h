#pragma once

#include "engine/scene/Component.h"
#include "shell/main/DialogQueue.h"

namespace shell {

// Opens what is due: each frame all steps of its table, one after the other, each as soon as nothing is in
// its way. It is switched on with the log-in.
class MetaLoop : public engine::Component {
public:
    DialogQueue dialogs;

    void OnUpdate() override;

private:
    struct Step;
    static const Step steps[];

    void OpenNextDialog();

    ENGINE_CLASS(MetaLoop, (engine::Component))
};

}  // namespace shell
