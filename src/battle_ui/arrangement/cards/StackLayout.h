#pragma once

#include <memory>
#include <vector>

#include "battle_ui/arrangement/cards/CardStack.h"

namespace battle_ui {

// Decides where the stacks of a list lie, and the cards in them. Usually they lie in one row, and the player
// scrolls to those that don't fit. But as soon as heroes share their classes, so many stacks lie in two rows
// of smaller cards, where all can be reached at once. A few heroes lie side by side, whatever their classes.
struct StackLayout {
    using Stacks = std::vector<std::unique_ptr<CardStack>>;

    float paddingLeft = 0, paddingRight = 0, spacing = 0;
    // The offset between two cards of a pile that lies in a single row.
    glm::vec3 pileOffset{0};
    float cardWidth = 0;
    // The width of the visible part of the list.
    float viewWidth = 0;

    bool hasTwoRows = false;
    // Whether all cards lie side by side in one row, also those of the same class.
    bool isSpread = false;

    // Chooses the rows for the free heroes of this deck.
    void Arrange(const battle::Configs& deck);
    // Whether a part of each card can be seen, even if no stack is fanned out.
    bool ShowsEachCard() const { return hasTwoRows || isSpread; }
    bool IsInLowerRow(const CardStack& stack) const {
        return hasTwoRows && stack.heroClass > battle::HeroClassEnum::Fire_Mage;
    }
    float GetScale() const;

    // Call this before the functions below when the number of cards has changed, or "fan" of a stack.
    void Update(const Stacks& stacks) const;
    // The width that a stack takes in its row, with the gap after it.
    float GetWidth(const CardStack& stack) const;
    // The width of the longest row, with the padding.
    float GetWidth(const Stacks& stacks) const;
    // The position of the stack's first card.
    glm::vec3 GetPosition(const Stacks& stacks, const CardStack& stack) const;
    // The position of a card in its stack. "index" counts the visible cards below it.
    glm::vec3 GetPosition(const CardStack& stack, const UICharacterCard& card, size_t index) const;

private:
    bool HasRoomFor(size_t cards) const;
    void UpdateRow(const Stacks& stacks, bool isLower) const;
};

}  // namespace battle_ui
