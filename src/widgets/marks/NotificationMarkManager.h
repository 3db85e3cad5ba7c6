#pragma once

#include <algorithm>
#include <array>
#include <initializer_list>
#include <map>

#include "ui/controls/MarkType.h"
#include "widgets/marks/Mark.h"

namespace widgets {

struct MarkCount;

// Counts what waits for the player, anew whenever the account says that it has changed. MarkCounts.cpp tells
// what each mark counts.
class NotificationMarkManager {
public:
    // Marks that are shown only while an advertisement can be seen.
    static constexpr std::array MarksDependsOnAdAvailability = {
        ui::MarkType::GameStore, ui::MarkType::FreeGold, ui::MarkType::FreeChests, ui::MarkType::FreeExp,
        ui::MarkType::Piggy};
    static bool DependsOnAds(ui::MarkType type) {
        return std::ranges::count(MarksDependsOnAdAvailability, type) != 0;
    }

    // It stays from the first use to the end of the program.
    static NotificationMarkManager& Instance();

    Mark& operator[](ui::MarkType type) { return marks[type]; }

    // The player has seen what it points at. It comes back when there is more.
    void SetMarkHidden(ui::MarkType type, bool isHidden);
    void ClearSupportDeskMessagesCounter();

private:
    NotificationMarkManager();

    void RecountAll();
    void Recount(std::initializer_list<ui::MarkType> types);
    void Recount(const MarkCount& count);
    void CountSupportDeskMessage();

    std::map<ui::MarkType, Mark> marks;
};

}  // namespace widgets
