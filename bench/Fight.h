/*
 * Stages one crowded battle and feeds it by a timetable. The constructor opens the battle, waits
 * until it is playing, lays the special cards and files the later events under their due times.
 * After that the caller hands the elapsed time to Play before each frame, and whatever has come
 * due is run. Play doesn't advance the game itself.
 */
#pragma once
#include "../tests/harness/BattleStage.h"
#include "Playing.h"
#include "battle/rules/card/SpecialObject.h"

// The busiest ten seconds that a battle can have: both sides fire chains of one colour, three skills have cut-ins, and
// something lies on every place.
class Fight {
public:
    static inline const float seconds = Enough(10.f);

    Fight() {
        using Cards = std::vector<std::string>;
        BattleStage::Take({"", {{"イグラード", 50}, {"ポルカ", 40}, {"ミルカ", 40}, {"ホムラ", 40}, {"ガルド", 40}}});
        BattleStage::Meet(
            {"青の五人", {{"ルネッタ", 40}, {"オケアン", 40}, {"ミラ&リム", 40}, {"ヴァルゼーン", 40}, {"グレタ", 40}}},
            5);
        Game::Playing::StepUntil(BattleStage::IsOpen);
        Game::Playing::StepUntil(BattleStage::IsPlaying);
        for (int pos = 0; pos < 5; ++pos) {
            for (bool enemy : {false, true}) Leave(pos, enemy);
            for (int round = 0; round < 2; ++round) {
                // The last of these is due at 0.4 + 1.2 + 5 = 6.6 seconds, for place 4 in round 1.
                // The place is captured by value, as the loop is long over by then.
                At(0.4f + 0.3f * float(pos) + 5 * float(round),
                    [pos] { BattleStage::Lay(pos, false, Cards{"r_4_5", "r_5_0", "r_6_1"}); });
                At(0.6f + 0.4f * float(pos) + 4 * float(round),
                    [pos] { BattleStage::Lay(pos, true, Cards{"b_9_0", "b_1_2", "b_2_0"}); });
            }
        }
        for (float time : {1.f, 4.f, 7.f})
            At(time, [time] { Game::BattleScene::GetScene()->CutinSkillAnime(0, 1, time == 4, nullptr); });
    }
    void Play(float time) { // what is due by then
        while (!_events.empty() && _events.begin()->first <= time) _events.extract(_events.begin()).mapped()();
    }

private:
    void At(float time, std::function<void()> what) { _events.emplace(time, std::move(what)); }

    static void Leave(int pos, bool enemy) {
        using Game::SpecialCard;
        using enum SpecialCard::SpecialCardType;
        for (auto type : {Bomb, Poison, Wall, AttackDown})
            SpecialCard::GetSpecialStateList(pos, enemy)
                ->push_back(std::make_shared<SpecialCard::SpecialCardState>(type, 9, 1));
        SpecialCard::AttackWall(pos, enemy, 1, nullptr, false);
        SpecialCard::BombSet(pos, enemy, 1, nullptr);
        Game::SpecialObject::SetStateIcon(pos, enemy);
    }

    std::multimap<float, std::function<void()>> _events;
};
