#pragma once

#include "engine/canvas/Image.h"
#include "foundation/tables/NamedTables.h"
#include "net/clans/ClanRankEnum.h"

namespace widgets {

// The picture of a member's rank in the clan.
class RankImage : public engine::Component {
public:
    // A rank without a picture gets the table's default. If there is none, the picture stays as it is.
    void Set(net::ClanRankEnum rank);

private:
    engine::Ref<engine::Image> image;
    engine::Ref<foundation::NamedSprites> sprites;

    ENGINE_CLASS(RankImage, (engine::Component), (image, sprites))
};

}  // namespace widgets
