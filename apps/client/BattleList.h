#pragma once

#include "Battles.h"
#include "ui/controls/UIButton.h"

// Stands in for the campaign map, the modes' pages and the profile: a button for each battle, and below them
// one for each that was fought.
class BattleList : public engine::RectComponent {
public:
    void OnEnabled() override;
    void OnDisabled() override;

private:
    void UpdateData();
    void AddRow(Battle battle);

    engine::Ref<ui::UIButton> row;
    engine::Ref<engine::RectTransform> rows;
    std::vector<net::ProfileReplay> fought;

    ENGINE_CLASS(BattleList, (engine::RectComponent), (row, rows))
};
