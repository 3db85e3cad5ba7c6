/*
 * Refreshes the card of a mode in two steps: the base view first, then the choice between open and
 * locked.
 */
#include "shell/main/ModeItemBase.h"

#include "engine/types/DefineType.h"

namespace shell {

ENGINE_TYPE(ModeItemBase);

void ModeItemBase::OnUpdateData(bool animated) {
    BaseView::OnUpdateData(animated);
    ToggleModes();
}

void ModeItemBase::Write(engine::Text& text, const std::optional<std::string>& translation) {
    if (translation) text.SetText(*translation);
}

}  // namespace shell
