#pragma once

#include <boost/describe/enum.hpp>

#include "engine/core/Event.h"

namespace shell {

// Stands in for a phone's store, which asks the player for a rating by itself. It agrees to everything, and
// shows nothing.
class StoreReview {
public:
    enum class ErrorCode { NoError, RequestFailed, NotAvailable };
    BOOST_DESCRIBE_NESTED_ENUM(ErrorCode, NoError, RequestFailed, NotAvailable)

    // What the store wants back with the launch.
    struct Info {
        int number = 0;
    };

    static StoreReview& Get();

    // Gets the question ready.
    void RequestReviewFlow(const engine::Event<ErrorCode, Info>& complete);
    // Nobody hears whether the player answered, or was asked at all.
    void LaunchReviewFlow(const Info& info, const engine::Event<>& complete);

    // What the next requests end with.
    ErrorCode error = ErrorCode::NoError;

private:
    int requests = 0;
};

}  // namespace shell
