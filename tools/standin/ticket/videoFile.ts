/*
 * Serves one video file from disk, whole or as the byte range that a player asks for. Requests for
 * another address get null, which leaves them to others.
 */
import { readFileSync } from 'node:fs';
import { join } from 'node:path';
import { publicSiteAddress } from '@/platform/local-sites/siteAddress';
import type { Service } from '../http';

export const VIDEO_URL = 'https://video.example/daily.webm';
export const VIDEO_DURATION_MS = 12_000;

const RANGE = /^bytes=(\d+)-(\d*)$/;

/** The day's video. Players can only jump in files that come in parts. */
export const serveVideo: Service = async ({ headers, path }) => {
  if (publicSiteAddress(`http://${headers.host ?? ''}${path}`) !== VIDEO_URL) return null;
  const file = readFileSync(join(__dirname, 'media/daily.webm'));
  const common = { 'Content-Type': 'video/webm', 'Accept-Ranges': 'bytes' };
  // Without a header of this form, as with "bytes=-500", the whole file is sent with status 200.
  const [, from, to] = RANGE.exec(headers.range ?? '') ?? [];
  if (from === undefined) return { status: 200, bytes: file, headers: common };
  const start = Number(from);
  // Both ends are inclusive: of 1000 bytes, "bytes=900-" and "bytes=900-5000" each give 900 to
  // 999.
  const end = Math.min(to ? Number(to) : file.length - 1, file.length - 1);
  if (start > end) return { status: 416, headers: { 'Content-Range': `bytes */${file.length}` } };
  return {
    status: 206,
    bytes: file.subarray(start, end + 1),
    headers: { ...common, 'Content-Range': `bytes ${start}-${end}/${file.length}` },
  };
};
