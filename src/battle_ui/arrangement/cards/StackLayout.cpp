/*
 * Computes positions and widths for stacks of cards, without moving any view. Arrange() picks one
 * of three forms from the deck: piles in one row, cards side by side, or two rows of smaller
 * cards. Update() then stores in each stack the distance between its cards, which the width and
 * position functions read, so it must run before them. Stack steps are unscaled, while widths and
 * stack positions include the scale.
 */
#include "battle_ui/arrangement/cards/StackLayout.h"

#include <cmath>
#include <map>

#include "battle/characters/EntityConfig.h"

namespace battle_ui {

namespace {

// The scale of the cards in two rows, and the distance between the rows.
constexpr float smallScale = 0.62f;
constexpr float rowHeight = 196;

}  // namespace

void StackLayout::Arrange(const battle::Configs& deck) {
    using battle::HeroClassEnum;
    // Heroes on the field count, too, so that the cards don't change their places when one is placed.
    std::map<HeroClassEnum, size_t> classes;
    for (const Card& card : deck)
        if (!card->IsLocked && !battle::HeroUtils::IsGoldStaff(*card)) classes[card->HeroClass()]++;
    // Only one pet is shown.
    if (const auto pets = classes.find(HeroClassEnum::Pet); pets != classes.end()) pets->second = 1;
    size_t cards = 0;
    for (const auto& [heroClass, count] : classes) cards += count;
    // Nine cards in four classes make piles. They are spread if nine cards fit in the view, and go
    // into two rows if not even four do. With one card per class both flags stay false.
    const bool hasPiles = cards > classes.size();
    isSpread = hasPiles && HasRoomFor(cards);
    hasTwoRows = hasPiles && !HasRoomFor(classes.size());
}

bool StackLayout::HasRoomFor(size_t cards) const {
    // The last card needs no gap: five cards of 100 with a spacing of 10 take 540.
    return (cardWidth + spacing) * static_cast<float>(cards) - spacing <=
           viewWidth - paddingLeft - paddingRight;
}

float StackLayout::GetScale() const { return hasTwoRows ? smallScale : 1; }

void StackLayout::Update(const Stacks& stacks) const {
    for (const bool isLower : {false, true}) UpdateRow(stacks, isLower);
}

void StackLayout::UpdateRow(const Stacks& stacks, bool isLower) const {
    const float whole = cardWidth + spacing;
    // Dividing by the scale gives the room in unscaled units. The extra spacing makes up for the
    // gap that "whole" also counts after the last card.
    float room = (viewWidth - paddingLeft - paddingRight) / GetScale() + spacing;
    float piled = 0;
    for (const auto& stack : stacks) {
        if (IsInLowerRow(*stack) != isLower || stack->IsEmpty()) continue;
        const auto others = static_cast<float>(stack->VisibleCount() - 1);
        room -= whole + whole * others * stack->fan;
        piled += others * (1 - stack->fan);
    }
    // Two rows use the whole width, to show as much of each card as possible.
    const float least = isSpread ? whole : pileOffset.x;
    // The room left is shared among the overlapping cards. With 620 to start with, a "whole" of
    // 110 and two closed stacks of three, 400 remains for four cards, so the step is 100. If one
    // stack is fully fanned out, 180 remains for two, so the other closes up to 90.
    const float step = hasTwoRows && piled > 0 ? std::clamp(room / piled, least, whole) : least;
    for (const auto& stack : stacks)
        if (IsInLowerRow(*stack) == isLower) stack->step = std::lerp(step, whole, stack->fan);
}

float StackLayout::GetWidth(const CardStack& stack) const {
    const size_t count = stack.VisibleCount();
    if (count == 0) return 0;
    return (cardWidth + spacing + stack.step * static_cast<float>(count - 1)) * GetScale();
}

float StackLayout::GetWidth(const Stacks& stacks) const {
    float rows[2] = {0, 0};
    for (const auto& stack : stacks) rows[IsInLowerRow(*stack)] += GetWidth(*stack);
    return std::max(paddingLeft + paddingRight - spacing * GetScale() + std::max(rows[0], rows[1]), 0.0f);
}

glm::vec3 StackLayout::GetPosition(const Stacks& stacks, const CardStack& stack) const {
    // Stacks that have only locked cards come last.
    const auto isLocked = [](const CardStack& other) {
        const UICharacterCard* const top = other.TopCard();
        return top && top->IsLocked();
    };
    const bool isLower = IsInLowerRow(stack);
    float x = paddingLeft + cardWidth * GetScale() / 2;
    bool isBefore = true;
    for (const auto& other : stacks) {
        if (other.get() == &stack) isBefore = false;
        // Among equals the list order decides. Otherwise the free stack precedes the locked one,
        // wherever they stand in the list.
        const bool comesFirst = isLocked(*other) == isLocked(stack) ? isBefore : isLocked(stack);
        if (comesFirst && IsInLowerRow(*other) == isLower) x += GetWidth(*other);
    }
    return {x, hasTwoRows ? (isLower ? -rowHeight : rowHeight) / 2 : 0, 0};
}

glm::vec3 StackLayout::GetPosition(const CardStack& stack, const UICharacterCard& card, size_t index) const {
    const glm::vec3 fanned(stack.step * static_cast<float>(stack.GetFanPlace(card)), 0, 0);
    // In a pile the place grows with the index from the bottom, in a fan with the rank from the
    // strongest, so cards cross while "fan" goes from 0 to 1.
    return ShowsEachCard() ? fanned : glm::mix(pileOffset * static_cast<float>(index), fanned, stack.fan);
}

}  // namespace battle_ui
