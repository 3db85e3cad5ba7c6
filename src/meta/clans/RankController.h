#pragma once

#include "engine/canvas/Image.h"
#include "engine/text/Text.h"
#include "foundation/tables/NamedTables.h"

namespace net {
class Clan;
}

namespace meta {

// The player's progress to the next rank in the clan.
class RankController : public engine::Component {
public:
    void UpdateData(const net::Clan& clan);

private:
    engine::Ref<engine::Text> progressText, rankText;
    engine::Ref<engine::Image> rankImage;
    engine::Ref<foundation::NamedSprites> rankSprites;

    ENGINE_CLASS(RankController, (engine::Component), (progressText, rankText, rankImage, rankSprites))
};

}  // namespace meta
