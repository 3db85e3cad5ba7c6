#pragma once

#include <cstdint>
#include <filesystem>
#include <string>
#include <vector>

namespace server {

struct Payment {
    // They follow each other. A list that was lost, or came back from a copy, gives some of them again.
    int64_t number = 0;
    // So each has a random name besides. The oldest have none.
    std::string name;
    // The player's id as the shop was told it.
    std::string account;
    std::string product;
    // "legal" was paid in the phone's store and waits for a confirmation, "ukassa" on the web.
    std::string store;
};

// The shop's list of what was paid. It alone writes there; before it has, the list is empty.
class Payments {
public:
    explicit Payments(std::filesystem::path file) : file(std::move(file)) {}

    // What was paid since. All there is, when the list doesn't know that payment.
    std::vector<Payment> After(const Payment& last) const;
    // Those of the phone's store that this account has to confirm.
    std::vector<Payment> Unconfirmed(std::string_view account) const;
    // Where the shop answers: "http://127.0.0.1:9183".
    std::string ShopAddress() const;

private:
    std::filesystem::path file;
};

}  // namespace server
