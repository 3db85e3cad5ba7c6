#include <algorithm>

#include "base/text/Words.h"
#include "server/commands/Accounts.h"
#include "server/commands/Families.h"

namespace server {
namespace {

constexpr size_t most = 50;
constexpr size_t maxSearchLength = 100;

// Finds players whose id or name equals the text, and then recently online players whose name contains it. An
// empty text finds all recently online players.
void FindPlayers(Call& call) {
    // A phone's keyboard adds a space after each word that it completes.
    const std::string text = call.Text("search");
    const std::string_view search = base::Trim(text);
    if (search.size() > maxSearchLength) Call::Refuse("The text is too long");
    bool isRecommended = false;
    GetBool(call.request, "recommended", isRecommended);
    int32_t minLevel = 0;
    GetInt(call.request, "minLevel", minLevel);

    std::vector<int64_t> found;
    const auto find = [&](const char* sql, const auto& wanted) {
        call.db.Each(
            sql,
            [&](const Row& row) {
                const int64_t player = row.Number(0);
                if (found.size() < most && std::ranges::count(found, player) == 0) found.push_back(player);
            },
            call.player, minLevel, isRecommended, wanted);
    };
    // Players count their level from 1.
    find("SELECT id FROM player WHERE id = ?4 AND id != ?1 AND level + 1 >= ?2 AND (clan IS NULL OR NOT ?3)",
         ToId(search));
    const std::string name = FoldName(search);
    // Names may end with a space, too, because phone keyboards add one after each completed word.
    for (const std::string& whole : {name, name + " "}) {
        find(
            "SELECT id FROM player WHERE folded = ?4 AND id != ?1 AND level + 1 >= ?2 "
            "AND (clan IS NULL OR NOT ?3) ORDER BY seen DESC LIMIT 50",
            whole);
    }
    find(
        "SELECT id FROM (SELECT id, folded, level, clan FROM player ORDER BY seen DESC LIMIT 10000) "
        "WHERE instr(folded, ?4) > 0 AND id != ?1 AND level + 1 >= ?2 AND (clan IS NULL OR NOT ?3) LIMIT 50",
        name);
    WriteArray(call.reply, "profiles", [&] {
        for (const int64_t player : found)
            WriteObject(call.reply, [&] { WriteCard(call, player, call.reply); });
    });
}

}  // namespace

const Family search{.name = "search", .commands = {{"FindPlayer", FindPlayers}}};

}  // namespace server
