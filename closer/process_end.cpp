// Part of the library only, and of no program that links its code.
//
// A host may end its process while its threads, and ours, still work in here. So no static object of the library is
// ever destroyed: what has to be put away is put away by the steps of the end, and the system takes back the rest.
extern "C" int __cxa_atexit(void (*)(void*), void*, void*) noexcept {
    return 0;
}  // NOLINT(bugprone-reserved-identifier)
