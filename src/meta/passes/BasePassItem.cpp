/*
 * Gives a step its index and lets a chest show its picture and title, and a hint when it is
 * tapped. UpdateData has to come before ClickItem, which looks up the stored chest type.
 */
#include "meta/passes/BasePassItem.h"

#include "base/text/EnumNames.h"
#include "engine/types/DefineType.h"
#include "foundation/formatting/Terms.h"
#include "net/account/Account.h"
#include "net/chests/ChestsManager.h"
#include "widgets/hints/ChestHint.h"

namespace meta {

ENGINE_TYPE(BasePassItem);
ENGINE_TYPE(PassChest);

void BasePassItem::InitData(int stepIndex) {
    // The index is set first, because an overridden UpdateView may read it through Index().
    index = stepIndex;
    UpdateView();
}

void PassChest::UpdateData(foundation::ChestTypeEnum type) {
    chestType = type;
    chestImage->SetSprite(chestsSprites->GetSprite(type));
    const std::string term = "CHESTS/" + std::string(base::EnumName(type));
    title->SetText(foundation::Terms::Say(term));
}

void PassChest::ClickItem() {
    const net::ChestInfo* const info = net::Account::Instance->chestsManager->GetInfo(chestType);
    if (!info) return;
    using ui::BubbleBase;
    BubbleBase::Settings settings;
    settings.target = &chestImage->GetRect();
    settings.isAttachToCenterTarget = false;
    settings.isTryAligmentBubbleByCenterView = true;
    // The hint opens towards the middle of the screen, where there is room.
    const float place = ui::RectTransformExtension::GetScreenRectWithPadding(*settings.target).GetCenter().y;
    // With a screen 1000 high, a center at 300 is low, so the hint attaches to the top edge; at
    // 500 or above it takes the bottom edge.
    const bool isLow = place < static_cast<float>(engine::Engine::Get().GetScreen().height) / 2;
    settings.preferEdgeAttach = isLow ? BubbleBase::Edge::Top : BubbleBase::Edge::Bottom;
    BubbleBase::Create<widgets::ChestHint>(settings).InitializeWithChest(
        widgets::ChestHint::Base | widgets::ChestHint::Garanteed, *info);
}

}  // namespace meta
