#pragma once

#include <random>

#include "engine/text/Text.h"
#include "meta/rankings/AttachmentHeader.h"
#include "ui/figures/AvatarImage.h"

// The row of a player in a ranking.
class RankingRow : public meta::LeaderboardBaseItem {
public:
    void UpdateData(const net::ModelItem& model) override;

private:
    engine::Ref<engine::Text> name;
    engine::Ref<ui::AvatarImage> avatar;

    ENGINE_CLASS(RankingRow, (meta::LeaderboardBaseItem), (name, avatar))
};

// A ranking with a number of players, and the player's own place in it.
class Rankings : public engine::Component {
public:
    void OnStart() override;
    void OnUpdate() override {
        if (speed != 0) list->SetVelocity({0, speed});
    }

private:
    engine::Ref<meta::RecyclingScrollView> list;
    engine::Ref<meta::AttachmentHeader> header;
    engine::Ref<RankingRow> row;
    int players = 100;
    int ownPlace = 0;
    float speed = 0;  // of constant scrolling

    ENGINE_CLASS(Rankings, (engine::Component), (list, header, row, players, ownPlace, speed))
};

// A list of messages of all heights, in which rows are added, removed and resized all the time.
class Talk : public engine::RecyclingList {
public:
    void OnStart() override;
    void OnUpdate() override;

protected:
    std::unique_ptr<engine::RowHolder> CreateViewsHolder(int index) override;
    void UpdateViewsHolder(engine::RowHolder& holder) override;

private:
    struct Message {
        int number, words;
    };
    Message Write() { return {++written, 3 + int(random() % 60)}; }
    void ChangeSomething();

    engine::Ref<engine::SceneObject> row;
    int count = 10000;
    int changesAtOnce = 0;  // in each frame
    float speed = 0;        // of constant scrolling
    std::vector<Message> messages;
    int written = 0;
    std::mt19937 random{1};

    ENGINE_CLASS(Talk, (engine::RecyclingList), (row, count, changesAtOnce, speed))
};
