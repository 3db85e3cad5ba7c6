/*
 * Chooses how a scene opens: as a scene of its own, or as screens placed on another one. If every
 * child of its template has a screen, "Home" is loaded for a given mode and its stack opens them;
 * without a mode, "Stage" is loaded and they are instantiated under its canvas.
 */
#include "Stage.h"

#include "base/json/JsonDocument.h"
#include "base/text/EnumNames.h"
#include "engine/canvas/Canvas.h"
#include "engine/resources/Resources.h"
#include "engine/scene/Scene.h"
#include "ui/dialogs/UIControlStack.h"

namespace {

template <class T>
T& Find(const engine::Scene& stage) {
    for (const auto& root : stage.GetRoots())
        if (T* const found = root->FindComponent<T>()) return *found;
    throw std::logic_error("A component is missing in the template of the stage");
}

// Reads the mode from a scene's file: "null", or a name in quotes.
std::optional<ui::DialogMode> ReadMode(const std::string& text) {
    const base::JsonDocument document(text, base::JsonSyntax::Relaxed);
    if (document.Root().Type() == base::JsonType::Null) return {};
    const auto known = base::EnumFromName<ui::DialogMode>(document.Root().AsString());
    if (!known) throw std::runtime_error("There is no mode " + text);
    return known;
}

}  // namespace

bool OpenOnStage(const std::string& scene, const std::string& modeText) {
    // Read first, so that an unknown mode throws before any scene is loaded.
    const auto mode = ReadMode(modeText);
    engine::Engine& engine = engine::Engine::Get();
    const auto* const written = engine.resources.Load<engine::SceneObject>("Scenes/" + scene);
    if (!written) return false;
    std::vector<ui::UIControl*> screens;
    for (const auto& root : written->GetChildren())
        if (auto* const screen = root->FindComponent<ui::UIControl>()) screens.push_back(screen);
    // A single child without a screen is enough to load the scene as it is: two screens among
    // three children give 2 < 3. A template without children goes this way too.
    if (screens.empty() || screens.size() < written->GetChildren().size()) return engine.scenes.Load(scene);

    const engine::Scene& stage = *engine.scenes.Load(mode ? "Home" : "Stage");
    auto& stack = Find<ui::UIControlStack>(stage);
    ui::UIControlStack::ChangeActive(&stack, false);
    for (const ui::UIControl* const screen : screens) {
        if (mode)
            stack.Open(*screen, *mode);
        else
            engine::Instantiate(screen, &Find<engine::Canvas>(stage)).Show();
    }
    return true;
}
