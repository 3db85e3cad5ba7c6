/*
 * Answers both steps immediately, calling back before the method returns.
 */
#include "shell/popups/StoreReview.h"

#include <fmt/format.h>

#include "base/diagnostics/Log.h"

namespace shell {

StoreReview& StoreReview::Get() {
    static StoreReview store;
    return store;
}

void StoreReview::RequestReviewFlow(const engine::Event<ErrorCode, Info>& complete) {
    // Failed requests count, too. The first one gets number 1.
    complete(error, {++requests});
}

void StoreReview::LaunchReviewFlow(const Info& info, const engine::Event<>& complete) {
    base::LogInfo(fmt::format("The store may ask for a rating, request {}", info.number));
    complete();
}

}  // namespace shell
