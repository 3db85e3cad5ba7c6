/*
 * Asks the store for its form, then launches it with the returned info, or logs the error.
 */
#include "shell/popups/RateUsModel.h"

#include <fmt/format.h>

#include "base/diagnostics/Log.h"
#include "base/text/EnumNames.h"

namespace shell {

void RateUsModel::RequestReview() const {
    // Copies the pointer, so the callback doesn't depend on this model's lifetime.
    const auto launch = [store = store](StoreReview::ErrorCode error, StoreReview::Info info) {
        if (error == StoreReview::ErrorCode::NoError) return store->LaunchReviewFlow(info, {});
        base::LogInfo(fmt::format("The store can't ask for a rating: {}", base::EnumName(error)));
    };
    store->RequestReviewFlow({nullptr, launch});
}

}  // namespace shell
