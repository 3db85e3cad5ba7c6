/*
 * Declares a popup that needs a quest before it starts, so it is opened through CreateAndShow. It
 * holds the templates for hero cards and replay rows, and the battle to resume on closing.
 */
#pragma once

#include "battle/stepping/QuestGame.h"
#include "battle_ui/replays/ReplayListItem.h"
#include "ui/controls/UIControl.h"

namespace battle_ui {

// Lists all battles that other players have won on this level, next to the player's own heroes.
class TipsDialog : public ui::UIControl {
public:
    static void CreateAndShow(const std::string& questID);

    void UICloseClick();

    void OnCreated() override { foundation::ObjectExtensions::Inject(*this); }
    void OnStart() override;

private:
    void ShowReplays(const INetworkBroker::Replays& replays);

    // Set by CreateAndShow and read in OnStart for the request.
    std::string questID;
    // The awaiter is switched off when the replays arrive; emptyMessage then shows if there are
    // none.
    engine::Ref<engine::SceneObject> heroesContainer, replayItemsContainer, emptyMessage, awaiter;
    engine::Ref<UICharacterCard> cardTemplate;
    engine::Ref<ReplayListItem> replayItemTemplate;

    std::shared_ptr<battle::QuestGame> game;
    std::shared_ptr<INetworkBroker> networkBroker;
    INJECTED(game, networkBroker)

    ENGINE_CLASS(TipsDialog, (ui::UIControl),
                 (heroesContainer, cardTemplate, replayItemTemplate, replayItemsContainer, emptyMessage,
                  awaiter, UICloseClick))
};

}  // namespace battle_ui
