#pragma once
#include <functional>
#include <string>
#include <string_view>
#include <vector>

// The texts that the game keeps on the device, the account's login among them. Only their owner can read the file.
// Changes reach the disk together, at Flush, and the file is whole at any moment. The login stands in a second file,
// too, and one that another login has replaced keeps a file of its own. When the file is damaged or gone, those beside
// it tell what it has lost. On a full disk the game goes on: it keeps the changes in memory, and tries to write them
// again every minute.
class KeyValueStore {
public:
    // Once, at the start; without it nothing outlives the run. The texts of these keys together are the login.
    static void Open(const std::string& folder, std::vector<std::string> loginKeys);
    static bool WasDamaged();       // since all was deleted, if ever: then some of the texts may be lost
    static bool TellComebackOnce(); // the file was gone, and those beside it have told the account

    static std::string Read(std::string_view key); // empty when there is none
    static void Write(std::string_view key, std::string_view text);
    static void Delete(std::string_view key);
    static void DeleteAll();        // the login stays in a file beside the new one
    static bool Flush();            // false: they are not on the disk yet
    static void TryAgain();         // in each frame: what has found no room
    static bool MakeRoomForLogin(); // so that another one can take the place of this one on a full disk, too

    // No other game that plays with the same folder can change a text between what this reads and what it writes.
    static void Alone(const std::function<void()>& change);
};
