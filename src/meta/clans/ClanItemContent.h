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

// What all rows show of a clan's member, and what a tap on him leads to.
class ClanItemContent : public engine::RectComponent {
public:
    static constexpr auto KICK_CONFIRMATION = "CLAN/KICK_CONFIRMATION";
    static constexpr auto LEADER_CONFIRMATION = "CLAN/LEADER_CONFIRMATION";

    // The place counts from 0.
    void UpdateData(const std::shared_ptr<net::Member>& member, int32_t place);
    void Click();
    // Asks first.
    static void Kick(const net::Member& chosen);

    engine::LayoutElement* ValueElement() const { return valueElement.Get(); }

    // Of the list: menus open inside it. Without one there is none.
    engine::Ref<engine::RectTransform> ViewPort;
    bool IsAvaibleEdit = true;

private:
    using Buttons = std::vector<ui::CustomHint::TypeButton>;

    Buttons FindButtons() const;
    void ShowMenu(const Buttons& buttons);
    void Choose(const net::Member& chosen, ui::CustomHint::TypeButton type);
    // Asks first, by a term with a place for his name.
    static void Confirm(const net::Member& chosen, const char* term,
                        std::function<void(const net::Member&)> act);

    ui::WrittenText playerName;
    engine::Ref<engine::Text> position, level;
    engine::Ref<engine::Text> power;  // this may be missing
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
