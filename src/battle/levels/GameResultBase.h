#pragma once

namespace base {
class JsonWriter;
}

namespace battle {

// The result of a finished battle, as it is reported to the server.
class GameResultBase {
public:
    virtual ~GameResultBase() = default;
    // Writes only the members. The caller opens and closes the JSON object.
    virtual void Serialize(base::JsonWriter& writer) const = 0;
};

}  // namespace battle
