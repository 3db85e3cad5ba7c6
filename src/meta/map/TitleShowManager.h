#pragma once

#include <cstdint>
#include <vector>

#include "meta/map/QuestMapItem.h"

namespace meta {

// Decides which towers show their numbers: the current one always, the others for a moment when they scroll
// past a line on the screen.
class TitleShowManager : public engine::Object {
public:
    using Items = std::vector<engine::Ref<QuestMapItem>>;

    void Init(const Items& towers, engine::Camera& mapCamera);
    void SetCurrent(const QuestMapItem& item);
    // While the map is dragged past its first or last tower, that tower counts as the one at the line.
    void SetCertainId(int32_t index);
    void RemoveCertainId() { certainId = nobody; }
    // Called late in each frame, after the map has moved.
    void Update();
    void OnEnabled();
    void OnDestroyed();

private:
    static constexpr int32_t nobody = -1;

    void RequestForHidingHandler(MapItemTitle& title);
    void RemoveMeHandler(MapItemTitle& title);

    MapItemTitle& TitleOf(int32_t index) const { return items[static_cast<size_t>(index)]->GetTitle(); }
    int32_t FindNearest() const;
    // Whether the tower is above oldId if its number is higher, or below oldId if its number is lower.
    bool IsInOrder(int32_t index) const;
    void Follow(int32_t target);
    void ShowItemTitle(int32_t index);
    void HideTrail();

    Items items;
    engine::Ref<engine::Camera> camera;
    int32_t lastFulltimeId = 0;
    // The tower that was at the line in the last update.
    int32_t oldId = nobody;
    int32_t certainId = nobody;
    int32_t oldDirection = 0;
    // The numbers that are shown or about to be, the oldest first.
    std::vector<MapItemTitle*> queue;
    // True if the time of the number at the line is up. It is hidden when another tower reaches the line.
    bool isOldTitleRequestedForHiding = false;
};

}  // namespace meta
