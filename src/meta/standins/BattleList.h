#pragma once

#include "meta/standins/Battles.h"
#include "ui/controls/UIButton.h"
#include "ui/controls/UIControl.h"

namespace meta {

// Stands in for what a page shows of its battles: a button for each. The profile has those that were fought,
// too.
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
    std::vector<Battle> battles, fought;

    ENGINE_CLASS(BattleList, (engine::RectComponent), (place, row, rows))
};

// Stands in for the profile: the battles that no other page has.
class FoughtBattles : public ui::UIControl {
    ENGINE_CLASS(FoughtBattles, (ui::UIControl))
};

}  // namespace meta
