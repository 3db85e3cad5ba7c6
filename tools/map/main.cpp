// Makes the template of the campaign's map from the table of its biomes: map TABLE FOLDER.

#include <algorithm>
#include <cmath>
#include <filesystem>
#include <map>

#include <fmt/format.h>

#include "../TableText.h"
#include "Plan.h"
#include "base/files/Files.h"
#include "base/json/JsonWriter.h"

using map::Biome, map::Line, map::Plan, map::Point, map::Thing;

namespace {

class Template {
public:
    Template(const std::vector<Biome>& biomes, const Plan& plan) : biomes(biomes), plan(plan) {}

    std::string Write() {
        Object([&] {
            Field("extends", "Map/Stage");
            Member("changes", [&] {
                Children("Content/Land", [&] { WriteLand(); });
                Children("Content/Towers", [&] { WriteTowers(); });
                Children("Content/Challenges",
                         [&] { WriteAll(plan.challenges, "Challenge", "Map/Challenge"); });
                Children("Content/Gates", [&] { WriteGates(); });
                Children("Content/Anchors", [&] { WriteAll(plan.anchors, "Anchor", ""); });
                Children("Content/Fog", [&] { WriteFog(); });
                Children("Content/Clouds", [&] { WriteClouds(); });
            });
        });
        return writer.ToString();
    }

private:
    template <class Fill>
    void Object(const Fill& fill) {
        writer.StartObject();
        fill();
        writer.EndObject();
    }
    template <class Fill>
    void Member(std::string_view name, const Fill& fill) {
        writer.Name(name);
        Object(fill);
    }
    template <class Fill>
    void Children(std::string_view name, const Fill& fill) {
        Member(name, [&] { Member("children", fill); });
    }
    template <class T>
    void Field(std::string_view name, const T& value) {
        writer.Name(name);
        writer.Value(value);
    }
    // A hundred thousandth of the map's width is nobody's matter.
    void Number(double value) { writer.Value(std::round(value * 1e4) / 1e4); }
    void Numbers(std::string_view name, std::initializer_list<double> values) {
        writer.Name(name);
        writer.StartArray();
        for (const double value : values) Number(value);
        writer.EndArray();
    }
    // What is lower on the map is nearer.
    void Place(const Point& place) { Numbers("position", {place.x, place.y, place.y / 10}); }

    void WriteAll(const std::vector<Point>& places, const char* name, std::string_view extends) {
        for (size_t i = 0; i < places.size(); ++i)
            Member(fmt::format("{} {}", name, i + 1), [&] {
                if (!extends.empty()) Field("extends", extends);
                Place(places[i]);
            });
    }

    void WriteTowers() {
        for (size_t i = 0; i < plan.towers.size(); ++i)
            Member(fmt::format("Tower {}", i + 1), [&] {
                Field("extends", "Map/Tower");
                Place(plan.towers[i]);
                // Bosses wait in the higher ones.
                const bool isHigh = i + 1 >= 10 && (i + 1) % 5 == 0;
                const std::string& picture =
                    isHigh ? "terrain/Lighthouse" : biomes[i / Plan::towersInBiome].tower;
                Member("changes",
                       [&] { Member("Look/Body/Picture", [&] { Field("SpriteRenderer", picture); }); });
            });
    }

    void WriteGates() {
        for (size_t i = 0; i < plan.gates.size(); ++i)
            Member(fmt::format("Gate {}", i + 1), [&] {
                Field("extends", "Map/Gate");
                Place(plan.gates[i]);
                Member("changes", [&] {
                    Member("Lock", [&] {
                        Member("LockMapItem", [&] { Field("lockTowerID", fmt::format("Gate{}", i + 1)); });
                    });
                });
            });
    }

    void WriteLand() {
        constexpr double height = 2;
        const int count = static_cast<int>(std::lround((Plan::top - Plan::bottom) / height));
        for (int i = 0; i < count; ++i) {
            const double bottom = Plan::bottom + i * height, top = bottom + height;
            const auto stretch = [&](const char* name, const char* component, const auto& fill) {
                Member(fmt::format("{} {}", name, i), [&] {
                    Field("extends", fmt::format("Map/{}", name));
                    Member(component, [&] {
                        writer.Name("bottom");
                        Number(bottom);
                        writer.Name("top");
                        Number(top);
                        fill();
                    });
                });
            };
            stretch("Ground", "MapGround", [&] { WriteGround(bottom, top); });
            stretch("Roads", "MapRoads", [&] { WriteRoads(bottom, top); });
            stretch("Things", "MapThings", [&] { WriteThings(bottom, top); });
        }
    }

    template <class Fill>
    void List(std::string_view name, const Fill& fill) {
        writer.Name(name);
        writer.StartArray();
        fill();
        writer.EndArray();
    }

    void WriteGround(double bottom, double top) {
        constexpr double border = 0.8;
        List("layers", [&] {
            for (size_t i = 0; i < biomes.size(); ++i) {
                const double from = i == 0 ? -100 : plan.borders[i - 1];
                const double to = i < plan.borders.size() ? plan.borders[i] : 100;
                if (from - border > top || to + border < bottom) continue;
                const Biome& biome = biomes[i];
                Object([&] {
                    Field("tile", biome.ground);
                    Field("from", from);
                });
                Object([&] {
                    Field("tile", biome.patches);
                    Field("share", biome.patchShare);
                    Field("patch", biome.patchSize);
                    Field("from", from);
                    Field("to", to);
                });
            }
        });
    }

