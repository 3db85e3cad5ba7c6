#pragma once

#include "battle/stepping/QuestGame.h"
#include "battle_ui/arrangement/cards/UICharacterCard.h"
#include "battle_ui/brokers/IAnalyticsManagerBroker.h"
#include "battle_ui/brokers/INetworkBroker.h"
#include "foundation/battle/IAdsManagerBroker.h"
#include "foundation/battle/IGamePlayer.h"
#include "foundation/injection/IoCContainer.h"
#include "ui/controls/UIControl.h"

namespace battle_ui {

// Offers to leave the battle and watch how another player has won it. The caller has to pause the battle.
class TipsDialogNew : public ui::UIControl {
public:
    // Returns null if the dialog can't be shown.
    static TipsDialogNew* CreateAndShow(const std::string& questID);

    // Whether the other player's battle has replaced the current one. Valid when the dialog is hidden.
    bool IsSuccess() const { return Success; }

    void UIShowClick();
    void UICloseClick();

    void OnCreated() override { foundation::ObjectExtensions::Inject(*this); }
    void OnStart() override;

private:
    void ShowReplay(const INetworkBroker::Replays& replays);
    void LoadReplay();
    void Play();

    std::string questID;
    std::shared_ptr<battle::ReplayInfo> replayInfo;
    bool Success = false;

    engine::Ref<engine::SceneObject> heroesContainer, emptyMessage, awaiter, mainIcon, adsImage, button,
        botTitleContainer;
    engine::Ref<UICharacterCard> cardTemplate;

    std::shared_ptr<foundation::IGamePlayer> gamePlayer;
    std::shared_ptr<INetworkBroker> networkBroker;
    std::shared_ptr<foundation::IAdsManagerBroker> adsManagerBroker;
    std::shared_ptr<IAnalyticsManagerBroker> analyticsManagerBroker;
    std::shared_ptr<battle::QuestGame> game;
    INJECTED(gamePlayer, networkBroker, adsManagerBroker, analyticsManagerBroker, game)

    ENGINE_CLASS(TipsDialogNew, (ui::UIControl),
                 (heroesContainer, cardTemplate, emptyMessage, awaiter, mainIcon, adsImage, button,
                  botTitleContainer, UIShowClick, UICloseClick))
};

}  // namespace battle_ui
