#include "Offers.h"

#include "engine/types/DefineType.h"

ENGINE_TYPE(Offers);

void Offers::OnStart() {
    list->PageChanged.Add<&Offers::FollowPage>(this);
    list->ChangePage(1, false);
}

void Offers::FollowPage(int page) {
    if (page == 0) return list->RewindToLastNonPhantomElement();
    if (page == list->GetPagesCount() - 1) return list->RewindToFirstNonPhantomElement();
    for (size_t i = 0; i < dots.size(); ++i) dots[i]->SetSprite(static_cast<int>(i) + 1 == page);
}
