# For the preset `phones`: clang with its own standard library, as in phones' tool sets. Nothing is linked, because this system's libraries
# use the other standard library.
find_program(CMAKE_CXX_COMPILER NAMES clang++-19 clang++ REQUIRED) # the default clang of Debian 12 is too old
set(CMAKE_CXX_FLAGS_INIT -stdlib=libc++)
