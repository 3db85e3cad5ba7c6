#pragma once

#include <boost/describe/enum.hpp>
#include <cstdint>
#include <functional>
#include <memory>
#include <optional>
#include <string>
#include <string_view>
#include <vector>

#include "base/json/JsonValue.h"
#include "engine/core/Event.h"

namespace net {

class ProfileFullInfo;

// A player's identity at another service.
struct Identity {
    std::string token;
    std::string name;
};

// Signs the player in to another service. The callback may be called on any thread.
class ISignIn {
public:
    virtual ~ISignIn() = default;
    virtual void SignIn(std::function<void(std::optional<Identity>)> callback) = 0;
    virtual void SignOut() {}
};

// Asks the player whether to switch to the account to which an identity is linked.
class ISocialLinkDialog {
public:
    virtual ~ISocialLinkDialog() = default;
    virtual void Show(std::shared_ptr<ProfileFullInfo> account, engine::Event<bool> answer) = 0;
};

// Links accounts to other services, so that players can log in from another device.
class SocialManager {
public:
    enum class ServiceEnum { gameCenter, googlePlay, googleId, apple, fb, huaweiId };
    BOOST_DESCRIBE_NESTED_ENUM(ServiceEnum, gameCenter, googlePlay, googleId, apple, fb, huaweiId)

    // The account that is linked to an identity, with its login and password.
    struct AccountInfo {
        std::string name;
        int32_t level = 0;
        std::string login;
        std::string pass;

        explicit AccountInfo(const base::JsonValue& profile);
    };

    class IService {
    public:
        virtual ~IService() = default;
        // Whether the player's account is linked to this service.
        virtual bool IsLinked() const = 0;
        virtual bool IsLinking() const = 0;
        // Does nothing if the account is already being linked.
        virtual void Link(engine::Event<bool> callback) = 0;
        // Calls back with null if no account is linked to the player's identity.
        virtual void GetAccount(engine::Event<const AccountInfo*> callback) = 0;
        virtual void SignOut() = 0;
    };

    // Makes a service available, and signs players in to it with signIn.
    static void Register(ServiceEnum service, std::unique_ptr<ISignIn> signIn);
    static bool AvailableService(ServiceEnum service) { return GetService(service) != nullptr; }
    // Returns null if the service isn't available.
    static IService* GetService(ServiceEnum service);
    static void SignOutAll();
    static void Clear();

    // Handles the reply to a link. If the identity belongs to another account, the player can switch to it.
    static void ProcessLinkResult(const base::JsonValue& reply, engine::Event<bool> callback);
};

}  // namespace net
