#pragma once

#include <boost/describe/class.hpp>
#include <string>
#include <vector>

#include "engine/types/Type.h"

namespace engine {
struct Data;
}

namespace ui::timeline {

// What a method is called with: a number, a text, a flag, { "object": "Name" }, or nothing.
struct SequenceParameter {
    engine::Argument value;

    void ReadData(const engine::Data& data, engine::DataReader& reader);
    void CopyData(const SequenceParameter& from, engine::Copier& copier);
};

// Calls a method of an object: any that the object's class lists for data.
struct SequenceAction {
    std::string key;  // by which it gets another target
    // A scene object stands for its component of the class that the path names.
    engine::Ref<engine::Object> target;
    std::string methodPath;  // "Panel/Show"
    SequenceParameter parameter;

    void Invoke();
    // The same method of another object; for a scene object that of its component.
    void SetTarget(engine::Object* value);

private:
    engine::Object* FindReceiver(engine::Object* given) const;
    const engine::Method* FindMethod(const engine::Object& receiver);

    bool isUnknown = false;  // as the log says already
};

struct SequenceEvent {
    std::vector<SequenceAction> actions;

    void Invoke();
};

BOOST_DESCRIBE_STRUCT(SequenceAction, (), (key, target, methodPath, parameter))
BOOST_DESCRIBE_STRUCT(SequenceEvent, (), (actions))

}  // namespace ui::timeline
