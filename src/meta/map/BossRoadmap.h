#pragma once

#include <string>
#include <vector>

#include "engine/input/PointerHandlers.h"
#include "ui/figures/BossThumbnail.h"
#include "ui/lists/ObjectPool.h"

namespace meta {

// A boss of the campaign, as the roadmap shows it.
class BossRoadmapThumbnailModel {
public:
    enum class BossState { Locked, Next, Done };

    BossRoadmapThumbnailModel() = default;
    BossRoadmapThumbnailModel(std::string name, BossState state) : name(std::move(name)), state(state) {}

    std::string name;
    BossState state = BossState::Locked;
};

struct BossRoadmapModel {
    std::vector<BossRoadmapThumbnailModel> list;
};

}  // namespace meta

namespace ui {
template <>
const engine::Type& ModeledObject<meta::BossRoadmapThumbnailModel>::StaticType();
template <>
const engine::Type& ModeledObject<meta::BossRoadmapModel>::StaticType();
}  // namespace ui

namespace meta {

// A boss on the roadmap. Only the next one is animated and keeps its own colors.
class BossRoadmapThumbnail : public ui::ModeledObject<BossRoadmapThumbnailModel> {
public:
    using ModeledObject::Populate;
    engine::Color GetColor(BossRoadmapThumbnailModel::BossState state) const;

protected:
    void Populate() override;

private:
    engine::Ref<ui::BossThumbnail> thumbnail;
    engine::Ref<engine::SceneObject> doneMark, lockedMark, nextMark;
    engine::Color doneColor = engine::white;
    engine::Color lockedColor = engine::white;

    ENGINE_CLASS(BossRoadmapThumbnail, (ui::ModeledObject<BossRoadmapThumbnailModel>),
                 (thumbnail, doneMark, lockedMark, nextMark, doneColor, lockedColor))
};

// A strip of bosses, in the order of their towers. Drags are passed on to the map, but taps aren't.
class BossRoadmap : public ui::ModeledObject<BossRoadmapModel>,
                    public engine::IPotentialDragHandler,
                    public engine::IPointerDownHandler,
                    public engine::IDragHandler,
                    public engine::IPointerUpHandler {
public:
    using ModeledObject::Populate;

    void OnPotentialDrag(engine::PointerEvent& event) override;
    void OnPointerDown(engine::PointerEvent& event) override;
    void OnDrag(engine::PointerEvent& event) override;
    void OnPointerUp(engine::PointerEvent& event) override;

protected:
    void Populate() override { pool->Sync(*thumbnail, model.list); }

private:
    engine::Ref<ui::ObjectPool> pool;
    engine::Ref<BossRoadmapThumbnail> thumbnail;

    ENGINE_CLASS(BossRoadmap,
                 (ui::ModeledObject<BossRoadmapModel>, engine::IPotentialDragHandler,
                  engine::IPointerDownHandler, engine::IDragHandler, engine::IPointerUpHandler),
                 (pool, thumbnail))
};

}  // namespace meta
