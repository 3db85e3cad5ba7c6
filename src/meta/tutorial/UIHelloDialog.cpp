#include "meta/tutorial/UIHelloDialog.h"

#include "engine/types/DefineType.h"

namespace meta {

ENGINE_TYPE(UIHelloDialog);

}  // namespace meta
