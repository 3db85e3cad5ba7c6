#pragma once

#include <deque>
#include <string>
#include <vector>

#include "engine/core/Event.h"
#include "engine/routines/Routine.h"
#include "engine/scene/SceneObject.h"

namespace net {

struct TranslationArguments {
    bool IsSuccess = false;
    std::string TransladedText;
};

// Has messages translated by a service of the web, two at a time and none of them twice.
class MachineTranslator : public engine::Component {
public:
    // It stays when scenes are replaced.
    static MachineTranslator& Instance();

    // Calls back once in any case, at once with what was translated before.
    void AddTranslationRequestAuto(std::string text, std::string targetLanguage,
                                   engine::Event<const TranslationArguments&> callback);

private:
    struct TranslationRequest {
        std::string Text;
        std::string TargetLanguage;
        engine::Event<const TranslationArguments&> Callback;

        // As the service reads it.
        std::string GetList() const { return "auto:" + TargetLanguage + "=" + Text; }
    };
    struct TranslationCache {
        std::string Text;
        std::string TargetLanguage;
        std::string TranslatedText;
    };

    void ProcessTranslation();
    engine::Routine Translate(TranslationRequest request);
    const TranslationCache* Find(const TranslationRequest& request) const;
    void Cache(TranslationCache translation);

    static inline engine::Ref<MachineTranslator> instance;

    std::deque<TranslationRequest> translationBuffer;
    std::vector<std::string> underWay;
    // The oldest first.
    std::deque<TranslationCache> cache;

    ENGINE_CLASS(MachineTranslator, (engine::Component))
};

}  // namespace net
