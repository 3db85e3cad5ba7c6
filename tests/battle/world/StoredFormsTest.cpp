// Snapshots hold the fields of every record in a fixed order. A round trip wouldn't notice another order.

#include <fmt/format.h>
#include <gtest/gtest.h>

#include <algorithm>
#include <functional>
#include <vector>

#include "base/text/EnumNames.h"
#include "battle/Forms.h"
#include "battle/characters/TalentsData.h"
#include "battle/world/Entities.h"
#include "battle/world/GameFrame.h"

namespace battle {
namespace {

// Fills the fields of a record with numbers in the order of their declaration. If Fields() lists them in
// another order, the stored form differs.
class Filler {
public:
    // Fields() takes the filler for an archive that writes, although it changes the record.
    static constexpr bool reading = false;

    // Returns a filled record. A bool field gets only the given bit of its number.
    template <class Record>
    static Record Filled(int32_t bit, int32_t first = 1) {
        Record record{};
        Filler filler;
        filler(record);
        // Members declared later lie at higher addresses, so sorting by address restores the order
        // of declaration, whatever order Fields() used. Numbers can be given out only after this,
        // which is why the fields are collected first.
        std::ranges::sort(filler.values, {}, &Value::place);
        for (const Value& value : filler.values) value.set(first++, bit);
        return record;
    }

    template <class... T>
    void operator()(T&... fields) {
        (Take(fields), ...);
    }
    template <class T>
    void Byte(T& field) {
        Take(field);
    }
    // The numbers are arbitrary and may break the rules that Fields() demands of a record, so
    // these are ignored.
    void Require(bool, const char*) {}

private:
    struct Value {
        uintptr_t place;
        // Holds a reference to the field and must be called while the record exists, as Filled()
        // does before it returns.
        std::function<void(int32_t number, int32_t bit)> set;
    };

    template <class T>
    void Take(T& field) {
        // A record within a record is opened up, so each of its fields gets a number of its own
        // and a swap inside it is noticed as well. Types without Fields() are filled as a whole by
        // one of the Set() overloads.
        if constexpr (requires(Filler & ar, T & record) { Fields(ar, record); }) {
            Fields(*this, field);
        } else {
            values.push_back({reinterpret_cast<uintptr_t>(&field),
                              [&field](int32_t number, int32_t bit) { Set(field, number, bit); }});
        }
    }

    template <class T>
    static void Set(T& field, int32_t number, int32_t) {
        field = static_cast<T>(number);
    }
    // A bool can't hold a number, so it shows one bit of it per pass. Number 5 is binary 101 and
    // gives true, false, true for the bits 0, 1 and 2.
    static void Set(bool& field, int32_t number, int32_t bit) { field = number >> bit & 1; }
    // The raw value is set, so neighbouring numbers differ by the smallest possible step.
    static void Set(FP& field, int32_t number, int32_t) { field.RawValue = number; }
    static void Set(FPVector3& field, int32_t number, int32_t) {
        // Parts of one value lie 100 apart, so they differ from each other: field 4 becomes 4,
        // 104, 204.
        field = {number, number + 100, number + 200};
    }
    static void Set(FPQuaternion& field, int32_t number, int32_t) {
        field = FPQuaternion(number, number + 100, number + 200, number + 300);
    }
    static void Set(EntityRef& field, int32_t number, int32_t) {
        field = {number, number + 100, EntityTypes{number + 200}};
    }
    static void Set(math::PseudoRandomDistribution& field, int32_t number, int32_t) {
        field.cValue = number;
        field.progress = number + 100;
        field.chance = number + 200;
    }
    template <class T, int32_t Size>
    static void Set(base::FixedArray<T, Size>& field, int32_t number, int32_t bit) {
        // Two elements are enough to show their order. With number 5 the first is filled from 5 on
        // and the second from 105 on.
        for (int32_t i = 0; i < 2; i++) field.Add(Filled<T>(bit, number + 100 * i));
    }

