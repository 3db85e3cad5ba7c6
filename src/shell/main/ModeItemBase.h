#pragma once

#include <optional>

#include "engine/text/Text.h"
#include "widgets/BaseView.h"

namespace shell {

// The card of a game mode. Shows the player's state in that mode, or the level that unlocks it.
class ModeItemBase : public widgets::BaseView {
protected:
    void OnUpdateData(bool animated) override;
    // Shows either the objects of an open mode or those of a locked one.
    virtual void ToggleModes() = 0;

    // Without a translation the text stays as it is.
    static void Write(engine::Text& text, const std::optional<std::string>& translation);

    engine::Ref<engine::SceneObject> diableObject;  // covers the card of a locked mode

    ENGINE_CLASS(ModeItemBase, (widgets::BaseView), (diableObject))
};

}  // namespace shell
