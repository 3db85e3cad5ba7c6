#pragma once

// Who reports something included this before there was a manager.
#include "net/analytics/AnalyticsManager.h"
