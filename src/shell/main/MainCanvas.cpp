#include "shell/main/MainCanvas.h"

#include "engine/types/DefineType.h"
#include "ui/controls/FullScreenPanels.h"

using ui::SafeAreaRect;

namespace shell {

ENGINE_TYPE(MainCanvas);

void MainCanvas::OnStart() {
    // Limits how far the safe area moves the tabs up, because rounded corners don't cover any of them.
    constexpr float mostBelow = 30;
    const float height = GetRect().GetSize().y;
    const float top = height * (1 - SafeAreaRect::TopShiftCorner());
    const float bottom = std::min(height * SafeAreaRect::BottomShiftCorner(), mostBelow);
    workPlaceRect->SetOffsetMax({0, -354 - top});
    workPlaceRect->SetOffsetMin({0, 280 + bottom});
    buttonsPanel->GetRect().SetSizeDelta({0, 364 + top});
    tabsWindow->GetRect().SetAnchoredPosition({0, 110 + bottom});
}

}  // namespace shell
