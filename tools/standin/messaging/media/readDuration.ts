const UNKNOWN = 1000;

/** Of a film or recording in an MP4 file, in milliseconds; other files last a second. */
export function readDuration(bytes: Buffer): number {
  const header = bytes.indexOf('mvhd') + 4;
  if (header === 3 || header + 32 > bytes.length) return UNKNOWN;
  const isLong = bytes[header] === 1;
  const scale = bytes.readUInt32BE(header + (isLong ? 20 : 12));
  const duration = isLong
    ? Number(bytes.readBigUInt64BE(header + 24))
    : bytes.readUInt32BE(header + 16);
  return scale && duration ? Math.round((duration * 1000) / scale) : UNKNOWN;
}
