#pragma once

#include "engine/scene/Component.h"

// Opens the result of a battle as its host does.
class BattleEnd : public engine::Component {
public:
    void OnStart() override;

private:
    // None for a lost one.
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
    // The player lets the next fight begin by itself.
    bool isAutomatic = false;

    ENGINE_CLASS(BattleEnd, (engine::Component),
                 (stars, newStars, heroesLost, goldLeft, gold, gems, exp, damage, goldForAd, isBonus,
                  isAutomatic))
};

// The same for a survival run.
class RunEnd : public engine::Component {
public:
    void OnStart() override;

private:
    int gold = 0;
    int gems = 0;
    int distance = 0;
    bool isNewRecord = false;
    // The player lets the next run begin by itself.
    bool isAutomatic = false;

    ENGINE_CLASS(RunEnd, (engine::Component), (gold, gems, distance, isNewRecord, isAutomatic))
};

// Begins the countdown of an offer.
class GoOn : public engine::Component {
public:
    void OnStart() override;

    ENGINE_CLASS(GoOn, (engine::Component))
};

// Shows every kind of reward, and lets it fly.
class AllRewards : public engine::Component {
public:
    void OnStart() override;

    ENGINE_CLASS(AllRewards, (engine::Component))
};
