#include "meta/standins/BattleList.h"

#include "engine/text/Text.h"
#include "engine/types/DefineType.h"
#include "net/account/Account.h"
#include "net/account/Events.h"
#include "net/requests/BattleRequests.h"
#include "ui/lists/TransformUtils.h"

namespace meta {

ENGINE_TYPE(BattleList);
ENGINE_TYPE(FoughtBattles);

void BattleList::OnEnabled() {
    net::Events::EventAccountUpdated.Add<&BattleList::UpdateData>(this);
    UpdateData();
    if (place != BattlePlace::Profile || !net::Account::Instance) return;
    // The list is seen again after each battle.
    constexpr int32_t count = 20;
    net::ServerRequest::GetProfileReplays(0, count, {this, [this](const auto& replays) {
                                                         fought = ListReplays(replays);
                                                         Fill();
                                                     }});
}

void BattleList::OnDisabled() { net::Events::EventAccountUpdated.Remove<&BattleList::UpdateData>(this); }

void BattleList::UpdateData() {
    if (!net::Account::Instance) return;
    // The clan's boss has a screen of his own.
    if (place != BattlePlace::Profile) battles = ListBattles(place);
    Fill();
}

void BattleList::Fill() {
    ui::TransformUtils::RemoveChildren(rows->GetSceneObject());
    for (const Battle& battle : battles) AddRow(battle);
    for (const Battle& battle : fought) AddRow(battle);
}

void BattleList::AddRow(const Battle& battle) {
    ui::UIButton& button = engine::Instantiate(row, rows);
    engine::SceneObject& object = button.GetSceneObject();
    object.name = battle.name;
    const std::string text = battle.result.empty() ? battle.name : battle.name + ":  " + battle.result;
    object.FindDeepChild("Label")->FindComponent<engine::Text>()->SetText(text);
    button.eventClick.Set(this, [start = battle.start](ui::UIButton&) { start(); });
    object.SetActive(true);
}

}  // namespace meta
