#pragma once

#include "engine/tweens/Tween.h"

namespace engine {

class SequenceNode;

// A handle to several tweens that run one after another or at the same time, as a single tween. They must be
// added before the sequence first runs. The delay and loops of a tween are part of its length.
class Sequence : public Tween {
public:
    Sequence() = default;
    explicit Sequence(SequenceNode* node);

    Sequence Append(const Tween& tween) const;
    // Adds a tween that starts at the same time as the last appended one.
    Sequence Join(const Tween& tween) const;
    Sequence Insert(float at, const Tween& tween) const;
    Sequence AppendInterval(float seconds) const;
    // These two call a function in each loop that runs forwards, until its owner is destroyed.
    Sequence AppendCallback(const Object* owner, Callback callback) const;
    Sequence InsertCallback(float at, const Object* owner, Callback callback) const;

private:
    template <class Place>
    Sequence Add(const Tween& tween, Place place) const;
    Tween MakeWait(float seconds) const;
};

}  // namespace engine
