/*
 * Derives a dialog's default back screen and resource panel from its mode, whose number is the
 * index into a table, so the rows must keep the order of DialogMode.
 */
#include "ui/dialogs/DialogSettings.h"

namespace ui {

DialogSettings::DialogSettings(DialogMode mode) : Mode(mode) {
    struct Look {
        float backAlpha;
        VisibilityEnum visibility;
    };
    using enum VisibilityEnum;
    // The look of each DialogMode.
    static constexpr Look looks[] = {{0.7f, UnderLayer},      {0.8f, OverLayerAndDisable}, {0.8f, UnderLayer},
                                     {0, UnderLayer},         {0.5f, OverLayerAndEnable},  {0, None},
                                     {0, OverLayerAndEnable}, {0.7f, UnderLayer},          {0.7f, None},
                                     {0.8f, UnderLayer}};
    const auto index = static_cast<size_t>(mode);
    // A mode beyond the table keeps the defaults of the members, such as no back screen.
    if (index >= std::size(looks)) return;
    BackAlpha = looks[index].backAlpha;
    Visibility = looks[index].visibility;
    BackBlocksRaycasts = mode != DialogMode::Backscreen;
}

}  // namespace ui
