#include "meta/tutorial/UIHelloDialog.h"

#include "engine/text/Localization.h"
#include "engine/types/DefineType.h"
#include "foundation/OpenAddress.h"

namespace meta {

ENGINE_TYPE(UIHelloDialog);
ENGINE_TYPE(UIHelloDialogHandleLinks);

void UIHelloDialogHandleLinks::OnPointerClick(engine::PointerEvent& event) {
    static constexpr const char* addresses[] = {"EULA_URL", "PRIVACY_URL"};
    const int link = text->FindLink(event.position, text->GetCanvas()->GetWorldCamera());
    if (link < 0 || link >= std::ssize(addresses)) return;
    const auto address = engine::Engine::Get().localization.Translate(addresses[link]);
    if (address) foundation::OpenAddress(*address);
}

}  // namespace meta
