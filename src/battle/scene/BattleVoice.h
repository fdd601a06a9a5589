#pragma once
#include "engine/core/PerRun.h"
#include "server/battle/GameSocketUserCardData.h"

#include <map>

class AssetResourceManager;
class SoundClip;

namespace Game {

// What is heard of the units in a battle, and of the queen whose country the player is from. Each way to speak takes
// turns with its lines. It gives the serial of the sound: -1 when there is nothing to say.
class BattleVoice {
public:
    static void SetVoice(AssetResourceManager& assets);        // names the clips, as soon as both sides are known
    static void LoadVoice(const AssetResourceManager& assets); // takes them, when they are loaded

    static int PlayLeaderVoice(int slot); // of the player's side
    static int PlayAttackVoice(int pos, bool enemy, bool skill);
    static int PlayDamageVoice(bool enemy);
    static int PlayHealVoice(bool enemy);
    static int PlayCombinationVoice(const std::vector<int>& slots, bool enemy);
    static int PlayWinVoice();
    static int PlayLoseVoice();
    static int PlayWitchVoice(int line); // 3 at the opening, 4 after a victory, 5 after anything else

    static int Random(int min, int max); // one after the other, below `max`

private:
    using Clips = std::vector<Shared<SoundClip>>;
    static int PlayCharaVoice(const Shared<GameSocket::UserCardData>& unit, int kind);
    static int PlayOfAny(bool enemy, int kind);

    static inline PerRun<std::map<int, Clips>> voice_set; // by unitMasterId, kind after kind
    static inline PerRun<Clips> witch_voice;
    static inline PerRun<int> counter;
};

} // namespace Game
