/*
 * Declares one handler for each sort of hint, all taking the object to point at. The templates are
 * fields of the scene's object, and each call makes a new copy of one.
 */
#pragma once

#include "engine/text/Text.h"
#include "widgets/hints/ConfirmationHint.h"
#include "widgets/hints/MedalHint.h"

// Shows each kind of hint at the object that was tapped.
class Bubbles : public engine::RectComponent {
public:
    // Say and Type show the same words and differ only in the template.
    void Say(engine::RectTransform* target) { ShowText(simple, *target); }
    void Type(engine::RectTransform* target) { ShowText(tutorial, *target); }
    void List(engine::RectTransform* target);
    void Medals(engine::RectTransform* target);
    void Ask(engine::RectTransform* target);
    void Chest(engine::RectTransform* target);

private:
    // Static, because the template and the target are all it needs.
    static void ShowText(const engine::Ref<widgets::SimpleHint>& hint, const engine::RectTransform& target);

    engine::Ref<widgets::SimpleHint> simple, tutorial, list;
    engine::Ref<widgets::MedalHint> medals;
    engine::Ref<widgets::ConfirmationHint> question;

    ENGINE_CLASS(Bubbles, (engine::RectComponent),
                 (simple, tutorial, list, medals, question, Say, Type, List, Medals, Ask, Chest))
};
