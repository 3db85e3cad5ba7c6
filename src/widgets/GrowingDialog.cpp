/*
 * Fits the height of the enclosing dialog to its list.
 */
#include "widgets/GrowingDialog.h"

#include <algorithm>

#include "engine/types/DefineType.h"
#include "ui/controls/UIControl.h"

namespace widgets {

ENGINE_TYPE(GrowingDialog);

void GrowingDialog::Grow() {
    engine::RectTransform& dialog =
        GetSceneObject().FindComponentAbove<ui::UIControl>(engine::Look::InactiveToo)->GetRect();
    // A dialog of 800 around a parent of 500 gives 300, so content of 600 asks for 900.
    const float around = dialog.GetSize().y - GetRect().GetParentRect()->GetSize().y;
    dialog.SetSize(1, std::clamp(GetRect().GetSize().y + around, least, most));
}

}  // namespace widgets
