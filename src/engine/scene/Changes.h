#pragma once

// What is out of date since it was last worked out. Code that changes something visible sets the flag.
struct Changes {
    static inline bool drawing = true; // the list of what is drawn
    static inline bool layout = true;  // sizes and places that follow from others
};
