/*
 * Declares a profile screen that is filled through one of two Init overloads, one of which takes a
 * net::ProfileFullInfo. References to scene objects and widgets are kept apart from the run-time
 * state, which holds the shown profile and clan through shared pointers. The ENGINE_CLASS list at
 * the end names the scene references and the click handlers, so renaming one of them means
 * changing it there too.
 */
#pragma once

#include <map>
#include <memory>
#include <vector>

#include "battle_ui/arrangement/cards/UICharacterCard.h"
#include "meta/barrack/CupsList.h"
#include "meta/clans/ClanEmblemControl.h"
#include "meta/profile/OpenProfile.h"
#include "meta/profile/ReplayItems.h"
#include "meta/talents/TalentsTree.h"
#include "net/account/ProfileFullInfo.h"
#include "ui/controls/UIControl.h"
#include "ui/controls/UIToggleSlider.h"
#include "ui/controls/WrittenText.h"
#include "widgets/RankImage.h"
#include "widgets/hints/SimpleHint.h"

namespace meta {

// A profile with heroes, talents and cups. The player's own profile stays up to date and lists past battles.
class UIProfileDialog : public ui::UIControl {
public:
    TypeOpen TypeOpenProfile = TypeOpen::None;
    void Init();
    void Init(const std::shared_ptr<net::ProfileFullInfo>& info);

    // Unlike the click handlers below, this one isn't in the ENGINE_CLASS list.
    void OnSetSlider(int index);
    void UIOpenClanDialogClick();
    void ClickInvite();
    void OnClickedButtonChat();
    void OnClickedName();
    void OnClickedHint();
    // The three hint handlers differ only in the key and the view they pass to Explain, so another
    // hint needs a key, a RectTransform field and two entries in ENGINE_CLASS.
    void UIClickHintSurvival() { Explain("DESCRIPTION_PROFILE_SURVIVAL", survivalView); }
    void UIClickHintArena() { Explain("DESCRIPTION_PROFILE_ARENA", arenaView); }
    void UIClickHintPowerSum() { Explain("DESCRIPTION_PROFILE_POWER_SUM", powerSumView); }
    void UIShowLeaderboard();
    void ClickShowGiftShop();
    void ClickAdminLogin();

    void OnCreated() override;
    void OnDestroyed() override;

private:
    void UpdateData();
    // The online state is passed apart from the profile, so the caller decides it.
    void ShowPlayer(const net::Profile& shown, bool isOnline);
    void ShowHeroes(const std::vector<std::shared_ptr<battle::Hero>>& heroes);
    void UpdateClan(std::shared_ptr<net::Clan> value);
    void InitTabs(bool hasTalents);
    void LoadReplays();
    // The term is only a view of its text. The callers above pass literals, which live as long as
    // the program.
    void Explain(std::string_view term, const engine::Ref<engine::RectTransform>& anchor);

    engine::Ref<engine::SceneObject> giftPanelObject, clanStarsObject, offlineObject, onlineObject,
        changeNameIcon, sliderObject, talentsTab, replaysTab, profileInfo, talents, cups, replays, waiter;
    engine::Ref<CupsList> cupsList;
    engine::Ref<ui::AvatarImage> cupImage;
    // Contains a card for each of BaseHeroes(), in the same order.
    engine::Ref<engine::RectTransform> contentRect;
    engine::Ref<widgets::LeagueControl> leagueControl;
    ui::WrittenText profileNameText, clanNameText;
    engine::Ref<engine::Text> ratingText, idText, levelText, survivalText, offlineText, powerText;
    engine::Ref<ClanEmblemControl> clanEmblem;
    engine::Ref<ui::UIButton> clanButton, inviteButton, chatButton, changeNameButton, idButton;
    engine::Ref<widgets::SimpleHint> hint, nameHint;
    engine::Ref<engine::RectTransform> survivalView, arenaView, powerSumView, hintNameButton;
    engine::Ref<widgets::RankImage> rankImage;
    engine::Ref<TalentsTree> talentsTree;
    engine::Ref<ui::UIToggleSlider> slider;
    // Holds at most one item per replay type. Look types up with find(), because operator[] would
    // insert an empty reference for a type that is absent.
    std::map<net::ProfileReplay::ReplayType, engine::Ref<ProfileReplayItem>> replayItems;
    engine::Ref<engine::RectTransform> container;

    // This and the clan are null until they are assigned, so code that can run earlier has to test
    // them.
    std::shared_ptr<net::Profile> profile;
    std::shared_ptr<net::Clan> clan;
    bool handleEvent = false;
    // With requests 1 and 2 under way the counter stands at 2, so a late reply to request 1 is
    // dropped.
    int replayRequests = 0;  // requests so far; only the reply to the last is used

    ENGINE_CLASS(UIProfileDialog, (ui::UIControl),
                 (giftPanelObject, clanStarsObject, offlineObject, onlineObject, changeNameIcon, sliderObject,
                  talentsTab, replaysTab, profileInfo, talents, cups, replays, waiter, cupsList, cupImage,
                  contentRect, leagueControl, ratingText, profileNameText, idText, levelText, survivalText,
                  offlineText, clanNameText, powerText, clanEmblem, inviteButton, chatButton,
                  changeNameButton, idButton),
                 (clanButton, hint, nameHint, survivalView, arenaView, powerSumView, hintNameButton,
                  rankImage, talentsTree, slider, replayItems, container, UIOpenClanDialogClick, ClickInvite,
                  OnClickedButtonChat, OnClickedName, OnClickedHint, UIClickHintSurvival, UIClickHintArena,
                  UIClickHintPowerSum, UIShowLeaderboard, ClickShowGiftShop, ClickAdminLogin))
};

}  // namespace meta
