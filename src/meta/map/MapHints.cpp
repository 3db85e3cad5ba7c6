#include "meta/map/MapHints.h"

#include "engine/text/Localization.h"
#include "ui/controls/RectTransformExtension.h"

namespace meta {

using ui::RectTransformExtension::GetScreenPosition;

widgets::SimpleHint& MapHints::Show(const std::string& term, const engine::Transform& item,
                                    const engine::Canvas& uiCanvas) const {
    const float middle = uiCanvas.GetRect().GetSize().y * uiCanvas.GetScaleFactor() / 2;
    const bool isLow = GetScreenPosition(item).y < middle;
    widgets::SimpleHint& hint = engine::Instantiate(isLow ? botAnchorHintTemplate : topAnchorHintTemplate);
    hint.Initialize(engine::Engine::Get().localization.Translate(term).value_or(""),
                    GetScreenPosition(isLow ? *topHintAnchor : *botHintAnchor), true);
    return hint;
}

}  // namespace meta
