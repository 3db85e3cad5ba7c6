/*
 * Declares a header that remembers its clan, so it can redraw itself without help from its owner.
 */
#pragma once

#include "engine/text/Text.h"
#include "meta/clans/ClanEmblemControl.h"
#include "ui/controls/UIControl.h"
#include "ui/controls/WrittenText.h"

namespace net {
class Clan;
}

namespace meta {

// The name, emblem, level and size of a clan.
class ClanHeader : public ui::UIControl {
public:
    // Passing null drops the clan but leaves the last texts standing.
    void UpdateData(const std::shared_ptr<net::Clan>& shown);

    void OnStart() override;
    void OnDestroyed() override;

private:
    void Draw();

    ui::WrittenText nameText;
    engine::Ref<engine::Text> memberText, levelText;
    engine::Ref<ClanEmblemControl> emblemControl;
    // Null until the first UpdateData; shared, so the clan lives on while it is shown.
    std::shared_ptr<net::Clan> clan;

    ENGINE_CLASS(ClanHeader, (ui::UIControl), (memberText, nameText, levelText, emblemControl))
};

}  // namespace meta
