/*
 * Gives the presentation tests an engine, the systems that show things and a battle to feed them.
 * A test registers its templates with Add, puts units into the battle, sends events and lets
 * frames pass with Show.
 */
#pragma once

#include <gtest/gtest.h>

#include <string>
#include <utility>

#include "battle/TestBattle.h"
#include "engine/Engine.h"
#include "engine/resources/Resources.h"
#include "engine/scene/Transform.h"
#include "presentation/bodies/VisualFactorySystem.h"
#include "presentation/bodies/VisualMovingSystem.h"
#include "presentation/effects/FXSystem.h"
#include "presentation/pools/PoolSystem.h"

namespace presentation {

// A battle without rules and without a window, with templates written in the test.
struct Stage : testing::Test {
    Stage() {
        // Pools and effects need each other: FXSystem takes the pools in its constructor, and this
        // call closes the circle.
        pools->Initialize(*effects);
        pools->AttachToGame(battle.game);
    }
    // The battle ends here, while the engine and the systems still exist, as members are destroyed
    // after this body.
    ~Stage() override { battle.game.Destroy(); }

    void Add(const std::string& name, std::string text) {
        engine.resources.Add(name, [text = std::move(text)] { return text; });
    }
    void Show(int frames, float seconds = 0.02f) {
        // The battle is shown but not stepped, so its rules stand still while effects and
        // animations move on. With the default length, 50 frames make a second.
        for (int i = 0; i < frames; i++) {
            battle.game.Visualize();
            engine.Step(seconds);
        }
    }
    engine::SceneObject* BodyOf(const battle::EntityRef& unit) {
        const auto visual = factory->GetVisual(unit);
        return visual ? visual->GetVisualBody() : nullptr;
    }

    // The order of the members matters: the battle is built from the systems above it, and the
    // engine is destroyed last.
    engine::Engine engine;
    std::shared_ptr<PoolSystem> pools = std::make_shared<PoolSystem>();
    std::shared_ptr<FXSystem> effects = std::make_shared<FXSystem>(*pools);
    std::shared_ptr<VisualFactorySystem> factory = std::make_shared<VisualFactorySystem>();
    battle::TestBattle battle{{pools, effects, factory, std::make_shared<VisualMovingSystem>()}};
};

}  // namespace presentation
