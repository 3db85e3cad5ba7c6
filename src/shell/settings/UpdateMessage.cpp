/*
 * Picks one text out of the account's JSON of update messages, which holds strings by language
 * code.
 */
#include "shell/settings/UpdateMessage.h"

#include "base/json/JsonDocument.h"
#include "engine/Engine.h"
#include "engine/text/Localization.h"
#include "net/account/Account.h"

namespace shell {

std::optional<std::string> ReadUpdateMessage() {
    std::optional<std::string> message;
    // If the JSON can't be parsed, the error is swallowed and the caller gets no message.
    base::Guard(
        [&] {
            const base::JsonDocument document(net::Account::Instance->AvailableUpdateMessage);
            // The first hit wins, so "en" counts only without the player's language.
            for (const std::string& code :
                 {engine::Engine::Get().localization.GetLanguage(), std::string("en")})
                if (const auto text = document.Root().Find(code, base::JsonType::String); text && !message)
                    message = text->AsString();
        },
        [](std::string_view) {});
    return message;
}

}  // namespace shell
