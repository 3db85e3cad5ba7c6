/*
 * Fills profile cups with their pictures and win counts. A list asks its items for their cup
 * names, looks each cup up in the account or in another player's profile, and hands the result
 * back to the item, which then switches between its active and inactive objects.
 */
#include "meta/barrack/CupsList.h"

#include <fmt/format.h>

#include "base/text/EnumNames.h"
#include "engine/types/DefineType.h"
#include "foundation/SceneHelpers.h"
#include "net/account/Account.h"
#include "net/cups/CupManager.h"

using foundation::SetActiveIfNot;

namespace meta {

ENGINE_TYPE(CupItem);
ENGINE_TYPE(CupsList);
ENGINE_TYPE(Cups);

void CupItem::OnCreated() {
    const std::string name(base::EnumName(cupName));
    for (const auto& picture : pictures) picture->SetSprite(cupsSprites->GetSprite(name));
    face->SetAvatar(name);
    title->SetTerm("CUPS/" + name);
}

void CupItem::UpdateData(const net::ICup* cup) {
    const int32_t count = cup ? cup->Count() : 0;
    UpdateActive(count > 0);
    if (count == 0 || !counterObject) return;
    counterText->SetText(fmt::format("x{}", count));
    // A single win shows the name without a counter, while three wins show "x3" and hide the name.
    counterObject->SetActive(count > 1);
    if (nameActiveText) nameActiveText->GetSceneObject().SetActive(count == 1);
}

void CupItem::UpdateActive(bool isActive) {
    SetActiveIfNot(activeObject.Get(), isActive);
    SetActiveIfNot(inactiveObject.Get(), !isActive);
}

void CupsList::SetMyCups() {
    for (const auto& item : cupsItems)
        item->UpdateData(&net::Account::Instance->cupManager->GetCup(item->CupName()));
}

void CupsList::SetOthersCups(const net::ProfileFullInfo& profile) {
    for (const auto& item : cupsItems) item->UpdateData(profile.GetCup(item->CupName()));
}

void Cups::SetCup(net::CupNameEnum name) {
    // The children must be named exactly like the enum values; a name without a match hides them
    // all.
    for (const auto& child : GetSceneObject().GetChildren())
        child->SetActive(child->name == base::EnumName(name));
}

}  // namespace meta
