#pragma once

#include <vector>

#include "engine/graphics/Shader.h"
#include "engine/graphics/Texture.h"

namespace engine {

struct Data;
class DataReader;

// A shader and the values of its properties. A property that isn't set has the shader's initial value.
class Material : public Asset {
public:
    Material() = default;
    explicit Material(Shader& shader) : shader(&shader) {}
    Material(const Material& other) : Asset() { CopyFrom(other); }
    Material& operator=(const Material&) = delete;

    // Copies the shader, values and keywords.
    void CopyFrom(const Material& other);

    Shader* GetShader() const { return shader.Get(); }
    void SetShader(Shader& value) { shader = &value; }

    // Whether the shader reads the property.
    bool HasProperty(int id) const;

    // Values that the shader doesn't read are kept, in case another shader is set.
    float GetFloat(int id) const { return GetVector(id).x; }
    void SetFloat(int id, float value) { SetVector(id, {value, 0, 0, 0}); }
    glm::vec4 GetVector(int id) const;
    void SetVector(int id, const glm::vec4& value);
    Color GetColor(int id) const { return GetVector(id); }
    void SetColor(int id, const Color& value) { SetVector(id, value); }
    Texture* GetTexture(int id) const;
    void SetTexture(int id, Texture* value);
    Texture* GetMainTexture() const;
    void SetMainTexture(Texture* value);

    bool IsOn(int keyword) const;
    void SetKeyword(int keyword, bool isOn);
    // Returns one bit for each of the shader's keywords, in their order. It is set if the keyword is on.
    uint32_t GetKeywordBits() const;

    int GetPassCount() const;
    const std::string& GetPassName(int pass) const;

    // The values of the properties that the shader lists in "#pragma each". They are stored in the vertices.
    Shader::EachValues GetEachValues() const;
    // Whether one draw call can draw both materials, because only values stored in the vertices differ.
    bool IsSame(const Material& other) const;

private:
    struct Value {
        int id;
        glm::vec4 vector;
        bool operator==(const Value&) const = default;
    };
    struct Picture {
        int id;
        Ref<Texture> texture;
        bool operator==(const Picture&) const = default;
    };
    // Each list is short and sorted by id.
    struct Values {
        std::vector<Value> vectors;
        std::vector<Picture> pictures;
        std::vector<int> keywords;
        bool operator==(const Values&) const = default;

        // Reads a map from the shader's names to numbers, vectors, colors, textures, or true for a keyword.
        void ReadData(const Data& data, DataReader& reader);
    };
    void OnFieldsLoaded() override;

    Ref<Shader> shader;
    Values values;

    ENGINE_CLASS(Material, (Asset), (shader, values))
};

}  // namespace engine
