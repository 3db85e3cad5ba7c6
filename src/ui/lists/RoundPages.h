#pragma once

#include <vector>

#include "ui/graphics/MirroredImages.h"
#include "ui/lists/SimpleScrollSnap.h"

namespace ui {

// Lays out the pages of the list beside it, lets them go round unless it shall not, and shows a dot for each,
// which leads there.
class RoundPages : public engine::Component {
public:
    // For whoever has added pages or taken some away.
    void Refresh();

    void OnStart() override { Refresh(); }

private:
    // Behind each end stands what the other one begins with.
    void CopyEnds();
    void LayOut();
    void ShowDots();
    void FollowPage(int page, bool animated);

    engine::Ref<SimpleScrollSnap> list;
    engine::Ref<ImageFromArray> dot;  // all others are copies of it
    bool goesRound = true;

    std::vector<engine::Ref<engine::SceneObject>> copies;
    std::vector<engine::Ref<ImageFromArray>> dots;
    bool isFollowing = false;

    ENGINE_CLASS(RoundPages, (engine::Component), (list, dot, goesRound, Refresh))
};

}  // namespace ui
