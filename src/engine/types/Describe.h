#pragma once

#include <boost/describe/class.hpp>
#include <boost/describe/enum.hpp>

#include "engine/types/Type.h"

// Describes a class to templates, clips and wired events. Must be the last line of the class:
//     ENGINE_CLASS(UIButton, (Component, IClickable), (pressedScale, click, Show))
// The first list names the bases, the others the fields and methods that data may set and call, private ones
// too. An overloaded method needs its signature: (void (bool)) Show. Up to three lists of 52 names may follow
// the bases. The .cpp file needs ENGINE_TYPE(UIButton).
#define ENGINE_CLASS(Class, Bases, ...) ENGINE_CLASS_LISTS(Class, Bases, __VA_ARGS__ __VA_OPT__(, )(), (), ())
#define ENGINE_CLASS_LISTS(Class, Bases, First, Second, Third, ...)         \
public:                                                                     \
    using DescribedClass = Class;                                           \
    const ::engine::Type& GetType() const override { return StaticType(); } \
    static const ::engine::Type& StaticType();                              \
                                                                            \
private:                                                                    \
    BOOST_DESCRIBE_CLASS(Class, Bases, First, Second, Third)
