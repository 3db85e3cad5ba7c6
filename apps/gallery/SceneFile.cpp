/*
 * Splits the text of a scene into a template and the values of four additional members, copied out
 * character by character. A JSON handler first notes where the outermost members lie; the
 * constructor then copies the known ones and overwrites them with spaces. Nothing is erased, so
 * the noted offsets stay right from one member to the next.
 */
#include "SceneFile.h"

#include <algorithm>
#include <map>
#include <vector>

#include "base/json/JsonReader.h"

namespace {

// Finds where the members of the outermost object lie.
class MemberFinder : public base::IJsonHandler {
public:
    struct Member {
        std::string name;
        size_t begin, value, end;
        // Where the next member begins, or the object ends.
        size_t next = 0;
    };

    explicit MemberFinder(std::string_view text) : text(text) {
        ReadJson(text, base::JsonSyntax::Relaxed, *this);
    }

    std::vector<Member> members;

private:
    void Null() override { EndValue(); }
    void Flag(bool) override { EndValue(); }
    void Whole(int64_t) override { EndValue(); }
    void Real(double) override { EndValue(); }
    void Text(std::string_view) override { EndValue(); }
    void StartObject() override { depth++; }
    void StartArray() override { depth++; }
    void EndArray(uint32_t) override { End(); }
    void EndObject(uint32_t) override {
        if (depth == 1 && !members.empty()) members.back().next = offset - 1;
        End();
    }
    void Name(std::string_view name) override {
        if (depth != 1) return;
        // The search starts before the closing quote, or it would find that one. If "mode" with
        // its quotes fills the places 10 to 15, offset is 16, and searching back from 14 finds 10.
        const size_t begin = text.rfind('"', offset - 2);
        if (!members.empty()) members.back().next = begin;
        members.push_back({std::string(name), begin, text.find(':', offset) + 1, 0});
    }
    void End() {
        depth--;
        EndValue();
    }
    void EndValue() {
        // Closing a nested value brings the depth back to 1, so an object or array ends its member
        // just as a plain value does.
        if (depth == 1) members.back().end = offset;
    }

    std::string_view text;
    int depth = 0;
};

}  // namespace

SceneFile::SceneFile(std::string text) : scene(std::move(text)) {
    std::vector<MemberFinder::Member> members;
    try {
        members = MemberFinder(scene).members;
    } catch (const base::JsonMistake&) {
        return;
    }
    for (const auto& member : members) {
        // If a member occurs twice, the later value wins, and both places are blanked out.
        const std::map<std::string_view, std::string*> ours{
            {"account", &account}, {"replies", &replies}, {"mode", &mode}, {"seconds", &seconds}};
        const auto known = ours.find(member.name);
        if (known == ours.end()) continue;
        *known->second = scene.substr(member.value, member.end - member.value);
        // Blanks out the member together with its comma.
        std::replace_if(
            scene.begin() + member.begin, scene.begin() + member.next, [](char c) { return c != '\n'; }, ' ');
    }
}
