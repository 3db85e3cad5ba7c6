#pragma once

#include <memory>

#include "engine/layout/LayoutElement.h"
#include "engine/text/Text.h"
#include "foundation/tables/NamedTables.h"
#include "net/clans/Member.h"
#include "ui/controls/WrittenText.h"
#include "ui/dialogs/CustomHint.h"
#include "ui/figures/AvatarImage.h"

namespace meta {

// The common part of all rows that show a member of a clan, with the menu that a tap opens.
class ClanItemContent : public engine::RectComponent {
public:
    static constexpr auto KICK_CONFIRMATION = "CLAN/KICK_CONFIRMATION";
    static constexpr auto LEADER_CONFIRMATION = "CLAN/LEADER_CONFIRMATION";

    // The place counts from 0.
    void UpdateData(const std::shared_ptr<net::Member>& member, int32_t place);
    void Click();
    // Asks for confirmation, then expels the member.
    static void Kick(const net::Member& chosen);

    engine::LayoutElement* ValueElement() const { return valueElement.Get(); }

    // The view of the list, inside which the menu opens. If null, a tap opens the member's profile.
    engine::Ref<engine::RectTransform> ViewPort;
    bool IsAvaibleEdit = true;

private:
    using Buttons = std::vector<ui::CustomHint::TypeButton>;

    Buttons FindButtons() const;
    void ShowMenu(const Buttons& buttons);
    void Choose(const net::Member& chosen, ui::CustomHint::TypeButton type);
    // Asks for confirmation before the action. The text of "term" has a placeholder for the member's name.
    static void Confirm(const net::Member& chosen, const char* term,
                        std::function<void(const net::Member&)> act);

    ui::WrittenText playerName;
    engine::Ref<engine::Text> position, level;
    engine::Ref<engine::Text> power;  // may be null
    engine::Ref<ui::AvatarImage> cupImage;
    engine::Ref<engine::SceneObject> onlineStatus, lostStatus, rankContainer;
    engine::Ref<foundation::NamedSprites> ranksSprites;
    engine::Ref<engine::Image> rankImage;
    engine::Ref<engine::LayoutElement> valueElement;
    std::shared_ptr<net::Member> member;

    ENGINE_CLASS(ClanItemContent, (engine::RectComponent),
                 (position, playerName, level, power, cupImage, onlineStatus, lostStatus, rankContainer,
                  ranksSprites, rankImage, valueElement, IsAvaibleEdit, Click))
};

}  // namespace meta
