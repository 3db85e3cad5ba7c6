#pragma once

#include <optional>
#include <string>

#include "engine/canvas/CanvasGroup.h"
#include "engine/text/Text.h"
#include "engine/tweens/Tween.h"

namespace ui {

// A short message that floats up and fades out. A new message replaces the previous one. Positions are in
// pixels on the screen; only their height matters.
class FlowTooltip : public engine::RectComponent {
public:
    // Messages that several screens use.
    static constexpr auto HINT_LOCK_BY_LEVEL = "HINTS/LOCK_BY_LEVEL";
    static constexpr auto HINT_LOCK_BY_CAMPAIGN = "HINTS/LOCK_BY_CAMPAIGN";
    static constexpr auto NOT_ENOUGH_RATING = "HINTS/NOT_ENOUGH_RATING";
    static constexpr auto CANT_LOCATE = "HINTS/CANT_LOCATE";
    static constexpr auto MISS_CLICK_HINT = "HINTS/MISS_CLICK";
    static constexpr auto NO_MANA_CLICK_HINT = "HINTS/NO_MANA_CLICK";
    static constexpr auto COOLDOWN_CLICK_HINT = "HINTS/COOLDOWN_CLICK";
    static constexpr auto STUNNED_CLICK_HINT = "HINTS/STUNNED_CLICK";
    static constexpr auto NOT_ENOUGH_REAL = "HINTS/NOT_ENOUGH_REAL";
    static constexpr auto NOT_ENOUGH_GOLD = "HINTS/NOT_ENOUGH_GOLD";
    static constexpr auto NOT_ENOUGH_STARS = "HINTS/NOT_ENOUGH_STARS";
    static constexpr auto QUEST_STARS = "HINTS/QUEST_STARS";
    static constexpr auto HINT_THANKS = "HINTS/THANKS_FOR_REVIEW";
    static constexpr auto HINT_SEARCHING = "HINTS/SEARCHING";
    static constexpr auto HERO_LOCK = "HINTS/HERO_LOCK";
    static constexpr auto AD_SHOP_REWARD = "HINTS/AD_SHOP_REWARD";
    static constexpr auto PIGGY_EMPTY = "HINTS/PIGGY_EMPTY";
    static constexpr auto PIGGY_FULL = "HINTS/PIGGY_FULL";
    static constexpr auto SPEED_BUTTON_LOCK = "HINTS/SPEED_BUTTON_LOCK";
    static constexpr auto NO_NY_CURRENCY = "HINTS/NO_NY_CURRENCY";
    static constexpr auto defaultPathCustom = "UIControls/FlowTooltip";

    // If translate is set, the message may be a localization term.
    static FlowTooltip& ShowHint(const std::string& message, std::optional<glm::vec2> position = {},
                                 bool translate = true, bool isYellow = false,
                                 const std::string& pathCustom = {});
    static void Clear();

    void ShowHintLocal(std::string message, std::optional<glm::vec2> screenPoint, bool translate,
                       bool isYellow);

    void OnDestroyed() override;

private:
    void Hide();

    static inline engine::Ref<FlowTooltip> instance;
    static inline std::string cursorPathCustom = defaultPathCustom;  // path of the template in use

    engine::Ref<engine::RectTransform> mainRect, targetRect;
    engine::Ref<engine::RectTransform> containter;  // optional; pulses when a message appears
    engine::Ref<engine::CanvasGroup> canvasGroup;
    engine::Ref<engine::Text> messageText;
    engine::Color whiteColor = engine::white, greenColor = engine::white, yellowColor = engine::white;
    engine::Tween tween, flyPowerSequence;

    ENGINE_CLASS(FlowTooltip, (engine::RectComponent),
                 (mainRect, targetRect, containter, canvasGroup, messageText, whiteColor, greenColor,
                  yellowColor))
};

}  // namespace ui
