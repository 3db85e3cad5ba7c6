/*
 * Declares a screen that takes its picture, texts and end time from a cup, and stores no pointer
 * to that cup.
 */
#pragma once

#include <vector>

#include "engine/canvas/Image.h"
#include "foundation/tables/NamedTables.h"
#include "net/cups/Cup.h"
#include "ui/controls/UIControl.h"
#include "ui/controls/UITimer.h"
#include "ui/controls/UITween.h"

namespace meta {

// Announces a cup that can only be won for a limited time.
class UISeasonCupScreen : public ui::UIControl {
public:
    // Has to be called again for the screen to follow a change of the cup.
    void Init(const net::Cup& cup);

    void OnStart() override;

private:
    // Started together in OnStart, with no delay between them.
    std::vector<engine::Ref<ui::UITween>> tweens;
    engine::Ref<engine::Image> cup;
    engine::Ref<ui::UITimer> uiTimer;
    engine::Ref<foundation::NamedSprites> namedSpritesCup;
    engine::Ref<engine::Text> title, description;

    ENGINE_CLASS(UISeasonCupScreen, (ui::UIControl),
                 (tweens, cup, uiTimer, namedSpritesCup, title, description))
};

}  // namespace meta
