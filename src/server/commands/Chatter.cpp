/*
 * Fills the main channel or a clan's channel with a given number of sample messages and events,
 * spread over up to 30 days until now. Chatter picks texts, events and authors by counting, so
 * their sequence is repeatable with the same residents. Each message goes through Say and is
 * stored and pushed like a real one, while TellReaders runs once at the end for the counts.
 */
#include "server/commands/Chatter.h"

#include <fmt/format.h>

#include <algorithm>

#include "server/commands/Accounts.h"
#include "server/commands/ChatRooms.h"

namespace server {

using base::JsonWriter;

namespace {

// The text is plain; MakeLine turns it into JSON, where the writer takes care of quotes and line
// breaks.
struct Line {
    const char* locale;
    const char* text;
};
// Sample messages, from a single emoji to several lines.
constexpr Line lines[] = {
    {"en", "Hello everybody"},
    {"ru", "Привет! Кто уже прошёл пятнадцатую башню?"},
    {"en", "gg"},
    {"de", "Mein Ritter ist endlich auf Stufe fünf, und jetzt fehlt nur noch Gold für den Magier."},
    {"en", "\U0001F600"},
    {"fr", "Bravo à toute l'équipe \U0001F44F"},
    {"en",
     "Place the Healer behind the Knight, never beside him: a dragon's breath takes the whole first row."},
    {"ru", "Спасибо"},
    {"en", "\U0001F525\U0001F525\U0001F525"},
    {"es", "¿Alguien para un duelo?"},
    {"en",
     "What I do on the ice level:\n1. the Rogue waits\n2. the Fire Mage opens\n3. everybody else follows"},
    {"ja", "はじめまして、よろしくお願いします"},
    {"en", "<b>bold</b> words & \"quotes\" cost nothing"},
    {"ru",
     "А я вчера четыре раза проиграл ледяному боссу, потом поставил двух лучников подальше друг от друга, и "
     "он упал за минуту. Попробуйте, правда работает!"},
    {"en", "\U0001F44B\U0001F600\U0001F525\U0001F389"},
    {"en", "ok"},
};

// Unlike in Line, members is a finished JSON object and is stored as it stands.
struct Event {
    const char* type;
    const char* members;
};
// One event comes with every five messages, so it takes 70 messages to get through all 14.
constexpr Event events[] = {
    {"CJoin", "{}"},
    {"CLevelUp", R"({"level":3})"},
    {"CRank", R"({"rank":"VETERAN"})"},
    {"CNewAbility", R"({"heroName":"Archer","abilityPower":150,"delta":12})"},
    {"CSTStart", "{}"},
    {"CNewCup", R"({"cup":"CUP2"})"},
    {"CLStars", R"({"level":2,"stars":40})"},
    {"CBossNewAbility", R"({"heroName":"Knight","abilityPower":120,"delta":5})"},
    {"CSTResult", R"({"place":2})"},
    {"CInvite", R"({"text":"Come to us","clan":{"id":"0","name":"Lanterns","level":2}})"},
    {"CKick", R"({"targetProfileId":"7"})"},
    {"BanUser", R"({"banTime":1893495600000})"},
    {"CLeave", "{}"},
    {"Rumour", "{}"},
};

Said MakeLine(const Line& line) {
    JsonWriter members;
    WriteObject(members, [&] {
        WriteProperty(members, "text", line.text);
        WriteProperty(members, "loc", line.locale);
    });
    // The type stays "Msg", the default of Said.
    return {.members = members.ToString()};
}

// Doesn't check whether the call's player reads the channel, as FindRoom would. Conversations are
// refused.
Room RoomOf(std::string_view channel) {
    if (channel == "m") return {.id = "m"};
    if (!channel.starts_with("c_")) Call::Refuse("The channel is m, or c_ and a clan's id");
    return ClanRoom(ToNumber(channel.substr(2), 1'000'000'000));
}

}  // namespace

std::string Chatter(Call& call, std::span<const std::string> arguments) {
    const Room room = RoomOf(arguments[0]);
    const int32_t count = ToNumber(arguments[1], 100'000);
    const int64_t end = call.ServerTime();
    // Starts no earlier than the newest existing message, so that times still rise with the ids.
    const int64_t begin =
        std::max(end - 30 * Call::millisecondsADay,
                 call.db.Find("SELECT max(time) FROM chatMessage WHERE channel = ?1", room.id).value_or(0));
    const auto authors = static_cast<int32_t>(call.tables.residents.size());
    for (int32_t i = 0; i < count; i++) {
        // Every fifth message is an event. Up to three in a row come from the same player.
        const int32_t turn = i / 5;
        // i - turn counts the texts so far, so events skip none: message 3 takes text 3, message 4
        // is event 0, and message 5 takes text 4.
        Said said = i % 5 == 4 ? Said{.type = events[turn % std::size(events)].type,
                                      .members = events[turn % std::size(events)].members}
                               : MakeLine(lines[(i - turn) % std::size(lines)]);
        // Gives ids from 1 to the number of residents. With 10 residents, messages 0 to 2 come
        // from 1, 3 and 4 from 8, and 5 from 9.
        said.author = 1 + (i / 3 * 7 + turn) % authors;
        // Multiplying first keeps the steps even, and the last message gets exactly end: four
        // messages over 1000 ms come at 250, 500, 750 and 1000.
        said.time = begin + (end - begin) * (i + 1) / count;
        Say(call, room, said);
    }
    TellReaders(call, room, true);
    return fmt::format("{} messages were written to {}", count, room.id);
}

}  // namespace server
