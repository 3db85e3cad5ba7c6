/*
 * Fills the label once, when the object starts, and hides the whole object if there is no last
 * account id to show.
 */
#include "net/social/AccountIdText.h"

#include "engine/scene/SceneObject.h"
#include "engine/text/Text.h"
#include "engine/types/DefineType.h"
#include "net/account/Account.h"

namespace net {

ENGINE_TYPE(AccountIdText);

void AccountIdText::OnStart() {
    const std::string id = Account::LastAccountId();
    if (id.empty()) return GetSceneObject().SetActive(false);
    if (auto* text = GetSceneObject().FindComponent<engine::Text>()) text->SetText("ID:" + id);
}

}  // namespace net
