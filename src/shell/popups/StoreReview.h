#pragma once

#include <boost/describe/enum.hpp>

#include "engine/core/Event.h"

namespace shell {

// Stands in for a phone's store, which asks for ratings with its own form. Accepts everything, shows nothing.
class StoreReview {
public:
    enum class ErrorCode { NoError, RequestFailed, NotAvailable };
    BOOST_DESCRIBE_NESTED_ENUM(ErrorCode, NoError, RequestFailed, NotAvailable)

    // Returned by a request, and passed back to launch the form.
    struct Info {
        int number = 0;
    };

    static StoreReview& Get();

    // Prepares the form.
    void RequestReviewFlow(const engine::Event<ErrorCode, Info>& complete);
    // Doesn't report whether the player answered, or was asked at all.
    void LaunchReviewFlow(const Info& info, const engine::Event<>& complete);

    // The result of all further requests.
    ErrorCode error = ErrorCode::NoError;

private:
    int requests = 0;
};

}  // namespace shell
