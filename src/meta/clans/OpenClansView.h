#pragma once

#include <optional>

#include "engine/text/Text.h"
#include "meta/clans/ClanEmblemControl.h"
#include "ui/controls/Spins.h"
#include "ui/controls/UIButton.h"
#include "ui/controls/UIControl.h"
#include "ui/controls/WrittenText.h"
#include "ui/lists/ObjectPool.h"

namespace net {
class Clan;
}

namespace meta {

// Loads a clan with its members and opens its details. Ignored while another request is pending.
void OpenClan(const std::shared_ptr<net::Clan>& clan, engine::Component& row);

// A row for a clan that the player can join.
class OpenClanItem : public engine::RectComponent {
public:
    void UpdateData(const std::shared_ptr<net::Clan>& shown);
    void UIClick();
    void JoinClick();

private:
    engine::Ref<ClanEmblemControl> emblemControl;
    ui::WrittenText nameText;
    engine::Ref<engine::Text> membersText, levelText;
    engine::Ref<engine::Material> grayMaterial;
    engine::Ref<engine::Image> buttonImage;
    std::shared_ptr<net::Clan> clan;

    ENGINE_CLASS(OpenClanItem, (engine::RectComponent),
                 (emblemControl, nameText, membersText, levelText, grayMaterial, buttonImage, UIClick,
                  JoinClick))
};

// The list of clans of one language that accept new members.
class OpenClansView : public ui::UIControl {
public:
    void UpdateItems();
    void UIChangeLocale();
    void SetSettingLocalClans(const std::string& code);
    void UpdateData(const std::vector<std::shared_ptr<net::Clan>>& list);

protected:
    void OnShow(bool animated) override;

private:
    void ShowLocale(const std::string& code);

    engine::Ref<OpenClanItem> itemTemplate;
    engine::Ref<ui::ObjectPool> container;
    engine::Ref<ui::RotateAnimationWithBreaking> spinner;
    engine::Ref<ui::UIButton> refreshButton;
    engine::Ref<engine::Text> localeText;
    engine::Ref<engine::SceneObject> emptyMessage;
    // On the clock of Time::realSeconds; nullopt before the first request.
    std::optional<double> lastRequestTime;
    std::optional<std::string> selectedRegion;

    ENGINE_CLASS(OpenClansView, (ui::UIControl),
                 (itemTemplate, container, spinner, refreshButton, localeText, emptyMessage, UpdateItems,
                  UIChangeLocale))
};

}  // namespace meta
