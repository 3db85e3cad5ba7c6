#pragma once

#include <boost/describe/class.hpp>
#include <functional>
#include <memory>
#include <string>
#include <string_view>
#include <vector>

namespace engine {
class Component;
class Texture;
}  // namespace engine

namespace meta {

// A bank through whose app the player can pay.
struct BankInfo {
    std::string Name;
    // The bank's id in the fast-payment system.
    std::string Id;
    // The address of the logo.
    std::string Logo;
    std::string Package;
    // Null until the logo has been downloaded, or if that has failed.
    std::shared_ptr<engine::Texture> Texture;

    // Calls "downloaded" even if the download fails, unless the holder is gone.
    void DownloadLogo(const engine::Component& holder, std::function<void()> downloaded);
    bool IsWaitingForLogo() const { return !Logo.empty() && !Texture; }
    int32_t Usage() const;
    void MarkBankUsed() const;
};
BOOST_DESCRIBE_STRUCT(BankInfo, (), (Name, Id, Logo, Package))

// How often each bank was chosen on this device.
class BanksUsageRegister {
public:
    static BanksUsageRegister& Instance();
    // Loads the stored counts.
    BanksUsageRegister();

    int32_t GetBankUsage(std::string_view id) const;
    void MarkBankUsed(std::string_view id);

private:
    struct BankRecord {
        std::string id;
        int32_t usageCount = 1;
    };

    void Save() const;

    std::vector<BankRecord> banks;
};

}  // namespace meta
