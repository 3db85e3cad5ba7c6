#pragma once

#include "engine/canvas/CanvasGroup.h"

namespace shell {

// Prepares the clan page invisibly after each log-in, so that it opens faster later.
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
