#pragma once

#include "shell/popups/StoreReview.h"

namespace shell {

// Has the store ask the player for a rating. Whether he sees anything is up to the store.
class RateUsModel {
public:
    void RequestReview() const;

private:
    StoreReview* store = &StoreReview::Get();
};

}  // namespace shell
