// Gives squads to the players whom the server creates as opponents: players TABLE DUELS PLAYERS.

#include <algorithm>
#include <array>
#include <map>
#include <random>
#include <set>

#include "../TableText.h"
#include "base/files/Files.h"
#include "base/json/JsonDocument.h"
#include "base/json/JsonExtensions.h"

namespace {

using base::JsonValue;

struct Player {
    std::string name;
    std::string locale;
};

// Returns the players in an order in which their languages alternate.
std::vector<Player> ReadPlayers(std::string_view table) {
    std::map<std::string, std::vector<std::string>> names;
    tables::ForEachLine(table, [&](int line, bool, std::string_view text) {
        const std::string locale(tables::Trim(tables::Cut(text, ':')));
        if (text.empty()) throw tables::TableError(line, "A line is LANGUAGE: NAME...");
        for (text = tables::Trim(text); !text.empty(); text = tables::Trim(text))
            names[locale].emplace_back(tables::Cut(text, ' '));
    });
    std::vector<Player> players;
    for (size_t i = 0, before = 1; before != players.size() || i == 0; i++) {
        before = players.size();
        for (const auto& [locale, list] : names)
            if (i < list.size()) players.push_back({list[i], locale});
    }
    return players;
}

class Writer {
public:
    explicit Writer(const JsonValue& duels) : leagues(duels["leagues"]) {
        std::set<std::string> heroes;
        GetArray(leagues, [&](JsonValue league) {
            GetArray(league["squads"], [&](JsonValue squad) {
                GetArray(squad["heroes"], [&](JsonValue hero) { heroes.emplace(hero[0].AsString()); });
            });
        });
        avatars.assign(heroes.begin(), heroes.end());
        std::ranges::shuffle(avatars, random);
    }

    // The league depends on the share of players who are weaker.
    void Write(base::JsonWriter& writer, const Player& player, int32_t index, int32_t count) {
        const int32_t number = index * leagues.Count() / count;
        const JsonValue league = leagues[number];
        // Squads take turns, so that opponents differ in every league.
        const JsonValue squad = league["squads"][index % league["squads"].Count()];
        // The last league has no upper limit.
        const int32_t from = league["rating"][0].AsInt();
        const int32_t to = std::min(league["rating"][1].AsInt(), from + 500);
        WriteObject(writer, [&] {
            WriteProperty(writer, "name", player.name);
            WriteProperty(writer, "avatar", avatars[static_cast<size_t>(index) % avatars.size()]);
            WriteProperty(writer, "locale", player.locale);
            // The best players have won the whole campaign.
            WriteProperty(writer, "level", 4 + number * 6 / 5 + Draw(0, 2));
            WriteProperty(writer, "league", league["league"].AsString());
            WriteProperty(writer, "rating", Draw(from, to));
            // The best players have a record that takes a real player an hour a day.
            WriteProperty(writer, "record", 150 + 18 * number * number + Draw(0, 300));
            // Every fifth player has no clan.
            if (index % 5 != 4) WriteProperty(writer, "clan", 1 + index % 6);
            WriteObject(writer, "squad", [&] {
                WriteProperty(writer, "level", squad["level"].AsInt());
                WriteArray(writer, "heroes", [&] {
                    GetArray(squad["heroes"], [&](JsonValue hero) { WriteHero(writer, hero, number); });
                });
            });
        });
    }

private:
    // Copies a hero, and adds the power of the ability in percent after the position.
    void WriteHero(base::JsonWriter& writer, const JsonValue& hero, int32_t league) {
        writer.StartArray();
        GetArray(hero, [&](JsonValue value) { CopyValue(writer, value); });
        writer.Value(Draw(100, 110 + 5 * league));
        writer.EndArray();
    }

    // Returns a random number below "to", which is the same on every machine.
    int32_t Draw(int32_t from, int32_t to) {
        return from + static_cast<int32_t>(random() % static_cast<uint32_t>(to - from));
    }

    JsonValue leagues;
    std::mt19937 random{1};
    std::vector<std::string> avatars;
};

void Make(const char* table, const char* duels, const char* file) {
    const std::vector<Player> players = ReadPlayers(base::ReadFile(table));
    const base::JsonDocument document(base::ReadFile(duels), base::JsonSyntax::Relaxed);
    Writer squads(document.Root());
    base::JsonWriter writer;
    WriteObject(writer, [&] {
        WriteArray(writer, "players", [&] {
            for (size_t i = 0; i < players.size(); i++)
                squads.Write(writer, players[i], static_cast<int32_t>(i),
                             static_cast<int32_t>(players.size()));
        });
    });
    base::WriteFile(file, writer.ToIndentedString());
}

}  // namespace

int main(int argc, char** argv) {
    if (argc != 4) {
        std::fprintf(stderr, "Usage: players TABLE DUELS PLAYERS\n");
        return 2;
    }
    return tables::Run(argv[1], [&] { Make(argv[1], argv[2], argv[3]); });
}
