#pragma once

#include <vector>

#include "ui/graphics/MirroredImages.h"
#include "ui/lists/SimpleScrollSnap.h"

namespace ui {

// Lays out the pages of a list, and shows a dot for each, which opens the page. With goesRound, the list
// wraps around at its ends.
class RoundPages : public engine::Component {
public:
    // To be called after pages have been added or removed.
    void Refresh();

    void OnStart() override { Refresh(); }

private:
    // Adds a copy of the last page before the first one, and a copy of the first page after the last one.
    void CopyEnds();
    void LayOut();
    void ShowDots();
    void FollowPage(int page, bool animated);

    engine::Ref<SimpleScrollSnap> list;
    engine::Ref<ImageFromArray> dot;  // the template of all dots
    bool goesRound = true;

    std::vector<engine::Ref<engine::SceneObject>> copies;
    std::vector<engine::Ref<ImageFromArray>> dots;
    bool isFollowing = false;

    ENGINE_CLASS(RoundPages, (engine::Component), (list, dot, goesRound, Refresh))
};

}  // namespace ui
