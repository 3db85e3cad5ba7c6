#pragma once

#include "battle_ui/arrangement/cards/UICharacterCard.h"
#include "battle_ui/brokers/INetworkBroker.h"
#include "foundation/battle/IGamePlayer.h"
#include "foundation/injection/IoCContainer.h"

namespace battle_ui {

// Fills the container with a card for each hero of the squad.
void ShowSquad(const battle::Configs& squad, const UICharacterCard& cardTemplate,
               engine::SceneObject& container);

// A battle that another player has won on the same level, with squad and stars. A tap plays it.
class ReplayListItem : public engine::Component {
public:
    void UpdateData(std::shared_ptr<battle::ReplayInfo> replay);
    void UIShowClick();

    void OnCreated() override { foundation::ObjectExtensions::Inject(*this); }

private:
    void Play();

    engine::Ref<engine::SceneObject> charactersContainer;
    engine::Ref<UICharacterCard> cardTemplate;
    std::vector<engine::Ref<engine::SceneObject>> stars;
    std::shared_ptr<battle::ReplayInfo> replayInfo;
    bool requestProcess = false;

    std::shared_ptr<INetworkBroker> networkBroker;
    std::shared_ptr<foundation::IGamePlayer> gamePlayer;
    INJECTED(networkBroker, gamePlayer)

    ENGINE_CLASS(ReplayListItem, (engine::Component), (charactersContainer, cardTemplate, stars, UIShowClick))
};

}  // namespace battle_ui
