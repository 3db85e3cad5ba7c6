/*
 * Takes a unit's configuration through its JSON form and its bit form and back, and checks that
 * damaged input is refused in both. FromJson and FromBits build the object, while Json and Stored
 * write it out again, so a test can compare whole texts instead of single fields. JSON that leaves
 * things out gets defaults; JSON that contradicts itself ends in JsonError, and bits that do so
 * end in StreamError.
 */
#include "battle/characters/EntityConfig.h"

#include "base/json/JsonDocument.h"
#include "base/json/JsonError.h"
#include "battle/Forms.h"

namespace battle {
namespace {

using enum Parameter;

std::shared_ptr<EntityConfig> FromJson(std::string_view text) {
    const base::JsonDocument document(text);
    return EntityConfig::Deserialize(document.Root());
}

EntityConfig FromBits(const std::vector<uint8_t>& bits) {
    EntityConfig config;
    Restore(config, bits);
    return config;
}

// Keys stand in the order in which Json writes them, because the whole text is compared. The
// second trigger has no groups, and none may be written for it.
constexpr std::string_view Golem =
    R"({"n":"GolemBoss","px":65536,"py":-2,"rx":0,"ry":1,"l":3,"p":110,"sk":"Ice","s":4,"g":"a1",)"
    R"("tr":[{"id":"t1","trigger_type":0,"trigger_handle_event":1,"trigger_action_type":-1,)"
    R"("groups":[{"name":"g2"},{"name":"g1"}],"delay":64,"period":319,"cycled":true},)"
    R"({"id":"","trigger_type":-1,"trigger_handle_event":-1,"trigger_action_type":-1,)"
    R"("delay":0,"period":0,"cycled":false}],)"
    R"("cp":[{"t":2,"k":"move_speed","v":9000000000},{"t":1,"k":"unheard of","v":-5},)"
    R"({"t":3,"k":"spawned","v":true},{"t":4,"k":"event","v":"Żar"}]})";

TEST(EntityConfigFormsTest, KeepsEverythingInBothForms) {
    const auto golem = FromJson(Golem);
    EXPECT_EQ(Json(*golem), Golem);
    // The number is the raw fixed-point value and needs more than 32 bits.
    EXPECT_EQ(golem->GetMoveSpeed(0), FP::FromRaw(9000000000));
    EXPECT_EQ(golem->GetStringValue(event), "Żar");

    golem->squadPosition = {7, 8};
    golem->AdditionalDPS = 9;
    golem->AdditionalHealth = 10;
    golem->AdditionalAbilitiesPower = 11;
    golem->SetCustomValue(y_offset, 1.5f);
    const EntityConfig copy = FromBits(Stored(*golem));
    EXPECT_EQ(copy.squadPosition, golem->squadPosition);
    EXPECT_EQ(copy.AdditionalDPS, 9);
    EXPECT_EQ(copy.AdditionalHealth, 10);
    // Unlike the two other bonuses, this one is not part of the stored form and comes back as 0.
    EXPECT_EQ(copy.AdditionalAbilitiesPower, 0);
    EXPECT_EQ(copy.GetCustomValue<std::string>(y_offset), "") << "floats have no stored form";
    std::string expected(Golem);
    // The new value is written last, so it belongs just before the closing "]}". The float returns
    // as an empty text of type 4.
    expected.insert(expected.size() - 2, R"(,{"t":4,"k":"y_offset","v":""})");
    EXPECT_EQ(Json(copy), expected);
}

TEST(EntityConfigFormsTest, FillsInWhatJsonLeavesOut) {
    // A power given as text counts as missing, a value without a type is dropped, and a value of
    // type 1 without "v" becomes 0. The scale of 1 is not written back.
    const auto unit = FromJson(R"({"sk": "", "p": "110", "cp": [{"k": "damage"}, {"t": 1, "k": "damage"}]})");
    EXPECT_EQ(unit->AbilityPower, 0);
    EXPECT_EQ(unit->scale, 1);
    EXPECT_EQ(unit->SkinName(), "base");
    EXPECT_EQ(unit->GetCustomValue<int32_t>(damage), 0);
    EXPECT_EQ(Json(*unit), R"({"n":"","px":0,"py":0,"rx":0,"ry":0,"l":0,"p":0,"sk":"base","g":"",)"
                           R"("cp":[{"t":1,"k":"damage","v":0}]})");
}

TEST(EntityConfigFormsTest, RefusesJsonThatCantBeRight) {
    // The scale has to fit into a byte, so 256 and -1 lie just outside. A value's key may not
    // repeat, even with another type.
    for (const char* text : {R"({"s": 256})", R"({"s": -1})", R"({"tr": [{"id": "a"}, {"id": "a"}]})",
                             R"({"tr": [{"groups": [{"name": 5}]}]})", R"({"tr": [{"groups": [{}]}]})",
                             R"({"cp": [{"t": 1, "k": "a"}, {"t": 4, "k": "a"}]})"}) {
        EXPECT_THROW(FromJson(text), base::JsonError) << text;
    }
}

// A stored configuration that can announce more or fewer triggers and values than it holds.
struct Record {
    std::vector<const char*> triggers, values;
    int32_t missingTriggers = 0, missingValues = 0;

    // The order of the writes must match what Restore reads. The counts are written as the real
    // size plus the missing number, so they can lie in either direction.
    std::vector<uint8_t> Bits() const {
        base::BitStreamWriter writer;
        for (const char* text : {"Ogre", "id", ""}) writer.Write(text);
        for (int i = 0; i < 3; i++) writer.Write(FPVector2());
        for (int i = 0; i < 2; i++) writer.Write(i);
        writer.Write(uint8_t{0});
        for (int i = 0; i < 2; i++) writer.Write(FP());
        writer.Write(static_cast<int32_t>(triggers.size()) + missingTriggers);
        for (const char* key : triggers) {
            writer.Write(key);
            writer.Write(TimeTriggerData());
        }
        writer.Write(static_cast<int32_t>(values.size()) + missingValues);
        for (const char* key : values) {
            writer.Write(key);
            writer.Write(0);
            writer.Write("");
        }
        return writer.GetSerializedData();
    }
};

TEST(EntityConfigFormsTest, RefusesBitsThatCantBeRight) {
    const Record sound{{"a", "b"}, {"a", "b"}};
    const std::vector<uint8_t> bits = sound.Bits();
    EXPECT_EQ(FromBits(bits).SkinName(), "base");
    // Each shorter beginning of the sound bits must fail, from no bytes at all to all but the
    // last.
    for (size_t size = 0; size < bits.size(); size++)
        EXPECT_THROW(FromBits({bits.begin(), bits.begin() + size}), base::StreamError) << size;
    const std::pair<const char*, Record> cases[] = {
        {"the same trigger twice", {{"a", "a"}, {}}}, {"the same value twice", {{}, {"a", "b", "a"}}},
        {"too many triggers", {{}, {}, 1 << 30}},     {"fewer than no triggers", {{}, {}, -1}},
        {"too many values", {{}, {}, 0, 1 << 30}},    {"fewer than no values", {{}, {}, 0, -1}},
    };
    for (const auto& [name, record] : cases) EXPECT_THROW(FromBits(record.Bits()), base::StreamError) << name;
}

}  // namespace
}  // namespace battle
