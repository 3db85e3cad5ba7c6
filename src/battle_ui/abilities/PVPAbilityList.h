#pragma once

#include "battle/stepping/QuestGame.h"
#include "battle_ui/abilities/UIAbilityView.h"
#include "foundation/battle/GlobalEvents.h"
#include "foundation/injection/IoCContainer.h"

namespace battle_ui {

// A card for each spell of a side. The list closes up as they go.
class PVPAbilityList : public engine::RectComponent {
public:
    static constexpr float INTERVAL = 3;  // seconds that a card stays

    void OnStart() override;
    void OnDestroyed() override;

private:
    void OnAbilityUsed(uint8_t side, battle::EntityRef hero);

    int playerIndx = 0;
    engine::Ref<UIAbilityView> cardTemplate;

    std::shared_ptr<foundation::GlobalEvents> globalEvents;
    std::shared_ptr<battle::QuestGame> game;
    INJECTED(globalEvents, game)

    ENGINE_CLASS(PVPAbilityList, (engine::RectComponent), (playerIndx, cardTemplate))
};

}  // namespace battle_ui
