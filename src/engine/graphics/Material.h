#pragma once

#include <vector>

#include "engine/graphics/Shader.h"
#include "engine/graphics/Texture.h"

namespace engine {

struct Data;
class DataReader;

// A shader with the values that it draws with. A value that isn't set is the shader's own.
class Material : public Asset {
public:
    Material() = default;
    explicit Material(Shader& shader) : shader(&shader) {}
    // A copy has the same values and goes its own way.
    Material(const Material& other) : Asset() { CopyFrom(other); }
    Material& operator=(const Material&) = delete;

    // Shader, values and keywords.
    void CopyFrom(const Material& other);

    Shader* GetShader() const { return shader.Get(); }
    void SetShader(Shader& value) { shader = &value; }

    // Whether the shader reads the property.
    bool HasProperty(int id) const;

    // Values that the shader doesn't read are kept, for another one.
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
    // For the shader's keywords, in their order.
    uint32_t GetKeywordBits() const;

    int GetPassCount() const;
    const std::string& GetPassName(int pass) const;

    // What its vertices carry, in the shader's order.
    Shader::EachValues GetEachValues() const;
    // Whether one call can draw what has either, because only what the vertices carry differs.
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
    // Few and sorted.
    struct Values {
        std::vector<Value> vectors;
        std::vector<Picture> pictures;
        std::vector<int> keywords;
        bool operator==(const Values&) const = default;

        // A map by the shader's names: a number, vector or color, the name of a
        // texture, or true for a keyword.
        void ReadData(const Data& data, DataReader& reader);
    };
    void OnFieldsLoaded() override;

    Ref<Shader> shader;
    Values values;

    ENGINE_CLASS(Material, (Asset), (shader, values))
};

}  // namespace engine
