#pragma once

#include <memory>

#include "Options.h"
#include "engine/Engine.h"
#include "foundation/injection/IoCContainer.h"

namespace presentation {
class PoolSystem;
}

// The game's engine, services and GamePlayer, but without menus and battle displays.
class Stage {
public:
    explicit Stage(const WatchOptions& options);
    ~Stage();

    // Loads the battle that the host was told to begin. Meanwhile the game's time stands still.
    void AwaitBattle();
    presentation::PoolSystem& GetPools() const;

    engine::Engine engine;
    std::shared_ptr<foundation::IoCContainer> services = std::make_shared<foundation::IoCContainer>();
};
