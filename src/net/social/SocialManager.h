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

// Who somebody is at another service. Without a token the sign-in has failed.
struct Identity {
    std::string token;
    std::string name;
};

// The sign-in of one service on this device. It may answer from any thread.
class ISignIn {
public:
    virtual ~ISignIn() = default;
    virtual void SignIn(std::function<void(std::optional<Identity>)> callback) = 0;
    virtual void SignOut() {}
};

// Asks the player whether to go on with the account that an identity belongs to.
class ISocialLinkDialog {
public:
    virtual ~ISocialLinkDialog() = default;
    virtual void Show(std::shared_ptr<ProfileFullInfo> account, engine::Event<bool> answer) = 0;
};

// Other services by which players find their account again from another device.
class SocialManager {
public:
    enum class ServiceEnum { gameCenter, googlePlay, googleId, apple, fb, huaweiId };
    BOOST_DESCRIBE_NESTED_ENUM(ServiceEnum, gameCenter, googlePlay, googleId, apple, fb, huaweiId)

    // The way into the account that belongs to an identity.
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
        // The player's account carries this service's identity.
        virtual bool IsLinked() const = 0;
        virtual bool IsLinking() const = 0;
        // Does nothing while it is linking already.
        virtual void Link(engine::Event<bool> callback) = 0;
        // Calls back with null when there is none.
        virtual void GetAccount(engine::Event<const AccountInfo*> callback) = 0;
        virtual void SignOut() = 0;
    };

    // Offers a service whose sign-in this device has. In the order of registration.
    static void Register(ServiceEnum service, std::unique_ptr<ISignIn> signIn);
    static bool AvailableService(ServiceEnum service) { return GetService(service) != nullptr; }
    // Null for one that isn't offered.
    static IService* GetService(ServiceEnum service);
    static void SignOutAll();
    static void Clear();

    // What the server says to a link: done, or the identity has another account.
    static void ProcessLinkResult(const base::JsonValue& reply, engine::Event<bool> callback);
};

}  // namespace net
