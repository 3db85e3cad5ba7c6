#include "BattleList.h"

#include "Battles.h"
#include "engine/text/Text.h"
#include "engine/types/DefineType.h"
#include "net/account/Account.h"
#include "net/account/Events.h"

ENGINE_TYPE(BattleList);

void BattleList::OnEnabled() {
    net::Events::EventAccountUpdated.Add<&BattleList::UpdateData>(this);
    UpdateData();
}

void BattleList::OnDisabled() { net::Events::EventAccountUpdated.Remove<&BattleList::UpdateData>(this); }

void BattleList::UpdateData() {
    for (const auto& child : rows->GetSceneObject().GetChildren()) engine::Destroy(child.get());
    if (!net::Account::Instance) return;
    for (Battle& battle : ListBattles()) {
        ui::UIButton& button = engine::Instantiate(row, rows);
        engine::SceneObject& object = button.GetSceneObject();
        object.name = battle.name;
        object.FindDeepChild("Label")->FindComponent<engine::Text>()->SetText(battle.name);
        button.eventClick.Set(this, [start = std::move(battle.start)](ui::UIButton&) { start(); });
        object.SetActive(true);
    }
}
