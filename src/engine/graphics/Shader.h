#pragma once

#include <array>
#include <glm/vec4.hpp>
#include <iosfwd>
#include <string>
#include <string_view>
#include <vector>

#include "engine/core/Names.h"
#include "engine/resources/Asset.h"

namespace engine {

// A shader program. Its text is GLSL ES 3.00 that defines
//     vec4 Shade();    // the color of a pixel, multiplied by its opacity
// and reads what Shader.cpp declares before it. Lines for the engine:
//     uniform float _Name;                 a property of materials; float, vec4 or sampler2D
//     #pragma initial _Name 1 0 0 1        its value when a material doesn't set it, else 0
//     #pragma keywords A B                 materials switch them on, then they are defined
//     #pragma each _MainTex _Name          may differ within a draw call: up to 6 numbers, which replace
//                                          uv1 and uv0.zw, and the main texture, read by Picture(uv)
//     #pragma pass Name add depth cull     how to draw, PASS_Name is defined; several are drawn in turn
// Resources that end with ".glsl" are shaders. Data refers to them by path, and to built-in ones by name.
class Shader : public Asset {
public:
    enum class Kind { Float, Vector, Texture };
    enum class Blend { Over, Add, None };

    // The limits for "#pragma each": how many textures and numbers may differ within a draw call.
    static constexpr int maxPictures = 8;
    using EachValues = std::array<float, 6>;

    struct Property {
        int id;
        Kind kind;
        glm::vec4 initial{0};
    };
    struct Pass {
        std::string name;
        Blend blend = Blend::Over;
        bool testsDepth = false;
        bool writesDepth = false;
        bool cullsBack = false;
    };

    // Throws std::runtime_error when a line for the engine is wrong. GLSL itself is compiled when first used.
    Shader(std::string name, std::string text);
    static Shader& GetBuiltIn(std::string_view name);
    // Returns null when the engine has no such shader of its own.
    static Shader* FindBuiltIn(std::string_view name);
    static std::vector<std::string_view> ListBuiltIn();

    const std::vector<Property>& GetProperties() const { return properties; }
    const Property* FindProperty(int id) const;
    const std::vector<int>& GetKeywords() const { return keywords; }
    const std::vector<Pass>& GetPasses() const { return passes; }
    // The ids of the properties listed in "#pragma each".
    const std::vector<int>& GetEach() const { return each; }
    bool DrawsPictures() const { return drawsPictures; }

    // These two return the complete texts of a pass. Each bit switches on the keyword with its index. With
    // cutsEmpty, nearly transparent pixels are discarded, so that a graphic can be used as a mask.
    std::string MakeVertexText() const;
    std::string MakeFragmentText(int pass, uint32_t keywordBits, bool cutsEmpty) const;

private:
    void ReadLine(const std::string& line);
    // These four return whether the line is valid.
    bool ReadUniform(const std::string& kindName, std::istream& words);
    bool ReadPragma(const std::string& what, std::istream& words);
    bool ReadEach(std::istream& words);
    bool ReadPass(std::istream& words);

    std::string text;
    std::vector<Property> properties;
    std::vector<int> keywords;
    std::vector<Pass> passes;
    std::vector<int> each;
    bool drawsPictures = false;

    ENGINE_CLASS(Shader, (Asset))
};

MakeAsset ReadShader(const PackedFile& file);

}  // namespace engine
