// Linked into every program that is built with the sanitizers; ASAN_OPTIONS in the environment adds to it. By
// default g++ 12 doesn't detect access to local variables of a function that has returned.
extern "C" const char* __asan_default_options() { return "detect_stack_use_after_return=1"; }
