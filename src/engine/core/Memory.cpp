// How jemalloc works, which takes the place of malloc. Pictures are read on many threads, and the C library's own one
// keeps what each of them has freed: a battle needed 170 MB more. Here it goes back to the system a moment later,
// without holding up a frame.
extern "C" const char* malloc_conf =
    "background_thread:true,dirty_decay_ms:100,muzzy_decay_ms:0,narenas:8,lg_tcache_max:12";
