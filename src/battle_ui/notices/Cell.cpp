/*
 * Runs the life of one notice in a corner of the screen: it slides in, stays for a while, fades
 * out and closes its gap. Each state has one tween sequence, whose completion starts the next
 * state, from Show through Freeze and Hide to End. Enter is where the sequence and the state are
 * replaced together. New data, a pause or the end of the battle can step in at any point, so these
 * handlers act on the current state or sequence.
 */
#include "battle_ui/notices/Cell.h"

#include <algorithm>

#include "engine/tweens/Shortcuts.h"
#include "engine/types/DefineType.h"

using engine::Ease;

namespace battle_ui {

ENGINE_TYPE(Cell);

namespace {

constexpr float stepTime = 0.35f;
// How long a notice takes to appear. A notice without a countdown then stays for the same time.
constexpr float showTime = 2 * stepTime;

// The time to appear counts as part of the countdown: 5 seconds leave 5 - 0.7 = 4.3 for the
// freeze. A countdown shorter than 0.7 gives 0, and the notice hides as soon as it has appeared.
float GetFreeze(const GameNotificationData& data) {
    return data.Time == 0 ? showTime : std::max(data.Time - showTime, 0.0f);
}

}  // namespace

void Cell::OnEnabled() {
    hub.Add<&Cell::Pause>(globalEvents->GamePaused, this);
    hub.Add<&Cell::Complete>(globalEvents->GameComplete, this);
}

void Cell::OnDestroyed() {
    // Stops the tweens, whose callbacks use this cell.
    sequence.Kill();
    State = TypeState::None;
}

void Cell::Init(const GameNotificationData& data, GameEventNotification& notification) {
    cellHeight = data.CellHeight.value_or(cellHeight);
    Id = data.Id;
    Type = data.Type;
    Ability = data.Ability;
    isLeft = data.IsLeft();
    item = &notification;
    notification.GetSceneObject().SetParent(this, false);
    // The newest notice is nearest to the corner.
    GetSceneObject().SetSiblingIndex(data.IsTop() ? 0 : std::string::npos);
    // Comes last, because Show uses the height, the side and the item set above.
    Show(GetFreeze(data));
}

void Cell::Enter(TypeState state, const engine::Sequence& next) {
    // The old sequence is stopped first, so that two of them don't animate the cell at once.
    // Callers attach OnComplete afterwards, since it belongs to the new sequence.
    sequence.Kill();
    State = state;
    sequence = next;
}

void Cell::Show(float freeze) {
    engine::RectTransform& rect = item->GetRect();
    const auto set = [&rect](auto get, auto change, float x) {
        glm::vec2 value = (rect.*get)();
        value.x = x;
        (rect.*change)(value);
    };
    canvasGroup->SetAlpha(0);
    layoutElement->SetPreferredSize(1, 0);
    using Rect = engine::RectTransform;
    set(&Rect::GetAnchorMin, &Rect::SetAnchorMin, isLeft ? 0.0f : 1.0f);
    set(&Rect::GetAnchorMax, &Rect::SetAnchorMax, isLeft ? 0.0f : 1.0f);
    set(&Rect::GetPivot, &Rect::SetPivot, isLeft ? 1.0f : 0.0f);
    rect.SetAnchoredPosition({0, 0});

    // The pivot puts the item just outside its edge, so moving by its own width brings it fully
    // in: 300 wide, it goes from 0 to 300 on the left, or to -300 on the right.
    const float way = isLeft ? rect.GetSize().x : -rect.GetSize().x;
    const engine::Ref element = layoutElement;
    const auto grow = engine::TweenValue(this, 0, cellHeight, stepTime, [element](float height) {
        if (element) element->SetPreferredSize(1, height);
    });
    Enter(TypeState::Show,
          engine::MakeSequence()
              .AppendInterval(stepTime)
              .Append(engine::TweenAnchoredPosition(&rect, 0, way, stepTime).SetEase(Ease::OutBack))
              .Join(engine::TweenAlpha(canvasGroup, 1, stepTime))
              .Join(grow));
    sequence.OnComplete(this, [this, freeze] { Freeze(freeze); });
}

void Cell::Freeze(float seconds) {
    Enter(TypeState::Freeze, engine::MakeSequence().AppendInterval(seconds));
    sequence.OnComplete(this, [this] { Hide(); });
}

void Cell::Hide() {
    // Starts from the present height, because the cell may be hidden before it has grown fully.
    const float height = layoutElement->GetPreferredSize(1);
    const engine::Ref element = layoutElement;
    const auto shrink = engine::TweenValue(this, height, 0, stepTime, [element](float value) {
        if (element) element->SetPreferredSize(1, value);
    });
    Enter(TypeState::Hide,
          engine::MakeSequence().Append(engine::TweenAlpha(canvasGroup, 0, stepTime)).Append(shrink));
    sequence.OnComplete(this, [this] { End(); });
}

void Cell::End() {
    // The state is reset before the event, so listeners find the cell already finished.
    State = TypeState::None;
    CompletedCell(*this);
}

void Cell::UpdateCell(const GameNotificationData& data) {
    const float freeze = GetFreeze(data);
    // A waiting cell restarts its countdown, and one that is hiding or finished appears anew. One
    // that is still appearing goes on with the freeze it started with, and only its content
    // changes.
    if (State == TypeState::Freeze)
        Freeze(freeze);
    else if (State != TypeState::Show)
        Show(freeze);
    item->Init(data);
}

void Cell::Complete() {
    // A cell that is already hiding is left alone, as another Hide would restart the fade.
    if (State != TypeState::Hide) Hide();
}

void Cell::Pause(bool paused) { paused ? sequence.Pause() : sequence.Play(); }

}  // namespace battle_ui
