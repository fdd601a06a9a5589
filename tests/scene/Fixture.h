#pragma once
#include "harness/SceneTest.h"
