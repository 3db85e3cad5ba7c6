/*
 * Draws one talent as an icon and plays the animations that reveal a bought point. UpdateData
 * stores the talent but redraws only while animateTween is idle; AnimateWin redraws from within
 * its own sequence instead. The highlight, the win and the timer's fade-in share animateTween, so
 * one runs at a time, and the end of a win may start the fade-in. Apart from SetLocked, drawing
 * and taps read the stored talent, so UpdateData has to come first.
 */
#include "meta/talents/UITalentIcon.h"

#include <fmt/format.h>

#include "engine/tweens/Shortcuts.h"
#include "engine/types/DefineType.h"
#include "foundation/formatting/Terms.h"
#include "ui/controls/BubbleBase.h"
#include "ui/controls/FlowTooltip.h"
#include "widgets/LevelLock.h"

namespace meta {

ENGINE_TYPE(UITalentIcon);

// ---- Content.

void UITalentIcon::UpdateData(std::shared_ptr<net::Talent> value) {
    talent = std::move(value);
    if (IsAnimating()) return;
    // Draw goes first, as it may switch the amount on, and ShowTimer switches it off again for a
    // talent with an active time.
    Draw();
    ShowTimer();
}

void UITalentIcon::ShowTimer() {
    const bool isTimed = talent->HasActiveTime();
    timer->GetSceneObject().SetActive(isTimed);
    if (!isTimed) return;
    timerGroup->SetAlpha(1);
    timer->SetTargetTime(talent->ActiveTime());
    amountText->GetSceneObject().SetActive(false);
}

void UITalentIcon::Draw() {
    const std::string quality = std::to_string(talent->Quality());
    // The frame is looked up by the quality written as text, such as "2"; if there is none, the
    // former frame stays.
    if (auto* const frame = qualitySprites->GetSprite(quality)) qualityImage->SetSprite(frame);
    if (talent->IsLocked()) {
        DrawLocked();
        const bool isByLevel = talent->IsLockedByLevel();
        // A talent locked by its level stays tappable, so that OnIconClick can show the level
        // hint. One locked for another reason ignores taps.
        button->SetInteractable(isByLevel);
        amountText->GetSceneObject().SetActive(isByLevel);
        // The level is shown plus one: a LockLevel of 4 is written as 5.
        if (isByLevel)
            amountText->SetText(
                fmt::format("{} {}", talent->LockLevel() + 1, foundation::Terms::Say("HERO_UPGRADE/LEVEL")));
    } else {
        button->SetInteractable(true);
        // Takes back what DrawLocked set, as the same icon may have been drawn as locked before.
        lockImage->GetSceneObject().SetActive(false);
        mainImage->SetMaterial(nullptr);
        qualityImage->SetMaterial(nullptr);
        mainImage->SetSprite(upgradeTalentSprites->GetSpriteOrDefault(talent->Id()));
        amountText->GetSceneObject().SetActive(true);
        amountText->SetText(talent->IsMaxLevel()
                                ? foundation::Terms::Say("MAX_CARD")
                                : fmt::format("{}/{}", talent->Current(), talent->Required()));
    }
    // Element i belongs to quality i + 2: quality 3 switches on element 1 and switches off the
    // others, while qualities 0 and 1 leave none on.
    for (size_t i = 0; i < qualityEffects.size(); i++)
        qualityEffects[i]->SetActive(talent->Quality() == static_cast<int32_t>(i) + 2);
}

// Reads nothing from the talent, because SetLocked also calls it for an icon that has none.
void UITalentIcon::DrawLocked() {
    lockImage->GetSceneObject().SetActive(true);
    mainImage->SetSprite(lockSprite.Get());
    mainImage->SetMaterial(grayscaleMaterial.Get());
    qualityImage->SetMaterial(grayscaleMaterial.Get());
}

void UITalentIcon::SetLocked() {
    DrawLocked();
    button->SetInteractable(false);
    amountText->GetSceneObject().SetActive(false);
    timer->GetSceneObject().SetActive(false);
}

// ---- Animations.

void UITalentIcon::HightlightOn() {
    // Growing and shrinking take 0.3 seconds, longer than the 0.1 seconds between two jumps of the
    // window's light. An icon chosen again within that time just goes on with its running
    // highlight.
    constexpr float size = 1.15f, seconds = 0.15f;
    if (IsAnimating()) return;
    animateTween = engine::MakeSequence()
                       .Append(engine::TweenScale(&GetRect(), size, seconds))
                       .Append(engine::TweenScale(&GetRect(), 1, seconds));
}

void UITalentIcon::AnimateWin(const net::Talent&, engine::Event<> end, engine::Event<> middle) {
    constexpr float size = 1.5f, step = 0.15f, pause = 0.2f, rest = 0.45f;
    // Finishing the earlier animation runs its callbacks, so its "end" is still raised before the
    // new sequence replaces it.
    CompleteAnimation();
    engine::SceneObject& object = GetSceneObject();
    // Becomes the last child of its parent, so that the neighbours don't cover the icon while it
    // is enlarged.
    object.SetSiblingIndex(object.GetParent()->GetChildren().size() - 1);
    for (const auto& text : {addText, amountText}) {
        text->GetSceneObject().SetActive(true);
        text->SetAlpha(0);
    }
    timerGroup->SetAlpha(0);
    // "middle" comes after 0.15 seconds, the redraw after 0.95 and "end" after 1.1. The redraw
    // takes the stored talent, which UpdateData may have replaced since the start, and happens
    // while the amount is still transparent, so the new points fade in.
    animateTween = engine::MakeSequence()
                       .Append(engine::TweenScale(&GetRect(), size, step))
                       .Join(engine::TweenAlpha(engine::Ref<engine::Graphic>(addText), 1, step))
                       .AppendCallback(this, [middle = std::move(middle)] { middle(); })
                       .AppendInterval(pause)
                       .Append(engine::TweenScale(&GetRect(), 1, step))
                       .AppendInterval(rest)
                       .AppendCallback(this, [this] { Draw(); })
                       .Append(engine::TweenAlpha(engine::Ref<engine::Graphic>(addText), 0, step))
                       .Join(engine::TweenAlpha(engine::Ref<engine::Graphic>(amountText), 1, step))
                       .OnComplete(this, [this, end = std::move(end)] {
                           // Cleared before "end" is raised, because that event may lead to
                           // UpdateData, which skips the redraw while a tween counts as active.
                           animateTween = {};
                           addText->GetSceneObject().SetActive(false);
                           GetRect().SetLocalScale(glm::vec3(1));
                           end();
                           // Checked after "end", which may have brought a newer talent. An icon
                           // that is no longer visible starts no fade-in.
                           if (talent->HasActiveTime() && GetSceneObject().IsActiveInHierarchy())
                               FadeInTimer();
                       });
}

// Leaves the new points readable for a second, then fades them out while the timer fades in.
void UITalentIcon::FadeInTimer() {
    constexpr float wait = 1, seconds = 0.5f;
    timer->GetSceneObject().SetActive(true);
    timer->SetTargetTime(talent->ActiveTime());
    animateTween = engine::MakeSequence()
                       .AppendInterval(wait)
                       .Append(engine::TweenAlpha(engine::Ref<engine::Graphic>(amountText), 0, seconds))
                       .Join(engine::TweenAlpha(timerGroup, 1, seconds))
                       .OnComplete(this, [this] {
                           animateTween = {};
                           // Made opaque again for later redraws, because ShowTimer hides the
                           // amount by switching off its object, and Draw only switches that back
                           // on.
                           amountText->SetAlpha(1);
                           ShowTimer();
                       });
}

// Completes all animations, because the end of one may start the next.
void UITalentIcon::CompleteAnimation() {
    while (IsAnimating()) std::exchange(animateTween, {}).Kill(true);
}

// ---- Hint.

void UITalentIcon::OnIconClick() {
    if (talent->IsLockedByLevel()) return widgets::LevelLock::ShowHint(talent->LockLevel());
    // Hide the tooltip of another talent, which would cover the name of this one.
    ui::FlowTooltip::Clear();
    ui::BubbleBase::Settings settings;
    settings.target = talentHintRect;
    settings.area = ownerArea;
    settings.isAttachToCenterTarget = false;
    settings.preferEdgeAttach = ui::BubbleBase::Edge::Top;
    settings.targetPadding = {.left = 0, .right = 0, .top = 13, .bottom = -13};
    settings.isTryAligmentBubbleByCenterView = true;
    settings.arrowOffset = 80;
    auto& bubble = ui::BubbleBase::Create<ui::BubbleBase>(settings);
    bubble.PushContent(CreateHintContent(*talent).GetSceneObject());
    bubble.SetSize();
    bubble.SetBubble();
    bubble.Show();
}

// Makes a new copy of the prefab on each call and leaves it to the caller to place it, as
// OnIconClick does with its bubble.
UITalentHintContent& UITalentIcon::CreateHintContent(const net::Talent& shown) const {
    UITalentHintContent& content = engine::Instantiate(uiTalentHintContentPrefab);
    content.Init(shown);
    return content;
}

}  // namespace meta
