#pragma once

#include "engine/canvas/RectComponent.h"

namespace ui {

// A view that displays a model. Each type of model needs
//     template <> ENGINE_TYPE(ModeledObject<M>);
template <class M>
class ModeledObject : public engine::RectComponent {
public:
    using Model = M;

    void Populate(const M& value) {
        model = value;
        Populate();
    }
    const M& GetModel() const { return model; }

protected:
    virtual void Populate() {}

    M model{};

    ENGINE_CLASS(ModeledObject, (engine::RectComponent))
};

}  // namespace ui
