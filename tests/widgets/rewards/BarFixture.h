/*
 * Sets up an engine, a logged-in account and the real resource panel for the reward tests. The
 * constructor's order matters: asset folders come before anything is loaded from them, and the
 * services and the account document before the panel that is created on top of them. Tests then
 * let time pass with Wait and read labels with Read.
 */
#pragma once

#include <Paths.h>
#include <string>

#include "engine/resources/Resources.h"
#include "engine/scene/Layers.h"
#include "engine/sound/SoundIndex.h"
#include "engine/text/Letters.h"
#include "foundation/injection/IoCContainer.h"
#include "net/AccountFixture.h"
#include "net/tutorial/TutorialManager.h"
#include "widgets/rewards/UIResourceWindow.h"

namespace widgets {

// The game's resource panel, for a player with 1,000 gold, 100 gems and 40 stars. A chest costs 50 stars.
struct BarFixture : net::AccountFixture {
    BarFixture() {
        engine.SetScreen({.width = 1242, .height = 2208});
        engine.layers.names.emplace_back("Chest3DUI");
        for (const std::string& folder : {paths::Assets("/art"), paths::Templates()})
            engine.resources.AddFolder(folder);
        AddSounds(engine.resources, paths::Assets("/sounds/index.json"));
        engine.letters.font = engine.resources.Load<engine::FontFamily>("Fonts/Text");
        foundation::ObjectExtensions::SetActive(services);
        Document(
            R"({ "chests": [{ "type": 0, "heroes": 3, "price": { "t": 2, "v": 50 } }, { "type": 11, "heroes": 3, "price": { "t": 2, "v": 80 } }],
            "profile": { "id": "1", "gold": 1000, "gems": 100, "stars": 40, "level": 3, "exp": 80, "nextLevelExp": 100,
                "nextStarsChest": 0, "tooltips": 1000 } })",
            true);
        bar = &engine::Instantiate(engine.resources.Load<UIResourceWindow>("UIControls/UIResourceWindow"));
        Wait(0.1f);
    }
    ~BarFixture() override {
        // A test may already have destroyed the panel, which leaves the reference empty. The panel
        // goes while the services are still active.
        engine::DestroyNow(bar ? &bar->GetSceneObject() : nullptr);
        foundation::ObjectExtensions::SetActive(nullptr);
    }

    void Wait(float seconds) {
        // The small tolerance keeps rounding in the sum from adding a step: 0.1 seconds are five
        // steps of 0.02, even if their sum ends just below 0.1.
        for (float passed = 0; passed < seconds - 1e-4f; passed += 0.02f) engine.Step(0.02f);
    }
    // The path must lead to an existing object with a Text, since neither lookup is checked.
    std::string Read(std::string_view path) const {
        return bar->GetSceneObject().FindDeepChild(path)->FindComponent<engine::Text>()->GetText();
    }

    std::shared_ptr<foundation::IoCContainer> services = std::make_shared<foundation::IoCContainer>();
    engine::Ref<UIResourceWindow> bar;
};

}  // namespace widgets
