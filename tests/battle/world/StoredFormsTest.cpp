// Saved battles, logs and records hold the fields of every record in their order, which no round trip can
// show.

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

// Finds the plain values of a record through its list of fields, and numbers them as the record declares
// them: then a list in another order writes something else.
class Filler {
public:
    static constexpr bool reading = false;

    // A truth value holds one bit of its number.
    template <class Record>
    static Record Filled(int32_t bit, int32_t first = 1) {
        Record record{};
        Filler filler;
        filler(record);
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
    void Require(bool, const char*) {}

private:
    struct Value {
        uintptr_t place;
        std::function<void(int32_t number, int32_t bit)> set;
    };

    template <class T>
    void Take(T& field) {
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
    static void Set(bool& field, int32_t number, int32_t bit) { field = number >> bit & 1; }
    static void Set(FP& field, int32_t number, int32_t) { field.RawValue = number; }
    static void Set(FPVector3& field, int32_t number, int32_t) {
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
        for (int32_t i = 0; i < 2; i++) field.Add(Filled<T>(bit, number + 100 * i));
    }

    std::vector<Value> values;
};

uint64_t Hash(uint64_t hash, const std::vector<uint8_t>& bytes) {
    for (const uint8_t byte : bytes) hash = (hash ^ byte) * 0x100000001B3;
    return hash;
}

// Of a record in which no two fields are alike.
template <class Record>
uint64_t FormOf() {
    uint64_t hash = 0xCBF29CE484222325;
    for (int32_t bit = 0; bit < 7; bit++) {
        base::BitStreamWriter writer;
        base::WriteFields(writer, Filler::Filled<Record>(bit));
        hash = Hash(hash, writer.GetSerializedData());
    }
    return hash;
}

TEST(StoredFormsTest, RecordsKeepTheOrderOfTheirFields) {
    std::vector<std::pair<std::string_view, uint64_t>> forms;
    Entities::ForEachPoolType([&]<class Pool>(std::type_identity<Pool>) {
        forms.emplace_back(base::EnumName(Pool::kind), FormOf<typename Pool::Record>());
    });
    forms.emplace_back("StatisticsData", FormOf<StatisticsData>());
    forms.emplace_back("TalentsData", FormOf<TalentsData>());

    const std::vector<std::pair<std::string_view, uint64_t>> stored = {
        // FORMS
    };
    for (size_t i = 0; i < forms.size(); i++) EXPECT_EQ(forms[i], stored.at(i)) << forms[i].first;
}

TEST(StoredFormsTest, TheFrameKeepsTheOrderOfItsParts) {
    GameFrame frame;
    frame.CurrentPlayer = 1;
    frame.FrameCount = 2;
    frame.IsPvp = true;
    frame.Shift = 3;
    frame.SetSquadPosition({4, 5, 6});
    frame.GoldHero = {7, 1, EntityTypes::GameEntity};
    frame.EnemyGoldHero = {8, 1, EntityTypes::GameEntity};
    int32_t index = 10;
    for (auto* list : {&frame.Heroes, &frame.Enemies, &frame.Pets, &frame.EnemyPets, &frame.CurrentEntities,
                       &frame.EntityToCreate, &frame.EntityToDestroy}) {
        list->Add({index++, 1, EntityTypes::GameEntity});
    }
    for (auto* list : {&frame.enemies, &frame.diedHeroes, &frame.heroes})
        list->Add(std::make_shared<EntityConfig>("Goblin1", index++, "id"));
    EXPECT_EQ(Hash(0, Stored(frame)), 0u);
}

}  // namespace
}  // namespace battle
