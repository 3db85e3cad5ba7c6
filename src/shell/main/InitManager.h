#pragma once

#include "engine/canvas/CanvasGroup.h"

namespace shell {

// Builds the clans' place unseen after a log-in, so that nobody waits for it later.
class InitManager : public engine::Component {
public:
    void WarmUpClanWindow();

    void OnStart() override;
    void OnDestroyed() override;

private:
    engine::Ref<engine::CanvasGroup> clanWindowCanvasGroup;

    ENGINE_CLASS(InitManager, (engine::Component), (clanWindowCanvasGroup))
};

}  // namespace shell
