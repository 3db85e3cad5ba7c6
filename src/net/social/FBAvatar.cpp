/*
 * Downloads a picture in a routine, decodes it and gives it to the RawImage on the same object.
 * GetAvatar() keeps the player's id because a failed download or decoding falls back on it:
 * TryToRefreshLink() asks the server for another address and starts Load() again. The flag
 * isRefreshing is set there and not reset, so a second failure ends the attempts instead of
 * repeating the request.
 */
#include "net/social/FBAvatar.h"

#include <fmt/format.h>

#include "base/text/ParseNumber.h"
#include "engine/canvas/RawImage.h"
#include "engine/core/Log.h"
#include "engine/graphics/WebPicture.h"
#include "engine/resources/Download.h"
#include "engine/routines/Routines.h"
#include "engine/types/DefineType.h"
#include "foundation/settings/ApplicationSettings.h"
#include "net/requests/Replies.h"

namespace net {

ENGINE_TYPE(FBAvatar);

namespace {

void LogDebug(std::string_view text) {
    if (foundation::ApplicationSettings::IsDebugActive.Value()) engine::LogInfo(text);
}

}  // namespace

void FBAvatar::OnStart() {
    if (!foundation::ApplicationSettings::IsDebugActive.Value()) GetSceneObject().SetActive(false);
}

void FBAvatar::GetAvatar(std::string address, std::string playerId) {
    LogDebug("[FB] GetAvatar url: " + address);
    profileId = std::move(playerId);
    engine::StartRoutine(*this, [this, address = std::move(address)] { return Load(address); });
}

// Takes the address by value, so that the routine owns a copy while it waits over several frames.
engine::Routine FBAvatar::Load(std::string address) {
    const auto download = engine::StartDownload(std::move(address));
    while (!download->isDone) co_await engine::NextFrame();
    std::string error = download->error;
    // An exception while decoding becomes an error text here, so broken picture data is handled
    // like a failed download.
    if (error.empty())
        base::Guard([&] { ShowPicture(download->bytes); }, [&](const char* what) { error = what; });
    if (error.empty()) co_return;
    LogDebug("[FB] " + error);
    if (!isRefreshing) TryToRefreshLink();
}

void FBAvatar::ShowPicture(const std::string& bytes) {
    auto loaded = std::make_unique<engine::Texture>(engine::DecodeWebPicture(bytes));
    if (auto* image = GetSceneObject().FindComponent<engine::RawImage>()) {
        image->SetTexture(loaded.get());
        image->SetColor({1, 1, 1, 1});
    }
    // Assigned after the image has the new texture, because this destroys the old one.
    picture = std::move(loaded);
}

void FBAvatar::TryToRefreshLink() {
    if (profileId.empty()) return;
    const auto id = base::ParseNumber<uint32_t>(profileId);
    if (!id) return engine::LogError(fmt::format("Can't parse profile id '{}' into uint", profileId));
    isRefreshing = true;
    Command("LoadFBAvatar")
        .Add("id", *id)
        .Send([self = engine::Ref<FBAvatar>(this)](const base::JsonValue& reply) {
            if (!self) return;
            LogDebug("[FB] Refreshing url link to a profile picture");
            std::string address;
            if (const auto profile = reply.Find("profile")) GetString(*profile, "avatarFB", address);
            // Read last, so a "url" in the reply takes precedence over the profile's avatarFB.
            GetString(reply, "url", address);
            if (address.empty()) return engine::LogError("[FB] Can't get a new url link");
            engine::StartRoutine(*self, [self, address] { return self->Load(address); });
        });
}

}  // namespace net
