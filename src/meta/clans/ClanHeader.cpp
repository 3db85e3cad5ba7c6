/*
 * Writes a clan's emblem, size, level and name, and writes them again when the language changes.
 * The clan is kept for this redraw, which can come before the first UpdateData; Draw then does
 * nothing.
 */
#include "meta/clans/ClanHeader.h"

#include "engine/text/Localization.h"
#include "engine/types/DefineType.h"
#include "meta/clans/ClanTexts.h"
#include "net/clans/Clan.h"

namespace meta {

ENGINE_TYPE(ClanHeader);

void ClanHeader::OnStart() {
    engine::Engine::Get().localization.languageChanged.Add<&ClanHeader::Draw>(this);
}

void ClanHeader::OnDestroyed() {
    engine::Engine::Get().localization.languageChanged.Remove<&ClanHeader::Draw>(this);
    UIControl::OnDestroyed();
}

void ClanHeader::UpdateData(const std::shared_ptr<net::Clan>& shown) {
    clan = shown;
    Draw();
}

void ClanHeader::Draw() {
    if (!clan) return;
    emblemControl->SetEmblem(clan->emblem);
    memberText->SetText(ClanTexts::Members(*clan));
    levelText->SetText(ClanTexts::Level(*clan));
    ClanTexts::WriteName(nameText, *clan);
}

}  // namespace meta
