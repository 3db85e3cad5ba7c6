#pragma once

#include <vector>

#include "engine/canvas/Image.h"
#include "engine/text/Text.h"
#include "foundation/tables/NamedTables.h"
#include "net/talents/Talent.h"
#include "ui/controls/UIControl.h"

namespace meta {

// Tells the player that a talent has reached a higher quality.
class UITalentNewQualityDialog : public ui::UIControl {
public:
    // The localization terms of the qualities.
    enum class QualityEnum { ABILITY_GREEN, ABILITY_BLUE, ABILITY_EPIC, ABILITY_LEGENDARY, ABILITY_LEGEND };
    BOOST_DESCRIBE_NESTED_ENUM(QualityEnum, ABILITY_GREEN, ABILITY_BLUE, ABILITY_EPIC, ABILITY_LEGENDARY,
                               ABILITY_LEGEND)

    void Init(const net::Talent& talent);

private:
    engine::Ref<engine::Image> qualityImage, talentIcon;
    engine::Ref<engine::Text> nameText, qualityText, descriptionText;
    engine::Ref<foundation::NamedSprites> talentSprites, qualitySprites;
    // One for each quality except the lowest.
    std::vector<engine::Ref<engine::SceneObject>> backgrounds;

    ENGINE_CLASS(UITalentNewQualityDialog, (ui::UIControl),
                 (qualityImage, talentIcon, nameText, qualityText, descriptionText, talentSprites,
                  qualitySprites, backgrounds))
};

// Tells the player that a talent has received its first point.
class UITalentOpenedDialog : public ui::UIControl {
public:
    void Init(const net::Talent& talent);

private:
    engine::Ref<engine::Image> talentIcon;
    engine::Ref<foundation::NamedSprites> talentSprites;
    engine::Ref<engine::Text> caption, description;

    ENGINE_CLASS(UITalentOpenedDialog, (ui::UIControl), (talentIcon, talentSprites, caption, description))
};

}  // namespace meta
