/*
 * Connects a percentage label with the hint that a tap opens; both read the requirement from the
 * injected game, so OnCreated() has to run before the other methods.
 */
#pragma once

#include "battle/stepping/QuestGame.h"
#include "engine/text/Text.h"
#include "foundation/injection/IoCContainer.h"

namespace battle_ui {

// Shows how much gold three stars require. A tap explains it.
class StarsRequirements : public engine::RectComponent {
public:
    void OnClick();

    void OnCreated() override { foundation::ObjectExtensions::Inject(*this); }
    void OnEnabled() override;

private:
    std::string GetShare() const;

    engine::Ref<engine::Text> percentText;
    // The hint is placed next to "target" and kept inside "owner".
    engine::Ref<engine::RectTransform> target, owner;

    std::shared_ptr<battle::QuestGame> game;
    INJECTED(game)

    ENGINE_CLASS(StarsRequirements, (engine::RectComponent), (percentText, target, owner, OnClick))
};

}  // namespace battle_ui
