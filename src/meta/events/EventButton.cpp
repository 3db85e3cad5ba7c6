/*
 * Shows a shop's button for as long as the account holds data for its event, and opens the event's
 * dialog on a click. The base class toggles the button on each data update, and leaves the check
 * and the dialog to the subclasses.
 */
#include "meta/events/EventButton.h"

#include "engine/types/DefineType.h"
#include "meta/events/NYEventDialog.h"
#include "meta/events/SVEventDialog.h"
#include "net/account/Account.h"
#include "ui/dialogs/UIControlStack.h"

namespace meta {

ENGINE_TYPE(EventButton);
ENGINE_TYPE(NYEventButton);
ENGINE_TYPE(SVEventButton);

void EventButton::OnUpdateData(bool animated) {
    BaseView::OnUpdateData(animated);
    button->SetActive(HasEvent());
}

bool NYEventButton::HasEvent() const { return net::Account::Instance->nyEvent != nullptr; }
void NYEventButton::Click() { ui::UIControlStack::GetActive()->Create<NYEventDialog>(ui::DialogMode::Popup); }

bool SVEventButton::HasEvent() const { return net::Account::Instance->svEvent != nullptr; }
void SVEventButton::Click() { ui::UIControlStack::GetActive()->Create<SVEventDialog>(ui::DialogMode::Popup); }

}  // namespace meta
