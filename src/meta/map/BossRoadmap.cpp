/*
 * Colors and marks the bosses of the roadmap by their state, and lets the player drag the map
 * through the strip. The strip passes its pointer events to MapExpander::Instance without a null
 * check, so the map has to exist while the strip can be touched.
 */
#include "meta/map/BossRoadmap.h"

#include "engine/types/DefineType.h"
#include "meta/map/MapExpander.h"

namespace ui {
template <>
ENGINE_TYPE(ModeledObject<meta::BossRoadmapThumbnailModel>);
template <>
ENGINE_TYPE(ModeledObject<meta::BossRoadmapModel>);
}  // namespace ui

namespace meta {

using State = BossRoadmapThumbnailModel::BossState;

ENGINE_TYPE(BossRoadmapThumbnail);
ENGINE_TYPE(BossRoadmap);

engine::Color BossRoadmapThumbnail::GetColor(State state) const {
    // White leaves the picture's own colors unchanged.
    if (state == State::Next) return engine::white;
    return state == State::Done ? doneColor : lockedColor;
}

void BossRoadmapThumbnail::Populate() {
    // Marks are optional, and one that is set shows only in its own state.
    for (const auto& [mark, state] :
         {std::pair(doneMark, State::Done), {lockedMark, State::Locked}, {nextMark, State::Next}})
        if (mark) mark->SetActive(model.state == state);
    thumbnail->Populate({model.name, GetColor(model.state), model.state != State::Next});
}

void BossRoadmap::OnPotentialDrag(engine::PointerEvent& event) {
    MapExpander::Instance->OnPotentialDrag(event);
}
// The map needs the press and the release as well, to see where a drag begins and ends.
void BossRoadmap::OnPointerDown(engine::PointerEvent& event) { MapExpander::Instance->OnPointerDown(event); }
void BossRoadmap::OnDrag(engine::PointerEvent& event) { MapExpander::Instance->OnDrag(event); }
void BossRoadmap::OnPointerUp(engine::PointerEvent& event) { MapExpander::Instance->OnPointerUp(event); }

}  // namespace meta
