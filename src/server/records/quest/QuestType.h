#pragma once

namespace Game {

enum class QUEST_TYPE : int {
    NORMAL_QUEST = 0,
    EVENT_QUEST = 1,
    WEEK_QUEST = 2 // behind the daily button
};

// The three conditions that a section sets.
enum class QUEST_COMPLETE_TYPE : int {
    CLEAR_TIME = 0, // seconds at most
    HP_RATE = 1,    // per mille left
    SKILL_NUM = 2   // active skills used
};

} // namespace Game
