#pragma once

namespace base {
class JsonWriter;
}

namespace battle {

// What the server gets to know about a finished battle.
class GameResultBase {
public:
    virtual ~GameResultBase() = default;
    // Writes members into the request's object.
    virtual void Serialize(base::JsonWriter& writer) const = 0;
};

}  // namespace battle
