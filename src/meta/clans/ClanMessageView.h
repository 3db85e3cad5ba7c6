#pragma once

#include "engine/scroll/ScrollView.h"
#include "engine/text/InputField.h"
#include "widgets/BaseView.h"

namespace meta {

// The leader's notice to the clan. Each member confirms it once.
class ClanMessageView : public widgets::BaseView {
public:
    void ClickOk();
    void PressEdit();
    void ClickEdit();

    void OnStart() override;

protected:
    void OnUpdateData(bool animated) override;

private:
    void SetViewed(bool isViewed);
    void SaveMessage(const std::string& text);

    engine::Ref<engine::SceneObject> okButton, viewedPanel, editButton, emptyMessage;
    engine::Ref<engine::InputField> messageInput;
    engine::Ref<engine::Text> timeAgoText;
    engine::Ref<engine::ScrollView> scrollView;
    std::string inputFieldSavedMessage;
    // True while the leader edits the notice.
    bool isIgnoreUpdateData = false;
    // A tap on the edit button ends the editing. These two keep the same tap from starting it again.
    int64_t endFrame = -1;
    bool isEndedByPress = false;

    ENGINE_CLASS(ClanMessageView, (widgets::BaseView),
                 (okButton, viewedPanel, editButton, emptyMessage, messageInput, timeAgoText, scrollView,
                  ClickOk, PressEdit, ClickEdit))
};

}  // namespace meta
