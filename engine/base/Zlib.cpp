/*
 * Packs and unpacks whole zlib streams in memory, unpacking piece by piece so that the limit holds
 * while the data grows.
 */
#include "engine/base/Zlib.h"

#define ZLIB_CONST
#include <zlib.h>

#include <climits>
#include <memory>

#include "engine/base/Failure.h"

Bytes Zlib::Compress(ByteView plain) {
  // The most that the result can take; compress then sets `size` to what it used.
  uLongf size = compressBound(plain.size());
  Bytes stream(size);
  if (compress(stream.data(), &size, plain.data(), plain.size()) != Z_OK) Fail("Cannot compress");
  stream.resize(size);
  return stream;
}

Bytes Zlib::Decompress(ByteView stream, size_t maxSize) {
  z_stream state{};
  // zlib counts its input in a uInt, so a longer stream would be cut by the cast below.
  if (stream.size() > UINT_MAX || inflateInit(&state) != Z_OK) Fail("Cannot decompress");
  // Frees zlib's state also when one of the checks below throws.
  std::unique_ptr<z_stream, decltype(&inflateEnd)> ends(&state, inflateEnd);
  state.next_in = stream.data();
  state.avail_in = uInt(stream.size());

  Bytes plain;
  for (int status = Z_OK; status != Z_STREAM_END;) {
    uint8_t piece[16384];
    state.next_out = piece;
    state.avail_out = sizeof piece;
    status = inflate(&state, Z_NO_FLUSH);
    // No progress was possible: the input ran out before the end of the stream. An empty stream
    // ends here too.
    if (status == Z_BUF_ERROR) Fail("The compressed data is cut short");
    if (status != Z_OK && status != Z_STREAM_END) Fail("The compressed data is damaged");
    // Checked before the piece is added, so `plain` never grows past the limit.
    if (state.total_out > maxSize) Fail("The compressed data is larger than allowed");
    plain.insert(plain.end(), piece, state.next_out);
  }
  return plain;
}
