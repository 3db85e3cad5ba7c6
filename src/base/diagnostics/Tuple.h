/*
 * Groups three values of independent types as a plain aggregate.
 */
#pragma once

namespace base {

template <class T0, class T1, class T2>
struct Tuple {
    T0 Item0;
    T1 Item1;
    T2 Item2;
};

}  // namespace base