    struct Look {
        std::string tile;
        double width, edge;
        const char* color = "#ffffff";
        bool isWhole = false;
    };
    // The parts of a line that belong to the stretch, each with a point before it and one after.
    void WriteLine(const Line& line, const Look& look, double bottom, double top) {
        const auto isHere = [&](size_t i) { return line[i].y >= bottom && line[i].y < top; };
        for (size_t i = 1; i + 2 < line.size(); ++i) {
            if (!isHere(i)) continue;
            size_t end = i;
            while (end + 2 < line.size() && isHere(end)) ++end;
            Object([&] {
                Field("tile", look.tile);
                writer.Name("width");
                Number(look.width);
                writer.Name("edge");
                Number(look.edge);
                Field("color", look.color);
                if (look.isWhole) Field("isWhole", true);
                Field("start", static_cast<int>(i));
                List("line", [&] {
                    for (size_t point = i - 1; point <= end + 1; ++point) {
                        Number(line[point].x);
                        Number(line[point].y);
                    }
                });
            });
            i = end;
        }
    }

    void WriteRoads(double bottom, double top) {
        List("roads", [&] {
            for (const map::River& river : plan.rivers) {
                const Biome& biome = biomes[river.biome];
                WriteLine(river.line, {biome.bank, 0.21, 0.05, "#d8d0c0"}, bottom, top);
                WriteLine(river.line, {biome.river, 0.145, 0.02}, bottom, top);
            }
            const auto road = [&](double y) { return biomes[plan.FindBiome(y)].road; };
            const std::string& here = road((bottom + top) / 2);
            for (const Line& path : plan.paths) {
                WriteLine(path, {here, 0.065, 0.02, "#00000055"}, bottom, top);
                WriteLine(path, {here, 0.05, 0.012}, bottom, top);
            }
            WriteLine(plan.way, {here, 0.13, 0.035, "#00000060"}, bottom, top);
            WriteLine(plan.way, {here, 0.1, 0.02}, bottom, top);
            for (const map::River& river : plan.rivers)
                WriteLine(river.bridge, {biomes[river.biome].bridge, 0.1, 0, "#ffffff", true}, bottom, top);
        });
    }

    void WriteThings(double bottom, double top) {
        std::map<std::pair<bool, std::string>, std::vector<const Thing*>> pictures;
        for (const Thing& thing : plan.things)
            if (thing.place.y >= bottom && thing.place.y < top)
                pictures[{thing.isFlat, thing.picture}].push_back(&thing);
        List("things", [&] {
            for (const auto& [key, things] : pictures)
                Object([&] {
                    Field("picture", key.second);
                    if (key.first) Field("isFlat", true);
                    List("places", [&] {
                        for (const Thing* thing : things)
                            for (const double value : {thing->place.x, thing->place.y, thing->size})
                                Number(value);
                    });
                });
        });
    }

    // Soft balls in rows across the map, one row for each height: how large they are, and how far apart.
    struct Puffs {
        std::string_view name, color;
        std::vector<double> rows;
        double size, distance;
    };
    void WritePuffs(const Puffs& puffs) {
        const auto [bottom, top] = std::ranges::minmax(puffs.rows);
        Member(puffs.name, [&] {
            Field("extends", "Map/Puffs");
            Member("MapThings", [&] {
                writer.Name("bottom");
                Number(bottom - 0.3);
                writer.Name("top");
                Number(top + 0.3);
                Field("color", puffs.color);
                List("things", [&] {
                    Object([&] {
                        Field("picture", "map/Cloud");
                        List("places", [&] { WriteRows(puffs); });
                    });
                });
            });
        });
    }
    void WriteRows(const Puffs& puffs) {
        int number = 0;
        for (const double row : puffs.rows)
            for (double x = -0.6; x < 0.62; x += puffs.distance) {
                const double sway = std::sin(++number * 2.4 + row * 5), other = std::sin(number * 3.9 + row);
                for (const double value :
                     {x + 0.3 * puffs.distance * other, row + 0.05 * sway, puffs.size * (1 + 0.25 * other)})
                    Number(value);
            }
    }

    void WriteFog() {
        for (size_t i = 0; i < plan.borders.size(); ++i) {
            const double y = plan.borders[i];
            WritePuffs({fmt::format("Border {}", i + 1),
                        "#f4f8ff30",
                        {y - 0.2, y - 0.05, y + 0.1, y + 0.25},
                        1.6,
                        0.22});
        }
    }

    // From the first wisps to where nothing is seen any more.
    void WriteClouds() {
        WritePuffs({"Shadow", "#14203c48", {-0.16, -0.02}, 1.3, 0.16});
        WritePuffs({"Far", "#b9c8e2", {0.3, 0.16, 0.04}, 1.15, 0.13});
        WritePuffs({"Near", "#e2eaf6", {0.42, 0.28, 0.14}, 1.2, 0.15});
        WritePuffs({"Top", "#ffffff", {1.7, 1.35, 1, 0.7, 0.48, 0.32}, 1.1, 0.21});
    }

    const std::vector<Biome>& biomes;
    const Plan& plan;
    base::JsonWriter writer;
};

}  // namespace

int main(int argc, char** argv) {
    if (argc != 3) {
        std::fprintf(stderr, "Usage: map TABLE FOLDER\n");
        return 2;
    }
    return tables::Run(argv[1], [&] {
        const std::vector<Biome> biomes = map::ReadBiomes(base::ReadFile(argv[1]));
        const Plan plan(biomes);
        std::filesystem::create_directories(std::string(argv[2]) + "/Map");
        base::WriteFile(std::string(argv[2]) + "/Map/Campaign.json", Template(biomes, plan).Write());
    });
}
