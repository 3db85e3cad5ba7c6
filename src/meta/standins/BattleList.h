#pragma once

#include "meta/standins/Battles.h"
#include "ui/controls/UIButton.h"

namespace meta {

// Stands in for what a page shows of its battles: a button for each.
class BattleList : public engine::RectComponent {
public:
    void OnEnabled() override;
    void OnDisabled() override;

private:
    void UpdateData();
    void Fill();
    void AddRow(const Battle& battle);

    BattlePlace place = BattlePlace::Duels;
    engine::Ref<ui::UIButton> row;
    engine::Ref<engine::RectTransform> rows;
    std::vector<Battle> battles;

    ENGINE_CLASS(BattleList, (engine::RectComponent), (place, row, rows))
};

}  // namespace meta
