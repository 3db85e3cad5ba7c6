#pragma once

#include "shell/popups/StoreReview.h"

namespace shell {

// Lets the phone's store ask for a rating. The store decides whether the player sees anything.
class RateUsModel {
public:
    void RequestReview() const;

private:
    StoreReview* store = &StoreReview::Get();
};

}  // namespace shell
