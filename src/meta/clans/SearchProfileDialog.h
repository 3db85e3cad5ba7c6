#pragma once

#include "engine/canvas/CanvasGroup.h"
#include "engine/text/InputField.h"
#include "meta/profile/ProfileItem.h"
#include "ui/controls/UIButton.h"
#include "ui/controls/UIToggleSlider.h"
#include "ui/lists/ObjectPool.h"
#include "widgets/BaseView.h"

namespace meta {

// A row for a player who may be invited to the clan.
class SearchProfileItem : public engine::RectComponent {
public:
    void Init(const std::shared_ptr<net::Profile>& profile, bool isRecommended);
    void UpdateData();
    void ClickInvite();
    void ClickInfo();

    std::shared_ptr<net::Profile> Profile;
    bool Recommended = false;

private:
    void ShowInvited(bool isInvited);

    engine::Ref<engine::Text> idText;
    engine::Ref<ProfileItem> profileItem;
    engine::Ref<engine::SceneObject> inviteButton, okObject;
    bool isInvitedHere = false;

    ENGINE_CLASS(SearchProfileItem, (engine::RectComponent),
                 (idText, profileItem, inviteButton, okObject, ClickInvite, ClickInfo))
};

// Players to invite: the results of a search or, if the panel has no input field, recommended players.
class SearchPanel : public widgets::BaseView {
public:
    void Search(const std::string& text);
    void ClickSearch();
    void UpdateSearchState(bool isSearching);

    void OnCreated() override;
    void OnUpdate() override;

protected:
    void OnUpdateData(bool animated) override;

private:
    void ShowProfiles(const std::vector<std::shared_ptr<net::Profile>>& profiles);

    engine::Ref<SearchProfileItem> itemTemplate;
    engine::Ref<ui::ObjectPool> contentRect;
    engine::Ref<engine::SceneObject> pauseElement, emptyMessage;
    // These three are null in the panel of recommended players.
    engine::Ref<engine::InputField> input;
    engine::Ref<engine::CanvasGroup> inputCanvasGroup;
    engine::Ref<ui::UIButton> searchButton;
    std::vector<SearchProfileItem*> items;
    // nullopt before the first search.
    std::optional<std::string> lastSearchValue;
    // Set while the search has to wait for the reply to another request.
    bool isWaiting = false;

    ENGINE_CLASS(SearchPanel, (widgets::BaseView),
                 (itemTemplate, contentRect, pauseElement, emptyMessage, input, inputCanvasGroup,
                  searchButton, ClickSearch))
};

// The dialog that finds players for a free place in the clan.
class SearchProfileDialog : public ui::UIControl {
public:
    void ShowTop();
    void ShowSearch();

    void OnStart() override;

private:
    engine::Ref<SearchPanel> searchPanel, bestSearchPanel;

    ENGINE_CLASS(SearchProfileDialog, (ui::UIControl), (searchPanel, bestSearchPanel, ShowTop, ShowSearch))
};

}  // namespace meta
