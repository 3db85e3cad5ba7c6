#pragma once

#include "engine/scene/Component.h"

// These components open pop-ups as the map does, for the account's first balloon and first challenge.

class FirstBalloon : public engine::Component {
public:
    void OnStart() override;

private:
    ENGINE_CLASS(FirstBalloon, (engine::Component))
};

class FirstChallenge : public engine::Component {
public:
    void OnStart() override;

private:
    ENGINE_CLASS(FirstChallenge, (engine::Component))
};
