#include "server/Player.h"

#include "base/files/Files.h"
#include "battle/characters/CharactersSettings.h"
#include "math/FileLutProvider.h"

namespace server {

Tables ReadRules() {
    static const bool isReady = [] {
        math::FPLut::Init(math::FileLutProvider(ZELVAN_ASSETS "/Lut"));
        battle::CharactersSettings::SetInstance(
            battle::CharactersSettings::Deserialize(base::ReadFile(ZELVAN_ASSETS "/Characters.json")));
        return true;
    }();
    static const Tables tables =
        isReady ? ReadTables(ZELVAN_DATA "/server", ZELVAN_ASSETS "/levels") : Tables();
    return tables;
}

base::JsonValue Player::Ask(const std::string& request) {
    reply.clear();
    game.Handle(*this, request);
    document = std::make_unique<base::JsonDocument>(reply);
    return document->Root();
}

int32_t Player::CodeOf(const std::string& request) {
    const auto error = Ask(request).Find("error");
    return error ? (*error)["code"].AsInt() : 0;
}

void Player::LogIn(const std::string& name, const std::string& password) {
    ASSERT_EQ(CodeOf(R"({"cmd":"Auth","version":"1.0","name":")" + name + R"(","pass":")" + password + "\"}"),
              0)
        << reply;
}

int64_t Player::Gold() {
    return Ask(R"({"cmd":"PLZGiveMeTheMoney","gold":0,"gems":0,"stars":0})")["profile"]["gold"].AsLong();
}

}  // namespace server
