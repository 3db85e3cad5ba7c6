/*
 * Fills two lists of buttons, one with the battles the account offers and one with those made from
 * the newest replays. While the component is enabled, each account update rebuilds the first list.
 * The second is requested once per enabling and filled when the server answers.
 */
#include "BattleList.h"

#include "engine/text/Text.h"
#include "engine/types/DefineType.h"
#include "net/account/Account.h"
#include "net/account/Events.h"
#include "net/requests/BattleRequests.h"
#include "ui/lists/TransformUtils.h"

ENGINE_TYPE(BattleList);

void BattleList::OnEnabled() {
    net::Events::EventAccountUpdated.Add<&BattleList::UpdateData>(this);
    UpdateData();
    // The list is seen again after each battle.
    constexpr int32_t count = 20;
    net::ServerRequest::GetProfileReplays(
        0, count, {this, [this](const auto& replays) { Fill(*fought, ListReplays(replays)); }});
}

void BattleList::OnDisabled() { net::Events::EventAccountUpdated.Remove<&BattleList::UpdateData>(this); }

void BattleList::UpdateData() {
    // ListBattles dereferences the account, so nothing may be listed before there is one.
    if (net::Account::Instance) Fill(*rows, ListBattles());
}

void BattleList::Fill(engine::RectTransform& list, std::vector<Battle> battles) {
    // Old rows go first, so a repeated call replaces the list rather than lengthening it.
    ui::TransformUtils::RemoveChildren(list.GetSceneObject());
    for (Battle& battle : battles) AddRow(list, std::move(battle));
}

void BattleList::AddRow(engine::RectTransform& list, Battle battle) {
    ui::UIButton& button = engine::Instantiate(row, &list);
    engine::SceneObject& object = button.GetSceneObject();
    object.name = battle.name;
    const std::string text = battle.result.empty() ? battle.name : battle.name + ":  " + battle.result;
    object.FindDeepChild("Label")->FindComponent<engine::Text>()->SetText(text);
    // This moves start out of battle, so later lines mustn't use it.
    button.eventClick.Set(this, [start = std::move(battle.start)](ui::UIButton&) { start(); });
    object.SetActive(true);
}
