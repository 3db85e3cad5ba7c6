#pragma once

#include "battle/levels/LeagueType.h"
#include "engine/scene/Component.h"
#include "net/clans/ClanRankEnum.h"

// These components open the main screen's pop-ups for a new league, survival stage, level or clan rank.

class LeagueUp : public engine::Component {
public:
    void OnStart() override;

private:
    battle::LeagueType league{};
    int gold = 0;
    int gems = 0;

    ENGINE_CLASS(LeagueUp, (engine::Component), (league, gold, gems))
};

class SurvivalStage : public engine::Component {
public:
    void OnStart() override;

private:
    int stage = 0;

    ENGINE_CLASS(SurvivalStage, (engine::Component), (stage))
};

class LevelUp : public engine::Component {
public:
    void OnStart() override;

private:
    // Levels as the player sees them, from 1.
    int from = 1;
    int to = 2;
    int gold = 0;
    int gems = 0;

    ENGINE_CLASS(LevelUp, (engine::Component), (from, to, gold, gems))
};

class RankUp : public engine::Component {
public:
    void OnStart() override;

private:
    net::ClanRankEnum rank{};

    ENGINE_CLASS(RankUp, (engine::Component), (rank))
};
