#pragma once

#include <boost/describe/class.hpp>
#include <boost/describe/enum.hpp>

#include "engine/types/Type.h"

// Describes a class to templates, clips and wired events. Stands last in the class:
//     ENGINE_CLASS(UIButton, (Component, IClickable), (pressedScale, click, Show))
// The lists hold the bases, and the fields and methods that data may set and call, private ones too. An
// overloaded method is named with its signature: (void (bool)) Show. A list takes 52 names; there may be
// three. ENGINE_TYPE(UIButton) in the .cpp makes the description.
#define ENGINE_CLASS(Class, Bases, ...) ENGINE_CLASS_LISTS(Class, Bases, __VA_ARGS__ __VA_OPT__(, )(), (), ())
#define ENGINE_CLASS_LISTS(Class, Bases, First, Second, Third, ...)         \
public:                                                                     \
    using DescribedClass = Class;                                           \
    const ::engine::Type& GetType() const override { return StaticType(); } \
    static const ::engine::Type& StaticType();                              \
                                                                            \
private:                                                                    \
    BOOST_DESCRIBE_CLASS(Class, Bases, First, Second, Third)
