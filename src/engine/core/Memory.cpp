// How jemalloc, which takes the place of malloc, deals with free memory. Reading pictures takes much of it on many
// threads, and the C library's own malloc keeps that for each of them: a battle needed 170 MB more.
extern "C" const char* malloc_conf = "background_thread:true," // no frame waits while memory goes back to the system
                                     "dirty_decay_ms:100,muzzy_decay_ms:0," // which it does so soon after it was freed,
                                     "oversize_threshold:262144,"           // large blocks at once
                                     "narenas:8,lg_tcache_max:12";          // little is put by for each thread
