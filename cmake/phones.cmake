# For the preset `phones`: clang with its own standard library, as phones' tool sets have them. Nothing is linked, since the libraries of this
# system stand on the other one.
find_program(CMAKE_CXX_COMPILER NAMES clang++-19 clang++ REQUIRED) # the plain one of Debian 12 is too old
set(CMAKE_CXX_FLAGS_INIT -stdlib=libc++)
