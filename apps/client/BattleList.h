#pragma once

#include "ui/controls/UIButton.h"

// Stands in for the campaign map and the modes' pages: a button for each battle.
class BattleList : public engine::RectComponent {
public:
    void OnEnabled() override;
    void OnDisabled() override;

private:
    void UpdateData();

    engine::Ref<ui::UIButton> row;
    engine::Ref<engine::RectTransform> rows;

    ENGINE_CLASS(BattleList, (engine::RectComponent), (row, rows))
};
