#pragma once

#include <boost/describe/class.hpp>
#include <string>
#include <vector>

#include "engine/types/Type.h"

namespace engine {
struct Data;
}

namespace ui::timeline {

// The argument of a method: a number, a string, a bool, { "object": "Name" }, or nothing.
struct SequenceParameter {
    engine::Argument value;

    void ReadData(const engine::Data& data, engine::DataReader& reader);
    void CopyData(const SequenceParameter& from, engine::Copier& copier);
};

// Calls a method of an object. Any method in the ENGINE_CLASS of the object can be called.
struct SequenceAction {
    std::string key;  // for SequenceComposerTresset::CastReference()
    // For a scene object, the method is called on its component of the class in methodPath.
    engine::Ref<engine::Object> target;
    std::string methodPath;  // "Panel/Show"
    SequenceParameter parameter;

    void Invoke();
    // Calls the method of another object from now on, or of its component if it is a scene object.
    void SetTarget(engine::Object* value);

private:
    engine::Object* FindReceiver(engine::Object* given) const;
    const engine::Method* FindMethod(const engine::Object& receiver);

    bool isUnknown = false;  // true once the missing method has been logged
};

struct SequenceEvent {
    std::vector<SequenceAction> actions;

    void Invoke();
};

BOOST_DESCRIBE_STRUCT(SequenceAction, (), (key, target, methodPath, parameter))
BOOST_DESCRIBE_STRUCT(SequenceEvent, (), (actions))

}  // namespace ui::timeline
