#pragma once

#include <cstdint>
#include <vector>

#include "meta/map/QuestMapItem.h"

namespace meta {

// Decides which towers show their numbers: the current one always, and for a moment each that passes a line
// on the screen, so that a trail of them follows the way.
class TitleShowManager : public engine::Object {
public:
    using Items = std::vector<engine::Ref<QuestMapItem>>;

    void Init(const Items& towers, engine::Camera& mapCamera);
    void SetCurrent(const QuestMapItem& item);
    // While the map is pulled past an end, the tower there counts, and no other.
    void SetCertainId(int32_t index);
    void RemoveCertainId() { certainId = nobody; }
    // Late in each frame, when the map has moved.
    void Update();
    void OnEnabled();
    void OnDestroyed();

private:
    static constexpr int32_t nobody = -1;

    void RequestForHidingHandler(MapItemTitle& title);
    void RemoveMeHandler(MapItemTitle& title);

    MapItemTitle& TitleOf(int32_t index) const { return items[static_cast<size_t>(index)]->GetTitle(); }
    int32_t FindNearest() const;
    // Whether the towers stand on the map as their numbers say.
    bool IsInOrder(int32_t index) const;
    void Follow(int32_t target);
    void ShowItemTitle(int32_t index);
    void HideTrail();

    Items items;
    engine::Ref<engine::Camera> camera;
    int32_t lastFulltimeId = 0;
    // At the line when it was looked last.
    int32_t oldId = nobody;
    int32_t certainId = nobody;
    int32_t oldDirection = 0;
    // The oldest first.
    std::vector<MapItemTitle*> queue;
    // The last one waits for the next tower.
    bool isOldTitleRequestedForHiding = false;
};

}  // namespace meta
