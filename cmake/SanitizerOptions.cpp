// Part of every program under the sanitizers; ASAN_OPTIONS in the environment adds to it. By itself g++ 12
// doesn't look for who reads a variable of a function that has returned.
extern "C" const char* __asan_default_options() { return "detect_stack_use_after_return=1"; }
