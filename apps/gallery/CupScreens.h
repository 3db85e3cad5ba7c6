#pragma once

#include "engine/scene/Component.h"
#include "net/account/CupShort.h"

// Opens one of the screens that show a cup, a trophy of the player.
class CupScreen : public engine::Component {
public:
    enum class Screen { Cup, Avatar, Season, Carousel };
    BOOST_DESCRIBE_NESTED_ENUM(Screen, Cup, Avatar, Season, Carousel)

    void OnStart() override;

private:
    net::CupNameEnum cup{};
    Screen screen{};

    ENGINE_CLASS(CupScreen, (engine::Component), (cup, screen))
};
