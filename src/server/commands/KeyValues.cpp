#include "base/json/JsonDocument.h"
#include "server/commands/Duels.h"
#include "server/commands/Families.h"

// Small values that the client stores on the server. They are stored as JSON to keep their types.

namespace server {
namespace {

constexpr size_t maxKey = 100;
constexpr size_t maxValue = 100'000;
constexpr int64_t maxCount = 1000;
// In bytes. An account then stays below half of the 2 MiB that a client accepts.
constexpr int64_t maxSum = 500'000;

struct Sum {
    int64_t count = 0;
    int64_t size = 0;
};

// Returns the number of values and their maximum size as JSON, where an escaped key may grow sixfold.
Sum SumUp(Call& call) {
    Sum sum;
    call.db.Each(
        "SELECT count(*), sum(6 * length(CAST(key AS BLOB)) + length(CAST(value AS BLOB))) FROM keyValue "
        "WHERE player = ?1",
        [&](const Row& row) {
            sum = {row.Number(0), row.Number(1)};
        },
        call.player);
    return sum;
}

void KeyValue(Call& call) {
    if (call.Text("type") != "add") Call::Refuse("Values can only be added");
    const std::string key = call.Text("key");
    const auto value = call.request.Find("value");
    if (!value) Call::Refuse("The value is missing");
    base::JsonWriter text;
    CopyValue(text, *value);
    const std::string stored = text.ToString();
    if (key.size() > maxKey || stored.size() > maxValue) Call::Refuse("The value is too large");
    const Sum before = SumUp(call);
    call.db.Run("INSERT OR REPLACE INTO keyValue (player, key, value) VALUES (?1, ?2, ?3)", call.player, key,
                stored);
    const Sum sum = SumUp(call);
    if (sum.count > maxCount || (sum.size > maxSum && sum.size > before.size))
        Call::Refuse("There are too many values");
    if (key == formationKey) OfferToOthers(call);
}

void WriteValues(Call& call, base::JsonWriter& writer) {
    WriteObject(writer, [&] {
        call.db.Each(
            "SELECT key, value FROM keyValue WHERE player = ?1 ORDER BY key",
            [&](const Row& row) {
                const base::JsonDocument value(row.Text(1));
                writer.Name(row.Text(0));
                CopyValue(writer, value.Root());
            },
            call.player);
    });
}

}  // namespace

const Family keyValues{
    .name = "keyValues",
    .schema = {"CREATE TABLE keyValue (player INTEGER NOT NULL, key TEXT NOT NULL, value TEXT NOT NULL, "
               "PRIMARY KEY (player, key))"},
    .members = {{"keyValue", WriteValues}},
    .commands = {{"KeyValue", KeyValue}},
};

}  // namespace server
