#pragma once

namespace Game {

// The step of the tutorial that a player has reached.
struct TUTORIAL_NO {
    static constexpr int END = 0; // it is over
    static constexpr int Tutorial0 = 1;
    static constexpr int TutorialBattle1 = 2;
    static constexpr int Tutorial1 = 3;
    static constexpr int TutorialCountry = 4;
    static constexpr int Tutorial2 = 5;
    static constexpr int Tutorial3 = 11;
    static constexpr int TutorialGacha = 12;
    static constexpr int Tutorial4 = 13;
    static constexpr int TutorialDeck = 14;
    static constexpr int Tutorial5 = 15;
    static constexpr int TutorialBattle2 = 16;
    static constexpr int Tutorial6 = 17;
};

} // namespace Game
