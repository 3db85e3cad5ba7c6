// A client without a window. It executes commands from a script or from the standard input.

#include <Paths.h>
#include <fmt/format.h>

#include <fstream>
#include <iostream>
#include <map>

#include "Help.h"
#include "Pilot.h"
#include "base/diagnostics/Log.h"
#include "base/files/Files.h"
#include "battle/characters/CharactersSettings.h"
#include "foundation/settings/ApplicationSettings.h"
#include "math/LutMaker.h"

namespace {

// Printed as an argument of "{}\n", not as the format itself, so the braces of the JSON request in
// the text stay as they are. The options are listed here by hand and matched separately in main(),
// so a change to one needs the same change in the other.
constexpr const char* usage = R"(Usage: pilot [OPTION]... [SCRIPT]

A client without a window. It executes the commands in SCRIPT, or without it those from the standard input.

  --server HOST:PORT  the game server (default: that of the published game)
  --shop HOST:PORT    the shop; without it nothing can be bought
  --home FOLDER       keep the log-in there; without it each start creates a new player
  --debug             log everything that is sent and received

Commands, one a line:
  login                       connect and log in
  fight BATTLE SQUAD [CASTS]  fight a battle: the number of a tower, bonus, survival, boss, or duel and its
                              number. SQUAD and CASTS are written as for --squad and --cast of "battle", in
                              quotes; with the word auto, the squad casts automatically
  claim TOWER                 win all towers up to this one without a battle; only for administrators
  {"cmd":"NAME", ...}         send this request, and apply changes of the account from the reply
  link SERVICE TOKEN          link the account to an identity at a service such as googleId. The console of
                              the server prints tokens: see "identity" in "server --help"
  restore SERVICE TOKEN       use the account of this identity for the next log-in
  find TEXT                   find players of level 6 and higher by a part of their name, or by their id
  profile ID                  print the profile of a player
  buy PRODUCT                 buy a product, such as com.velmora.zelvan.gems100, and wait until it arrives
  open m|clan|ID              open a channel of the chat: the public one, the clan's, or the conversation
                              with a player
  say TEXT                    write to the open channel; put a text with spaces in quotes
  rows                        print the messages of the open channel
  wait SECONDS|EVENT          wait for some seconds, or for an event of the server, such as NewLevel
  count                       print the number of objects and the used memory, to find leaks

For example:
  login
  fight 1 "Knight:0:2,Archer:-2:0" "100:Knight"

The exit code is 1 if a command was refused or the server's result of a battle was different, and 2 if the
script is invalid or the server doesn't reply.)";

}  // namespace

// Exit codes: 0 if everything succeeded or help was printed, 1 if Finish() returns false, and 2
// for an exception derived from std::exception.
int main(int argc, char** argv) {
    if (AsksForHelp(argc, argv)) {
        fmt::print("{}\n", usage);
        return 0;
    }
    base::StartLog("pilot");
    try {
        PilotOptions options;
        // The values point into options, so the parsing loop stores a text straight in its field,
        // and a further option with a text needs just one more entry here.
        const std::map<std::string_view, std::string*> texts{
            {"--server", &options.server}, {"--shop", &options.shop}, {"--home", &options.home}};
        std::string script;
        bool isDebug = false;
        // An option with a text takes two arguments: with "--home data", ++i moves past "data",
        // which would otherwise be taken as the script.
        for (int i = 1; i < argc; i++) {
            const std::string_view argument = argv[i];
            if (argument == "--debug") {
                isDebug = true;
            } else if (const auto option = texts.find(argument); option != texts.end() && i + 1 < argc) {
                *option->second = argv[++i];
            } else if (argument.starts_with("--") || !script.empty()) {
                // Three cases end here: an unknown option, a second script, and an option with its
                // text missing. With "--server" as the last argument, i + 1 < argc is false, so it
                // is reported as unknown.
                throw Pilot::Mistake(fmt::format("Unknown argument: {}", argument));
            } else {
                script = argument;
            }
        }
        // The table and the character settings are set through static functions instead of being
        // passed to the Pilot, so they must be in place before it runs commands.
        math::FPLut::Init(math::MakeLut);
        battle::CharactersSettings::SetInstance(
            battle::CharactersSettings::Deserialize(base::ReadFile(paths::Assets("/Characters.json"))));
        Pilot pilot(options);
        foundation::ApplicationSettings::IsDebugActive.SetValue(isDebug);
        // Without a script the name is empty and the stream fails to open, which is why the next
        // line tests script first.
        std::ifstream file(script);
        if (!script.empty() && !file) throw Pilot::Mistake("Can't read " + script);
        std::istream& lines = script.empty() ? std::cin : file;
        // An exception from Do() skips the remaining lines and Finish().
        for (std::string line; std::getline(lines, line);) pilot.Do(line);
        // Finish() waits for outstanding replies, so a refusal that arrives after the last line
        // still counts.
        return pilot.Finish() ? 0 : 1;
    } catch (const std::exception& error) {
        // The Pilot is already destroyed here, as it was local to the try block.
        fmt::print(stderr, "pilot: {}\n", error.what());
        return 2;
    }
}
