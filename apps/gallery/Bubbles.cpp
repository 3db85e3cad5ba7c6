/*
 * Fills hints with fixed sample content and places them at a target's rectangle on the screen.
 * Most handlers make a copy of a template from the scene and initialize it, while the chest hint
 * is created from bubble settings.
 */
#include "Bubbles.h"

#include "base/json/JsonDocument.h"
#include "engine/types/DefineType.h"
#include "ui/controls/FlowTooltip.h"
#include "ui/controls/RectTransformExtension.h"
#include "widgets/hints/ChestHint.h"

using namespace ui::RectTransformExtension;
using widgets::ChestHint;

ENGINE_TYPE(Bubbles);

void Bubbles::ShowText(const engine::Ref<widgets::SimpleHint>& hint, const engine::RectTransform& target) {
    engine::Instantiate(hint).Initialize(
        "The season ends tomorrow. Whoever is among the first then gets medals.",
        GetScreenRectWithPadding(target), false);
}

void Bubbles::List(engine::RectTransform* target) {
    engine::Instantiate(list).Initialize({"Wins against towers", "Opened chests", "Gifts for the clan"},
                                         GetScreenRectWithPadding(*target), false);
}

void Bubbles::Medals(engine::RectTransform* target) {
    // The first two numbers of each entry form ranges that follow each other without a gap: 1 to
    // 1, 2 to 5 and 6 to 10.
    engine::Instantiate(medals).Initialize({{1, 1, 100}, {2, 5, 50}, {6, 10, 20}},
                                           GetScreenRectWithPadding(*target), net::MedalType::Arena, false);
}

void Bubbles::Ask(engine::RectTransform* target) {
    auto& hint = engine::Instantiate(question);
    // The handler is set before the hint is initialized, so it is in place by the time the player
    // can confirm.
    hint.Confirmed.Set(nullptr, [] { ui::FlowTooltip::ShowHint("Gone"); });
    hint.Initialize(GetScreenRectWithPadding(*target), false);
}

void Bubbles::Chest(engine::RectTransform* target) {
    const base::JsonDocument chest(
        R"({ "type": 0, "heroes": 3, "gold": { "min": 50, "max": 120 }, "exp": { "min": 20, "max": 20 },
                                       "price": { "t": 2, "v": 10 } })");
    net::ChestInfo info(chest.Root());
    using enum battle::AbilityQualityType;
    // The JSON above has no abilities, so they are added by hand. Their numbers add up to 100.
    info.abilities = {{70, Green}, {25, Blue}, {5, Epic}};
    const ChestHint::Settings settings(ChestHint::Settings::Preset::ByEdge, nullptr, target, false);
    // The flags are combined to choose which parts of the hint are filled.
    ChestHint::Create<ChestHint>(settings).InitializeWithChest(
        ChestHint::Base | ChestHint::Garanteed | ChestHint::Chances, info);
}
