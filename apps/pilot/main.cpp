// A client without a window. It executes commands from a script or from the standard input.

#include <Paths.h>
#include <fmt/format.h>

#include <fstream>
#include <iostream>
#include <map>

#include "Pilot.h"
#include "base/diagnostics/Log.h"
#include "base/files/Files.h"
#include "battle/characters/CharactersSettings.h"
#include "foundation/settings/ApplicationSettings.h"
#include "math/LutMaker.h"

namespace {

constexpr const char* usage =
    R"(pilot [--server HOST:PORT] [--shop HOST:PORT] [--home FOLDER] [--debug] [SCRIPT]
                                            without a script it takes what is typed

    login                                   connect and log in; the folder keeps the log-in pair
    fight 1 "Knight:0:2,Archer:-2:0" "100:Knight"       tower, squad and casts, written as for `battle`, or "auto"
    fight bonus SQUAD | fight duel 1 SQUAD | fight survival SQUAD | fight boss SQUAD
    claim 14                                wins all towers up to that one, without a battle: administrators may
    {"cmd":"SetName","name":"Rook"}         any command as it stands; the reply's "profile" is applied
    link googleId TOKEN | restore googleId TOKEN        gives the account an identity, or finds it by that
    find rook | profile 1001                players whose name holds the text, from level 6 on; and one with his heroes
    buy com.velmora.zelvan.gems100          pays for it, and waits until it is there
    open m | open clan | open 1002          a channel of the chat, or the conversation with a player
    say "Hello" | rows                      writes there, and tells what stands there, a row a line
    wait 2 | wait NewLevel                  seconds, or a pushed event
    count                                   objects and memory, which mustn't grow with the battles

It ends with 0; with 1 when a command was refused or two results differ; with 2 for a wrong script or when nobody
answers. --debug logs what is sent and received.)";

}  // namespace

int main(int argc, char** argv) {
    base::StartLog("pilot");
    try {
        PilotOptions options;
        const std::map<std::string_view, std::string*> texts{
            {"--server", &options.server}, {"--shop", &options.shop}, {"--home", &options.home}};
        std::string script;
        bool isDebug = false;
        for (int i = 1; i < argc; i++) {
            const std::string_view argument = argv[i];
            if (argument == "--help") {
                fmt::print("{}\n", usage);
                return 0;
            }
            if (argument == "--debug") {
                isDebug = true;
            } else if (const auto option = texts.find(argument); option != texts.end() && i + 1 < argc) {
                *option->second = argv[++i];
            } else if (argument.starts_with("--") || !script.empty()) {
                throw Pilot::Mistake(fmt::format("Unknown argument: {}", argument));
            } else {
                script = argument;
            }
        }
        math::FPLut::Init(math::MakeLut);
        battle::CharactersSettings::SetInstance(
            battle::CharactersSettings::Deserialize(base::ReadFile(paths::Assets("/Characters.json"))));
        Pilot pilot(options);
        foundation::ApplicationSettings::IsDebugActive.SetValue(isDebug);
        std::ifstream file(script);
        if (!script.empty() && !file) throw Pilot::Mistake("Can't read " + script);
        std::istream& lines = script.empty() ? std::cin : file;
        for (std::string line; std::getline(lines, line);) pilot.Do(line);
        return pilot.Finish() ? 0 : 1;
    } catch (const std::exception& error) {
        fmt::print(stderr, "pilot: {}\n", error.what());
        return 2;
    }
}
