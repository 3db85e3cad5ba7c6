#pragma once

#include <algorithm>
#include <array>
#include <initializer_list>
#include <map>

#include "ui/controls/MarkType.h"
#include "widgets/marks/Mark.h"

namespace widgets {

struct MarkCount;

// Counts what waits for the player, and counts again whenever the account changes. MarkCounts.cpp defines
// what each mark counts.
class NotificationMarkManager {
public:
    // Marks that are shown only while an advertisement is available.
    static constexpr std::array MarksDependsOnAdAvailability = {
        ui::MarkType::GameStore, ui::MarkType::FreeGold, ui::MarkType::FreeChests, ui::MarkType::FreeExp,
        ui::MarkType::Piggy};
    static bool DependsOnAds(ui::MarkType type) {
        return std::ranges::count(MarksDependsOnAdAvailability, type) != 0;
    }

    // Created at the first use, and kept until the program ends.
    static NotificationMarkManager& Instance();

    Mark& operator[](ui::MarkType type) { return marks[type]; }

    // Hides a mark when the player has seen what it stands for. It reappears when its count grows.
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
