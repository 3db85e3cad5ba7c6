#include "shell/main/ModeItemBase.h"

#include "engine/text/Localization.h"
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

void ModeItemBase::Write(engine::Text& text, const std::string& term) {
    Write(text, engine::Engine::Get().localization.Translate(term));
}

}  // namespace shell
