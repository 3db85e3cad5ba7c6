#include <unicode/uchar.h>

#include <algorithm>

#include "base/text/Utf.h"
#include "server/commands/Families.h"

namespace server {
namespace {

constexpr size_t most = 50;
constexpr size_t maxSearchLength = 100;

std::u32string FoldCase(std::string_view text) {
    std::u32string letters = base::ToUtf32(text);
    for (char32_t& letter : letters)
        letter = static_cast<char32_t>(u_foldCase(static_cast<UChar32>(letter), U_FOLD_CASE_DEFAULT));
    return letters;
}

// Whose name holds the text, or whose id it is; without a text all.
void FindPlayers(Call& call) {
    const std::string search = call.Text("search");
    if (search.size() > maxSearchLength) Call::Refuse("The text is too long");
    bool isRecommended = false;
    GetBool(call.request, "recommended", isRecommended);
    int32_t minLevel = 0;
    GetInt(call.request, "minLevel", minLevel);

    const std::u32string wanted = FoldCase(search);
    std::vector<int64_t> found;
    // Players count their level from 1.
    call.db.Each(
        "SELECT id, name FROM player WHERE id != ?1 AND level + 1 >= ?2 AND (clan IS NULL OR NOT ?3) "
        "ORDER BY seen DESC",
        [&](const Row& row) {
            if (found.size() < most && (FoldCase(row.Text(1)).find(wanted) != std::u32string::npos ||
                                        std::to_string(row.Number(0)) == search))
                found.push_back(row.Number(0));
        },
        call.player, minLevel, isRecommended);
    WriteArray(call.reply, "profiles", [&] {
        for (const int64_t player : found)
            WriteObject(call.reply, [&] { WriteCard(call, player, call.reply); });
    });
}

}  // namespace

const Family search{.name = "search", .commands = {{"FindPlayer", FindPlayers}}};

}  // namespace server
