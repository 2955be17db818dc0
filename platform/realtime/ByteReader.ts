/**
 * Walks through a byte array from front to back. Reads of fields go through advance, which checks
 * the bounds and moves the shared position.
 */
const decoder = new TextDecoder();

/** Reads big-endian fields one after the other; throws a RangeError where the bytes end too soon. */
export class ByteReader {
  private readonly view: DataView;
  private position = 0;

  constructor(private readonly bytes: Uint8Array) {
    // Offset and length matter when the array is a window on a larger buffer: without them the
    // view would start at the buffer's first byte.
    this.view = new DataView(bytes.buffer, bytes.byteOffset, bytes.byteLength);
  }

  u8(): number {
    return this.view.getUint8(this.advance(1));
  }

  u16(): number {
    return this.view.getUint16(this.advance(2));
  }

  u32(): number {
    return this.view.getUint32(this.advance(4));
  }

  u64(): bigint {
    return this.view.getBigUint64(this.advance(8));
  }

  i64(): bigint {
    return this.view.getBigInt64(this.advance(8));
  }

  /** Its length in bytes comes first. */
  text(): string {
    const length = this.u16();
    const start = this.advance(length);
    return decoder.decode(this.bytes.subarray(start, start + length));
  }

  /**
   * Looks ahead without moving the position, and shares memory with the input.
   */
  rest(): Uint8Array {
    return this.bytes.subarray(this.position);
  }

  private advance(length: number): number {
    const start = this.position;
    // Checked before the move, so a failed read leaves the position alone.
    if (start + length > this.bytes.length) throw new RangeError('The bytes end too soon');
    this.position += length;
    return start;
  }
}
