#pragma once

#include <vector>

#include "ui/graphics/MirroredImages.h"
#include "ui/lists/SimpleScrollSnap.h"

// Lets the pages beside it go round: the first and last ones are copies. Each of the others has a dot.
class Offers : public engine::Component {
public:
    void OnStart() override;

private:
    void FollowPage(int page);

    engine::Ref<ui::SimpleScrollSnap> list;
    std::vector<engine::Ref<ui::ImageFromArray>> dots;

    ENGINE_CLASS(Offers, (engine::Component), (list, dots))
};
