cmake_minimum_required(VERSION 3.25)

# Who simulates with other tables gets another battle: refuse what another C library may have made of them.
set(FPSin 8e35aeabb61a351dff61fe65cabdf9a42794cdd46a819fbc5e25b706eef0ab5d)
set(FPCos 9e0347d2aba5b71754f7c3fde97db805146b3399ee580da8bcd93770477d4c5b)
set(FPAcos 2c3505e54884c950933608506296d99aad99f26488dbf444e2b85b0070784611)
set(FPSqrt 6b66a7d12482e8d4286fa02cdca8da8ba18c049d5056d5daa33510b08613d42e)
foreach(table FPSin FPCos FPAcos FPSqrt)
  file(SHA256 ${FOLDER}/${table} hash)
  if(NOT hash STREQUAL "${${table}}")
    message(FATAL_ERROR "The lookup table ${table} isn't the one that every battle uses: ${hash}")
  endif()
endforeach()
