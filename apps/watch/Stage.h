#pragma once

#include <memory>

#include "Options.h"
#include "engine/Engine.h"
#include "foundation/injection/IoCContainer.h"

namespace presentation {
class PoolSystem;
}

// The game with its host of battles, but without its menus and the displays over a battle.
class Stage {
public:
    explicit Stage(const WatchOptions& options);
    ~Stage();

    // Makes ready what the host was told to begin. No time passes until it is there.
    void AwaitBattle();
    presentation::PoolSystem& GetPools() const;

    engine::Engine engine;
    std::shared_ptr<foundation::IoCContainer> services = std::make_shared<foundation::IoCContainer>();
};
