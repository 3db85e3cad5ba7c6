#pragma once

#include "engine/canvas/Image.h"
#include "foundation/tables/SpriteTables.h"

namespace meta {

// The emblem of a clan. Hidden if there is no picture for it.
class ClanEmblemControl : public engine::Component {
public:
    foundation::ClanEmblemEnum GetEmblem() const { return emblem; }
    void SetEmblem(foundation::ClanEmblemEnum value);
    void UpdateData();

    void OnEnabled() override { UpdateData(); }

private:
    engine::Ref<engine::Image> emblemImage;
    engine::Ref<foundation::ClanEmblemSprites> sprites;
    foundation::ClanEmblemEnum emblem = foundation::ClanEmblemEnum::Base;

    ENGINE_CLASS(ClanEmblemControl, (engine::Component), (emblemImage, sprites, emblem))
};

}  // namespace meta
