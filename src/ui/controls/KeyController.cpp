#include "ui/controls/KeyController.h"

#include <algorithm>
#include <stdexcept>

#include "engine/Engine.h"
#include "engine/input/Input.h"
#include "engine/types/DefineType.h"

namespace ui {

ENGINE_TYPE(KeyController);

void KeyController::Register(int key, unsigned priority, const Handler& handler) {
    if (priority > MAX_PRIORITY) throw std::out_of_range("A key handler's priority is 0 to 9");
    Add(key, priority, handler);
}

void KeyController::Add(int key, unsigned priority, const Handler& handler) {
    auto& slot = handlers[{key, priority}];
    if (std::ranges::find(slot, handler) == slot.end()) slot.push_back(handler);
}

void KeyController::Unregister(int key, unsigned priority, const Handler& handler) {
    const auto slot = handlers.find({key, priority});
    if (slot == handlers.end()) return;
    std::erase(slot->second, handler);
    if (slot->second.empty()) handlers.erase(slot);
}

std::vector<KeyController::Handler> KeyController::FindHandlers(const Slot& slot) {
    const auto found = handlers.find(slot);
    if (found == handlers.end()) return {};
    std::erase_if(found->second, [](const Handler& handler) { return !IsAlive(handler.owner); });
    return found->second;
}

void KeyController::Handle(int key) {
    for (unsigned above = MAX_PRIORITY + 2; above > 0; --above) {
        const Slot slot(key, above - 1);
        const std::vector<Handler> called = FindHandlers(slot);
        for (const Handler& handler : called) {
            // Skip a handler that a previous one has destroyed or unregistered.
            const std::vector<Handler> present = FindHandlers(slot);
            if (std::ranges::find(present, handler) != present.end()) handler.call(handler.object);
        }
        if (!called.empty()) return;
    }
}

void KeyController::OnUpdate() {
    const engine::Input& input = engine::Engine::Get().input;
    if (input.IsPressed(escape)) Handle(escape);
    for (const int first : {keypadOne, digitOne})
        for (int key = first; key < first + 8; ++key)
            if (input.IsPressed(key)) Handle(key);
}

}  // namespace ui
