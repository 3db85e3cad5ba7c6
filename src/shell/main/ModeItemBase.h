#pragma once

#include <optional>

#include "engine/text/Text.h"
#include "widgets/BaseView.h"

namespace shell {

// The way to a mode, on the play tab: what is at stake there, or from when on it is open.
class ModeItemBase : public widgets::BaseView {
protected:
    void OnUpdateData(bool animated) override;
    // Shows what belongs to an open mode, or to a locked one.
    virtual void ToggleModes() = 0;

    // Without a translation the text stays as it is.
    static void Write(engine::Text& text, const std::optional<std::string>& translation);

    engine::Ref<engine::SceneObject> diableObject;  // lies over a locked one

    ENGINE_CLASS(ModeItemBase, (widgets::BaseView), (diableObject))
};

}  // namespace shell
