#pragma once

#include "base/collections/FastList.h"
#include "base/collections/FixedArray.h"
#include "base/serialization/Fields.h"
#include "math/FP.h"
#include "math/FPMath.h"
#include "math/FPQuaternion.h"
#include "math/FPVector2.h"
#include "math/FPVector3.h"

// Lets the simulation use these names without base:: and math::.
namespace battle {

using base::FastList;
using base::FixedArray12;
using base::FixedArray4;
using base::FixedArray8;
using math::FP;
namespace FPMath = math::FPMath;
using base::IReader;
using base::ISerializable;
using base::IWriter;
using math::FPQuaternion;
using math::FPVector2;
using math::FPVector3;

}  // namespace battle
