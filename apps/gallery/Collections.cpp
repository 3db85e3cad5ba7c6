/*
 * Fills prepared objects below a component with emblems or hero pictures, to view whole
 * collections at once. Both components walk the objects found below them and match them to data by
 * their order, so the order in the scene decides what appears where.
 */
#include "Collections.h"

#include <fmt/format.h>

#include "base/json/JsonDocument.h"
#include "base/text/EnumNames.h"
#include "engine/Engine.h"
#include "engine/canvas/Image.h"
#include "engine/resources/Resources.h"
#include "engine/scene/FramePlayer.h"
#include "engine/types/DefineType.h"
#include "meta/clans/ClanEmblemControl.h"

ENGINE_TYPE(AllEmblems);
ENGINE_TYPE(HeroLooks);

void AllEmblems::OnStart() {
    size_t next = 0;
    constexpr auto& all = base::EnumEntries<foundation::ClanEmblemEnum>;
    // The index wraps around, so emblems repeat once there are more controls than entries.
    for (auto* const control : GetSceneObject().FindComponentsBelow<meta::ClanEmblemControl>())
        control->SetEmblem(all[next++ % all.size()].value);
}

void HeroLooks::OnStart() {
    engine::Resources& resources = engine::Engine::Get().resources;
    const auto pictures = GetSceneObject().FindComponentsBelow<engine::Image>();
    const auto bodies = GetSceneObject().FindComponentsBelow<engine::FramePlayer>();
    // Skins change fastest. With 5 skins, i = 7 is skin 2 of the second hero and uses pictures 21
    // and 22 and body 7. With 0 skins the loop is skipped, so nothing is divided by zero.
    for (size_t i = 0; i < heroes.size() * size_t(skins); ++i) {
        const auto hero = base::EnumName(heroes[i / size_t(skins)]);
        const auto skin = fmt::format("{}_{}", hero, i % size_t(skins));
        pictures.at(3 * i)->SetSprite(resources.Load<engine::Sprite>("halves/" + skin));
        pictures.at(3 * i + 1)->SetSprite(resources.Load<engine::Sprite>(fmt::format("cards/{}", hero)));
        // The skin's file names the folder of its body animations, so several skins can share one.
        const base::JsonDocument body(resources.ReadFile("Skins/" + skin));
        const std::string figure(body.Root()["Animator"]["pictures"].AsString());
        bodies.at(i)->Play(resources.Load<engine::SpriteAnimation>(figure + "/stand"));
    }
}
