#pragma once

#include "engine/scene/Component.h"

// Opens the result screen of a battle.
class BattleEnd : public engine::Component {
public:
    void OnStart() override;

private:
    // 0 for a lost battle.
    int stars = 0;
    int newStars = 0;
    int heroesLost = 0;
    int goldLeft = 100;
    int gold = 0;
    int gems = 0;
    int exp = 0;
    int damage = 0;
    int goldForAd = 0;
    bool isBonus = false;
    // Whether the player lets the next battle begin automatically.
    bool isAutomatic = false;

    ENGINE_CLASS(BattleEnd, (engine::Component),
                 (stars, newStars, heroesLost, goldLeft, gold, gems, exp, damage, goldForAd, isBonus,
                  isAutomatic))
};

// Opens the result of a survival run.
class RunEnd : public engine::Component {
public:
    void OnStart() override;

private:
    int gold = 0;
    int gems = 0;
    int distance = 0;
    bool isNewRecord = false;
    // Whether the player lets the next run begin automatically.
    bool isAutomatic = false;

    ENGINE_CLASS(RunEnd, (engine::Component), (gold, gems, distance, isNewRecord, isAutomatic))
};

// Starts the countdown of the offer to continue a survival run.
class GoOn : public engine::Component {
public:
    void OnStart() override;

    ENGINE_CLASS(GoOn, (engine::Component))
};

// Animates rewards of every kind.
class AllRewards : public engine::Component {
public:
    void OnStart() override;

    ENGINE_CLASS(AllRewards, (engine::Component))
};
