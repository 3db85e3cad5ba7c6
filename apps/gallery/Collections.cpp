#include "Collections.h"

#include <fmt/format.h>

#include "base/text/EnumNames.h"
#include "engine/Engine.h"
#include "engine/canvas/Image.h"
#include "engine/resources/Resources.h"
#include "engine/types/DefineType.h"
#include "meta/clans/ClanEmblemControl.h"

ENGINE_TYPE(AllEmblems);
ENGINE_TYPE(HalfFigures);

void AllEmblems::OnStart() {
    size_t next = 0;
    constexpr auto& all = base::EnumEntries<foundation::ClanEmblemEnum>;
    for (auto* const control : GetSceneObject().FindComponentsBelow<meta::ClanEmblemControl>())
        control->SetEmblem(all[next++ % all.size()].value);
}

void HalfFigures::OnStart() {
    const auto pictures = GetSceneObject().FindComponentsBelow<engine::Image>();
    for (size_t i = 0; i < pictures.size() && i < heroes.size() * size_t(skins); ++i) {
        const auto hero = base::EnumName(heroes[i / size_t(skins)]);
        const auto name = fmt::format("halves/{}_{}", hero, i % size_t(skins));
        pictures[i]->SetSprite(engine::Engine::Get().resources.Load<engine::Sprite>(name));
    }
}
