#pragma once

#include "math/collections/FastList.h"
#include "math/collections/FixedArray.h"
#include "math/fixed_point/FP.h"
#include "math/fixed_point/FPMath.h"
#include "math/fixed_point/FPQuaternion.h"
#include "math/fixed_point/FPVector2.h"
#include "math/fixed_point/FPVector3.h"
#include "math/serialization/Fields.h"

// The simulation speaks of numbers, vectors and lists without their namespace.
namespace battle {

using math::FastList;
using math::FixedArray12;
using math::FixedArray4;
using math::FixedArray8;
using math::FP;
namespace FPMath = math::FPMath;
using math::FPQuaternion;
using math::FPVector2;
using math::FPVector3;
using math::IReader;
using math::ISerializable;
using math::IWriter;

}  // namespace battle
