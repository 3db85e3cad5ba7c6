#pragma once

namespace battle {}
