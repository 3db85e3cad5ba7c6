#pragma once

#include <cstdint>
#include <string>
#include <vector>

#include "BiomeTable.h"

namespace map {

// A place on the map, which is about 1 unit wide and 55 high. The first tower is at the bottom.
struct Point {
    double x = 0, y = 0;
};
using Line = std::vector<Point>;

double Distance(const Point& a, const Point& b);

struct River {
    Line line, bridge;
    size_t biome;
};

struct Thing {
    std::string picture;
    Point place;
    double size;
    bool isFlat = false;
    // The share of the picture that fades into the ground.
    double fade = 0;
};

// Random numbers that are the same on every machine.
class Dice {
public:
    explicit Dice(uint32_t seed = 7) : state(seed) {}
    double Roll(double from, double to) {
        state = state * 1664525u + 1013904223u;
        return from + (to - from) * (state >> 8) / 16777216.0;
    }
    const std::string& Choose(const std::vector<std::string>& all) {
        return all[static_cast<size_t>(Roll(0, static_cast<double>(all.size())))];
    }

private:
    uint32_t state;
};

// The places of everything on the map, which are the same in each build.
class Plan {
public:
    static constexpr int biomeCount = 6;
    static constexpr int towersInBiome = 20;
    static constexpr int gateEvery = 10;
    static constexpr bool HasBoss(size_t tower) { return tower + 1 >= 10 && (tower + 1) % 5 == 0; }
    // The distance between neighbouring points of a line.
    static constexpr double step = 0.04;
    static constexpr double bottom = -0.8, top = 57.2;
    // The diameter of the plaza, and the height above which the land around it begins.
    static constexpr double plazaSize = 0.56, lairSize = 0.4;

    // Throws if the number of biomes isn't biomeCount.
    explicit Plan(const std::vector<Biome>& biomes);

    std::vector<Point> towers, challenges, gates, anchors;
    Line way;
    std::vector<Line> paths;  // to the challenges
    Line plaza;               // around the last tower
    std::vector<River> rivers;
    std::vector<Thing> things;
    // The heights at which one biome changes into the next.
    std::vector<double> borders;

    size_t FindBiome(double y) const;

private:
    void PlaceTowers();
    void PlacePlaza();
    Point FindStraight(const Point& from, const Point& to) const;
    void PlaceChallenges();
    void PlaceRivers();
    void PlaceAnchors();
    void Sow(const std::vector<Biome>& biomes);
    void SowHeights(const Biome& biome, double from, double to, Dice& dice);
    void SowSights(const Biome& biome, double from, double to, Dice& dice);
    void SowWood(const std::vector<Biome>& biomes, Dice& dice);
    void SowFloor(const std::vector<Biome>& biomes, Dice& dice);

    // Returns the distance from a place to the nearest way, tower, river and so on.
    double FindRoom(const Point& place) const;
};

}  // namespace map
