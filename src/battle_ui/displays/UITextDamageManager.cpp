/*
 * Shows damage numbers from one pool for each text type, and spreads them so that they stay
 * readable. Add picks a random start near the target, Show takes a free number from the pool of
 * the key, and FindRoom shifts it away from the others. A number is in use while its object is
 * active; it returns to the pool by hiding itself, and nothing has to be handed back.
 */
#include "battle_ui/displays/UITextDamageManager.h"

#include <algorithm>
#include <cmath>
#include <numbers>
#include <utility>

#include "engine/core/Random.h"
#include "engine/types/DefineType.h"

namespace battle_ui {

ENGINE_TYPE(UITextDamageManager);

namespace {

glm::vec2 GetRandomPointInCircle() {
    const float angle = engine::RandomFloat(0, 2 * std::numbers::pi_v<float>);
    // The square root spreads the points evenly over the area. Without it they would crowd in the
    // middle; with it, a quarter of them fall within half the radius, which is a quarter of the
    // area.
    return std::sqrt(engine::RandomFloat()) * glm::vec2(std::cos(angle), std::sin(angle));
}

}  // namespace

void UITextDamageManager::OnStart() {
    for (const TextDamageType& type : textTypes) {
        Pool& pool = dTextTypes.emplace_back(type);
        // The original serves just as a template for the copies, so it is hidden itself.
        type.original->GetSceneObject().SetActive(false);
        for (int32_t i = 0; i < type.poolCount; i++) Create(pool);
    }
    hub.Add<&UITextDamageManager::SetPause>(globalEvents->GamePaused, this);
    hub.Add<&UITextDamageManager::Clear>(globalEvents->GameStarted, this);
    hub.Add<&UITextDamageManager::Clear>(globalEvents->gameWillBeDestroyed, this);
}

void UITextDamageManager::Add(const std::string& text, const engine::Transform& target, std::string_view key,
                              const engine::Color& color) {
    const glm::vec2 offset = GetRandomPointInCircle() * 0.5f;
    UITextDamage* const number = Show(text, target, key, color, offset);
    if (!number) return;
    FindRoom(*number);
    if (key != "critical") return;
    // The glow is shown after the search for room. Shown earlier, it would count as another number
    // and push its own number away.
    if (UITextDamage* const glow = Show(text, target, "critical_label", color, offset)) glow->MoveTo(*number);
}

void UITextDamageManager::FindRoom(UITextDamage& text) {
    // Tries positions on a spiral, the nearest first. Distances are multiples of the number's size.
    constexpr float tries = 100, goldenAngle = 2.4f, density = 0.3f;
    glm::vec2 last{0};
    for (float i = 0; i < tries; i++) {
        const float angle = i * goldenAngle;
        // The distance grows with the root of i, which keeps the density even: try 0 is the start
        // itself, try 4 is 0.6 sizes away and try 99 about 3.
        const glm::vec2 place = density * std::sqrt(i) * glm::vec2(std::cos(angle), std::sin(angle));
        // Move is relative, so the previous place is subtracted. If every try is covered, the
        // number stays at the last one.
        text.Move(place - std::exchange(last, place));
        bool isCovered = false;
        ForEachShown([&](const UITextDamage& other) { isCovered |= &other != &text && other.Covers(text); });
        if (!isCovered) return;
    }
}

UITextDamage* UITextDamageManager::Show(const std::string& text, const engine::Transform& target,
                                        std::string_view key, const engine::Color& color,
                                        const glm::vec2& offset) {
    const auto pool =
        std::ranges::find(dTextTypes, key, [](const Pool& found) { return found.type.keyType; });
    if (pool == dTextTypes.end()) return nullptr;
    UITextDamage& view = Fetch(*pool);
    // The curves must be set before Show, which measures the number with curveS.
    view.curves = pool->type.curves;
    view.Show(text, target, color, offset, pool->type.duration, pool->type.delay);
    return &view;
}

// When all numbers are in use, the pool grows beyond poolCount. The returned number is still
// inactive, so it must be shown before the next Fetch, which could otherwise return it again.
UITextDamage& UITextDamageManager::Fetch(Pool& pool) {
    const auto free =
        std::ranges::find_if(pool.texts, [](const auto& text) { return !text->GetSceneObject().IsActive(); });
    return free == pool.texts.end() ? Create(pool) : **free;
}

UITextDamage& UITextDamageManager::Create(Pool& pool) {
    UITextDamage& text = engine::Instantiate(pool.type.original, this);
    text.camera = &cameraManager->GetMainCamera();
    text.GetSceneObject().SetActive(false);
    pool.texts.emplace_back(&text);
    return text;
}

template <class Action>
void UITextDamageManager::ForEachShown(const Action& action) {
    for (const Pool& pool : dTextTypes)
        for (const auto& text : pool.texts)
            if (text->GetSceneObject().IsActive()) action(*text);
}

void UITextDamageManager::Clear() {
    // Hiding only deactivates the objects and leaves the vectors as they are, so it can be done
    // during the loop.
    ForEachShown([](UITextDamage& text) { text.Hide(); });
}

void UITextDamageManager::SetPause(bool paused) {
    ForEachShown([paused](UITextDamage& text) { text.SetPause(paused); });
}

}  // namespace battle_ui
