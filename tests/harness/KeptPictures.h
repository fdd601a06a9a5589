#pragma once

// What a test reads of the game's pictures is there for all tests of a run: KEPT_PICTURES names the folder. Each would
// spend half of its time with the same few hundred, which are made for larger windows than its own.
void KeepPictures();
