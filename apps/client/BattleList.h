#pragma once

#include "Battles.h"
#include "ui/controls/UIButton.h"

// Stands in for the campaign map, the modes' pages and the profile: a button for each battle, and beside them
// one for each that was fought.
class BattleList : public engine::RectComponent {
public:
    void OnEnabled() override;
    void OnDisabled() override;

private:
    void UpdateData();
    void Fill(engine::RectTransform& list, std::vector<Battle> battles);
    void AddRow(engine::RectTransform& list, Battle battle);

    engine::Ref<ui::UIButton> row;
    engine::Ref<engine::RectTransform> rows, fought;

    ENGINE_CLASS(BattleList, (engine::RectComponent), (row, rows, fought))
};
