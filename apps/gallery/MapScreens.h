#pragma once

#include "engine/scene/Component.h"

// These open the campaign's pop-ups as the map does, with what the account holds first.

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
