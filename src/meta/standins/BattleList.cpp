/*
 * Shows a button for each battle that can be fought at one place. The rows are rebuilt from
 * scratch when the component is enabled and on each account update while it stays enabled; without
 * an account the old rows stay.
 */
#include "meta/standins/BattleList.h"

#include "engine/text/Text.h"
#include "engine/types/DefineType.h"
#include "net/account/Account.h"
#include "net/account/Events.h"
#include "ui/lists/TransformUtils.h"

namespace meta {

ENGINE_TYPE(BattleList);

void BattleList::OnEnabled() {
    net::Events::EventAccountUpdated.Add<&BattleList::UpdateData>(this);
    UpdateData();
}

void BattleList::OnDisabled() { net::Events::EventAccountUpdated.Remove<&BattleList::UpdateData>(this); }

void BattleList::UpdateData() {
    if (!net::Account::Instance) return;
    battles = ListBattles(place);
    Fill();
}

void BattleList::Fill() {
    ui::TransformUtils::RemoveChildren(rows->GetSceneObject());
    for (const Battle& battle : battles) AddRow(battle);
}

void BattleList::AddRow(const Battle& battle) {
    ui::UIButton& button = engine::Instantiate(row, rows);
    engine::SceneObject& object = button.GetSceneObject();
    object.name = battle.name;
    object.FindDeepChild("Label")->FindComponent<engine::Text>()->SetText(battle.name);
    // The button keeps its own copy of the start function, because the next update replaces the
    // list of battles.
    button.eventClick.Set(this, [start = battle.start](ui::UIButton&) { start(); });
    object.SetActive(true);
}

}  // namespace meta
