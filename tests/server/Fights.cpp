/*
 * Turns a battle that has been played into the strings a client would report, spoils such a report
 * at random, and builds the squads that fight. The constructor of Report gathers the parts,
 * Members joins them into the inside of a command, and Damage unpacks one part, changes it and
 * packs it again. Squads come from MakeSquad, and WriteSquad writes them in the same brace-free
 * form, so that a caller can set either text among the other members of a command.
 */
#include "server/Fights.h"

#include <fmt/format.h>

#include "base/json/JsonExtensions.h"
#include "base/serialization/Compressor.h"
#include "base/text/Base64.h"
#include "battle/characters/EntityConfig.h"
#include "battle/stepping/StateHash.h"
#include "battle/stepping/StreamPlaybackSystem.h"

namespace server {
namespace {

// Cuts off the first and the last character, so {"a":1} becomes "a":1 and can stand beside other
// members. The writer must hold one whole object.
std::string WithoutBraces(const base::JsonWriter& object) {
    const std::string text = object.ToString();
    return text.substr(1, text.size() - 2);
}

}  // namespace

Report::Report(const battle::BattlePlay& play)
    : log(play.Game().GetSystem<battle::StreamPlaybackSystem>()->GetSerializedReplay()),
      hash(battle::StateHash(play.Game())) {
    const battle::ReplayInfo info(play.Game(), false);
    base::JsonWriter recordWriter;
    WriteObject(recordWriter, [&] { info.Serialize(recordWriter); });
    record = base::Compressor::CompressToString(recordWriter.ToString());
    base::JsonWriter resultWriter;
    WriteObject(resultWriter, [&] { play.MakeResult()->Serialize(resultWriter); });
    result = WithoutBraces(resultWriter);
    stars = info.stars;
}

std::string Report::Members() const {
    // The result goes in bare because it is already a list of members. The log and the record are
    // put between quotes without escaping, so neither may contain a quote or a backslash.
    return fmt::format(R"({},"replay":"{}","replayInfo":"{}")", result, log, record);
}

Report Damage(Report report, std::mt19937& random) {
    // The report is a copy, so the caller keeps the undamaged one. The result, the stars and the
    // hash stay as they were.
    if (random() % 2 == 0) {
        std::vector<uint8_t> bytes = battle::Replay::Deserialize(report.log)->Content;
        // Flips exactly one bit, so the byte does change. The log must have at least one byte.
        bytes[random() % bytes.size()] ^= static_cast<uint8_t>(1 << random() % 8);
        // The new length is below the old one and may be 0.
        if (random() % 4 == 0) bytes.resize(random() % bytes.size());
        report.log = base::ToBase64(bytes);
    } else {
        std::string text = base::Compressor::DecompressToString(report.record);
        // Draws one of the 95 printable ASCII characters from the space to the tilde. It can be
        // the one that was there, which leaves the text as it was.
        text[random() % text.size()] = static_cast<char>(' ' + random() % 95);
        report.record = base::Compressor::CompressToString(text);
    }
    return report;
}

std::string WriteSquad(const battle::Configs& squad) {
    base::JsonWriter writer;
    WriteObject(writer, [&] {
        WriteArray(writer, "heroes", [&] {
            for (const auto& hero : squad) {
                WriteObject(writer, [&] {
                    WriteProperty(writer, "id", hero->GetGuid());
                    // The raw numbers of the coordinates are sent, so no conversion can round a
                    // position.
                    WriteProperty(writer, "x", hero->position.X.RawValue);
                    WriteProperty(writer, "y", hero->position.Y.RawValue);
                    if (hero->HasChosenSkin()) WriteProperty(writer, "skin", hero->SkinName());
                });
            }
        });
    });
    return WithoutBraces(writer);
}

battle::Configs MakeSquad(std::initializer_list<std::pair<const char*, battle::FPVector2>> places) {
    battle::Configs squad;
    for (const auto& [id, place] : places) {
        auto hero = std::make_shared<battle::EntityConfig>(id, 2, id);
        hero->position = place;
        squad.Add(std::move(hero));
    }
    return squad;
}

battle::Configs StrongSquad() {
    return MakeSquad({{"Knight", {0, 3}},
                      {"Axeman", {2, 3}},
                      {"Rogue", {-2, 3}},
                      {"Healer", {0, -3}},
                      {"Archer", {-3, -1}},
                      {"Fire_Mage", {3, -1}},
                      {"Frost_Mage", {-2, -4}},
                      {"Arbalester", {2, -4}}});
}

battle::Configs WeakSquad() { return MakeSquad({{"Healer", {0, -3}}}); }

}  // namespace server