    std::vector<Value> values;
};

uint64_t Hash(uint64_t hash, const std::vector<uint8_t>& bytes) {
    // The order of the bytes matters because each is mixed in before the multiplication, as in
    // FNV-1a. The product wraps around at 64 bits, which is well defined for unsigned numbers.
    for (const uint8_t byte : bytes) hash = (hash ^ byte) * 0x100000001B3;
    return hash;
}

// Returns the hash of the stored form of a record whose fields all differ.
template <class Record>
uint64_t FormOf() {
    uint64_t hash = 0xCBF29CE484222325;
    // Two different numbers below 128 differ in at least one of seven bits. Two bool fields that
    // trade places therefore change the stored form in at least one pass, provided that a record
    // has fewer than 128 fields.
    for (int32_t bit = 0; bit < 7; bit++) {
        base::BitStreamWriter writer;
        base::WriteFields(writer, Filler::Filled<Record>(bit));
        hash = Hash(hash, writer.GetSerializedData());
    }
    return hash;
}

// The frame isn't filled by Filler, so its fields get their different values by hand. A new stored
// field has to be added here, or its place isn't checked.
uint64_t FormOfFrame() {
    GameFrame frame;
    frame.CurrentPlayer = 1;
    frame.FrameCount = 2;
    frame.IsPvp = true;
    frame.Shift = 3;
    frame.SetSquadPosition({4, 5, 6});
    frame.GoldHero = {7, 1, EntityTypes::GameEntity};
    frame.EnemyGoldHero = {8, 1, EntityTypes::GameEntity};
    // Counts on through the lists below, so the seven lists of references get 10 to 16 and the
    // three lists of configurations 17 to 19. Lists with equal contents could trade places
    // unnoticed.
    int32_t index = 10;
    for (auto* list : {&frame.Heroes, &frame.Enemies, &frame.Pets, &frame.EnemyPets, &frame.CurrentEntities,
                       &frame.EntityToCreate, &frame.EntityToDestroy}) {
        list->Add({index++, 1, EntityTypes::GameEntity});
    }
    for (auto* list : {&frame.enemies, &frame.diedHeroes, &frame.heroes})
        list->Add(std::make_shared<EntityConfig>("Goblin1", index++, "id"));
    return Hash(0, Stored(frame));
}

TEST(StoredFormsTest, FieldsKeepTheirOrder) {
    // Starts with a line break because the expected text does, which lets its first record stand
    // on a line of its own.
    std::string forms = "\n";
    const auto add = [&](std::string_view name, uint64_t form) {
        forms += fmt::format("{:016x} {}\n", form, name);
    };
    // Visits the types of the pools, so a new pool adds a line and the test fails until the line
    // is copied. The name isn't part of the hash: records of the same form, such as
    // ArmorTalentEffect and GoldHeroAttackEffect, have equal ones.
    Entities::ForEachPoolType([&]<class Pool>(std::type_identity<Pool>) {
        add(base::EnumName(Pool::kind), FormOf<typename Pool::Record>());
    });
    add("StatisticsData", FormOf<StatisticsData>());
    add("TalentsData", FormOf<TalentsData>());
    add("GameFrame", FormOfFrame());
    EXPECT_EQ(R"(
abf8700f27ec0f16 GameEntity
f8c38532b92b9d5b HomingProjectile
53eeb502658b0d2b PositionalProjectile
cbd39ad1543851e5 ArmorTalentEffect
79f45e42cb037903 CriticalDamageTalentEffect
c71bbc7f3c41457d FreeAbilityChanceTalentEffect
6b9d06e5b4e50a4f HealthRecoveryTalentEffect
ad517710cd7578cb PvpRageDamageEffect
ff47f18083a18d9e BarrelInvulnerabilityEffect
6af7afbbbd017b50 BubbleEffect
cbd39ad1543851e5 GoldHeroAttackEffect
9ce3336694282600 BurningDamageEffect
c76239de574f5b6e ColdEffect
0cde5703e88a5008 FreezingEffect
f88e4944f548edec HeroFreezingEffect
bdf0c7c63e5e7114 IncreaseDamageEffect
2cc1b9e86be83a1f InvulnerabilityEffect
47432f9d0ddd13a7 KnockBackEffect
8bcd5563ae0866f1 ShamanFreezingEffect
4a05087a49298ec2 ShieldEffect
940b9a24c68b6fbc SlowSpeedEffect
bf1f6f041b044458 StunEffect
3a507ba160fd99b8 SwampMonsterShieldEffect
48bda023428cffad StatisticsData
ba252e74c919869a TalentsData
3c1243207f30fc4b GameFrame
)",
              forms)
        << "If the form has changed on purpose, copy the new lines.";
}

}  // namespace
}  // namespace battle
