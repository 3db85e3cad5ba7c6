/*
 * Drives two animated counters, one for a number and one for its bonus, whose update events write
 * the two texts. UpdateValue() starts them from CurrValue and NextValue, so both must be set
 * first, as ShowPower() does. When an animated count of the number ends, Completed is raised, and
 * a listener can then call PrepareCounterNext() to bring the bonus back. The flying messages only
 * use the position of this component and don't depend on the counters.
 */
#include "meta/heroes/TextWithBonus.h"

#include <fmt/format.h>

#include <cstdlib>

#include "battle/characters/Hero.h"
#include "engine/Engine.h"
#include "engine/canvas/Canvas.h"
#include "engine/resources/Resources.h"
#include "engine/scene/Camera.h"
#include "engine/types/DefineType.h"
#include "net/heroes/HeroExtension.h"
#include "ui/controls/FlowTooltipBase.h"
#include "ui/controls/RectTransformExtension.h"

namespace meta {

ENGINE_TYPE(TextWithBonus);

namespace {

constexpr engine::Color gainColor{0.945f, 0.769f, 0.059f, 1};

engine::RectTransform& Make(std::string_view name) {
    return engine::Instantiate(engine::Engine::Get().resources.Load<engine::RectTransform>(name));
}

// Returns a camera depth at which a message covers the canvas, and the hero drawn over the canvas.
float DepthAbove(const engine::RectTransform& rect) {
    constexpr float way = 0.3f;
    constexpr float withoutCamera = 10.3f;
    const auto* const canvas = rect.GetSceneObject().FindComponentAbove<engine::Canvas>();
    const engine::Camera* const camera = canvas ? canvas->GetRootCanvas().GetWorldCamera() : nullptr;
    return camera ? camera->depth + way : withoutCamera;
}

}  // namespace

void TextWithBonus::OnCreated() {
    currCounter->eventUpdate.Add<&TextWithBonus::ShowCurrent>(this);
    currCounter->eventCompleted.Add<&TextWithBonus::OnCounted>(this);
    nextCounter->eventUpdate.Add<&TextWithBonus::ShowNext>(this);
    // Show values that were set before the page was active.
    ShowCurrent();
    ShowNext();
}

void TextWithBonus::ShowNext() {
    const int64_t value = nextCounter->GetCurrentValue();
    // A bonus of 0 or less leaves the text empty, so no "+0" appears at the highest level.
    nextTextTMP->SetText(value >= 1 ? fmt::format("+{}", value) : "");
}

void TextWithBonus::OnCounted(ui::IntAnimatedCounter&, bool isAnimated) {
    // Values set without animation don't raise Completed, so a plain redraw can't start the steps
    // that follow a count.
    if (isAnimated) Completed(*this);
}

void TextWithBonus::ShowPower(const battle::Hero& hero, bool animate) {
    CurrValue = hero.power;
    // Equal values at the highest level make Delta() 0, which hides the bonus.
    NextValue = net::HeroExtension::IsMaxLevel(hero) ? hero.power : hero.nextPower;
    UpdateValue(animate);
}

void TextWithBonus::UpdateValue(bool animate) {
    currCounter->SetValue(CurrValue, animate);
    // After an upgrade the old bonus has become part of the number. With a power of 120 now and
    // 150 at the next level, the number runs to 120 and the bonus to 0; PrepareCounterNext() later
    // counts it up to 30.
    nextCounter->SetValue(animate ? 0 : Delta(), animate);
}

void TextWithBonus::Complete() {
    currCounter->Complete();
    nextCounter->Complete();
}

void TextWithBonus::FlyMessage(engine::RectTransform& content, bool isBack) {
    // Remove the previous message, because two on top of each other can't be read.
    ui::FlowTooltipBase::Clear();
    ui::FlowTooltipBase::ShowFlowTooltip(content, DepthAbove(GetRect()),
                                         ui::RectTransformExtension::GetScreenPosition(GetRect()), false,
                                         isBack);
}

void TextWithBonus::FlyMessagePower(int32_t value, bool isBack) {
    if (value == 0) return;
    engine::RectTransform& message = Make("FlowTooltip/DamageContainer");
    auto* const text = message.GetSceneObject().FindChild("MessageText")->FindComponent<engine::Text>();
    // Widened to 64 bits first, because the absolute value of the smallest int32_t doesn't fit in
    // 32. The sign is dropped: 5 and -5 both give "+5".
    text->SetText(fmt::format("+{}", std::abs(int64_t{value})));
    text->SetColor(gainColor);
    FlyMessage(message, isBack);
}

void TextWithBonus::FlyMessageNewSkin() { FlyMessage(Make("FlowTooltip/NewSkinText"), false); }

}  // namespace meta
