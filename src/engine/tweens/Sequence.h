#pragma once

#include "engine/tweens/Tween.h"

namespace engine {

class SequenceNode;

// A handle to tweens that run one after the other or side by side as a single tween, as long as the latest of
// them. It is put together before it first runs. Each tween's delay and loops count in its length.
class Sequence : public Tween {
public:
    Sequence() = default;
    explicit Sequence(SequenceNode* node);

    Sequence Append(const Tween& tween) const;
    // Beside what was appended last, from the same start.
    Sequence Join(const Tween& tween) const;
    Sequence Insert(float at, const Tween& tween) const;
    Sequence AppendInterval(float seconds) const;
    // Called each time a loop passes it forwards; skipped once its owner is gone.
    Sequence AppendCallback(const Object* owner, Callback callback) const;
    Sequence InsertCallback(float at, const Object* owner, Callback callback) const;

private:
    template <class Place>
    Sequence Add(const Tween& tween, Place place) const;
    Tween MakeWait(float seconds) const;
};

}  // namespace engine
