/*
 * Shows the chosen version of the dialog and sends the answer when it hides.
 */
#include "shell/popups/RateUsDialog.h"

#include "engine/types/DefineType.h"
#include "net/analytics/AnalyticsManager.h"
#include "net/requests/ProfileRequests.h"

namespace shell {

ENGINE_TYPE(RateUsDialog);

void RateUsDialog::Init(const RateUsModel& model, int content) {
    rateUsModel = model;
    // The value 2 shows content2 alone; a value outside 1 to 3 shows none.
    for (int number = 1; const auto& object : {content1, content2, content3})
        object->SetActive(number++ == content);
}

void RateUsDialog::ClickYesOrNo(bool isYes) {
    isSuccess = isYes;
    Hide();
}

void RateUsDialog::OnHide(bool animated) {
    UIControl::OnHide(animated);
    constexpr int best = 5;
    if (isSuccess) rateUsModel.RequestReview();
    // A yes is sent as 5, whatever rating the store receives.
    net::ServerRequest::SendReview("", isSuccess ? best : 0, &Data);
    REPORT(RateUs, isSuccess, Data);
}

}  // namespace shell
