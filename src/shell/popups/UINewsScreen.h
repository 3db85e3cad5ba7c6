#pragma once

#include "engine/canvas/Image.h"
#include "engine/text/Text.h"
#include "ui/controls/UIButton.h"
#include "ui/lists/ObjectPool.h"
#include "widgets/BaseView.h"

namespace shell {

class UINews : public engine::RectComponent {
public:
    void Init(const std::string& newTitle, const std::string& newText, bool isNew);

private:
    engine::Ref<engine::Text> title, text;
    engine::Ref<engine::SceneObject> shieldNew;
    engine::Ref<engine::Image> back;

    ENGINE_CLASS(UINews, (engine::RectComponent), (title, text, shieldNew, back))
};

// News from the developers. Closing the screen in any way marks all of it as read.
class UINewsScreen : public widgets::BaseView {
public:
    void UpdateScreen();
    void ClickRead();

protected:
    void OnUpdateData(bool animated) override;
    void OnHide(bool animated) override;

private:
    void OnRead() { Hide(); }
    // Marks the news as read, and calls back when the server has replied.
    void Read(const engine::Event<>& complete);

    engine::Ref<UINews> newsTemplate;
    engine::Ref<ui::ObjectPool> container;
    engine::Ref<ui::UIButton> button;

    ENGINE_CLASS(UINewsScreen, (widgets::BaseView), (newsTemplate, container, button, ClickRead))
};

}  // namespace shell
