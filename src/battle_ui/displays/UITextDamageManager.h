#pragma once

#include <string>
#include <string_view>
#include <vector>

#include "battle_ui/HubSubscriptions.h"
#include "battle_ui/displays/UITextDamage.h"
#include "foundation/battle/GlobalEvents.h"
#include "foundation/injection/IoCContainer.h"
#include "presentation/camera/VirtualCameraManager.h"

namespace battle_ui {

// A style of damage numbers, which is selected by its key.
struct TextDamageType {
    std::string keyType;
    int32_t poolCount = 20;
    engine::Ref<UITextDamage> original;
    float duration = UITextDamage::defaultDuration;
    float delay = 0;
    TextDamageCurves curves;
};
BOOST_DESCRIBE_STRUCT(TextDamageType, (), (keyType, poolCount, original, duration, delay, curves))

// Shows damage numbers over the field. Their objects are pooled.
class UITextDamageManager : public engine::RectComponent {
public:
    // For the key "critical", a second text with the key "critical_label" is shown in the same place.
    void Add(const std::string& text, const engine::Transform& target, std::string_view key,
             const engine::Color& color);

    void OnCreated() override { foundation::ObjectExtensions::Inject(*this); }
    void OnStart() override;
    void OnDestroyed() override { hub.Clear(); }

private:
    struct Pool {
        TextDamageType type;
        // Inactive texts are reused.
        std::vector<engine::Ref<UITextDamage>> texts;
    };

    // Null if the key is unknown.
    UITextDamage* Show(const std::string& text, const engine::Transform& target, std::string_view key,
                       const engine::Color& color, const glm::vec2& offset);
    // Moves the number to where it overlaps no other.
    void FindRoom(UITextDamage& text);
    UITextDamage& Fetch(Pool& pool);
    UITextDamage& Create(Pool& pool);
    template <class Action>
    void ForEachShown(const Action& action);
    void Clear();
    void SetPause(bool paused);

    std::vector<TextDamageType> textTypes;
    std::vector<Pool> dTextTypes;
    HubSubscriptions hub;

    std::shared_ptr<presentation::VirtualCameraManager> cameraManager;
    std::shared_ptr<foundation::GlobalEvents> globalEvents;
    INJECTED(cameraManager, globalEvents)

    ENGINE_CLASS(UITextDamageManager, (engine::RectComponent), (textTypes))
};

}  // namespace battle_ui
