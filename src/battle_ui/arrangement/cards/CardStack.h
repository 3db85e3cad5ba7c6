#pragma once

#include <algorithm>
#include <vector>

#include "battle/characters/HeroUtils.h"
#include "battle_ui/arrangement/cards/UICharacterCard.h"

namespace battle_ui {

// Overlapping cards, for example those of a class of heroes. The last card is on top. Cards of heroes on the
// field stay in the stack, but inactive.
struct CardStack {
    using View = engine::Ref<UICharacterCard>;

    static bool IsSeen(const View& card) { return card && card->GetSceneObject().IsActive(); }

    size_t VisibleCount() const { return static_cast<size_t>(std::ranges::count_if(cards, IsSeen)); }
    bool IsEmpty() const { return VisibleCount() == 0; }
    UICharacterCard* TopCard() const {
        const auto top = std::find_if(cards.rbegin(), cards.rend(), IsSeen);
        return top == cards.rend() ? nullptr : top->Get();
    }
    bool Contains(const UICharacterCard& card) const {
        return std::ranges::find(cards, &card, &View::Get) != cards.end();
    }
    void MoveToTop(UICharacterCard& card) {
        std::erase(cards, View(&card));
        cards.emplace_back(&card);
    }
    void MoveToBottom(UICharacterCard& card) {
        std::erase(cards, View(&card));
        cards.emplace(cards.begin(), &card);
    }

    // Puts the strongest hero on top.
    void Sort() {
        std::ranges::stable_sort(cards, [](const View& a, const View& b) {
            return CharacterExpoModel::ComesBefore(b->GetCard(), a->GetCard());
        });
    }
    // The place of a visible card when the stack is fanned out: the strongest hero comes first.
    size_t GetFanPlace(const UICharacterCard& card) const {
        return static_cast<size_t>(std::ranges::count_if(cards, [&](const View& other) {
            return IsSeen(other) && CharacterExpoModel::ComesBefore(other->GetCard(), card.GetCard());
        }));
    }

    // The class of the heroes in this stack, or Unknown for a stack that holds a single card.
    battle::HeroClassEnum heroClass = battle::HeroClassEnum::Unknown;
    engine::Ref<engine::RectTransform> container;
    std::vector<View> cards;
    // From 0 for a pile to 1 for cards that lie side by side.
    float fan = 0;
    // The distance between two cards.
    float step = 0;
};

}  // namespace battle_ui
