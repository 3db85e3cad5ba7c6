#pragma once

#include "engine/canvas/Image.h"
#include "foundation/tables/NamedTables.h"
#include "net/clans/ClanRankEnum.h"

namespace widgets {

// What a member's rank in his clan looks like.
class RankImage : public engine::Component {
public:
    // A rank without a picture gets that of the table's default; without one nothing changes.
    void Set(net::ClanRankEnum rank);

private:
    engine::Ref<engine::Image> image;
    engine::Ref<foundation::NamedSprites> sprites;

    ENGINE_CLASS(RankImage, (engine::Component), (image, sprites))
};

}  // namespace widgets
