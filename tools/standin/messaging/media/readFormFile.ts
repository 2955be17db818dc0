import type { StandinRequest } from '../../http';
import { invalidRequest } from '../../wallet-core/envelope';

/** The part "file" of a form. Read by hand: in the app's tests the global `Response` is the phone's. */
export function readFormFile({ headers, bytes }: StandinRequest) {
  const type = headers['content-type'] ?? '';
  const boundary = /^multipart\/form-data;.*boundary="?([^";]+)/i.exec(type)?.[1];
  const headEnd = bytes.indexOf('\r\n\r\n');
  const head = bytes.toString('utf8', 0, headEnd);
  const name = /name="?file"?(?:;.*filename="?([^"\r\n]+))?/i.exec(head)?.[1];
  const mimeType = /^content-type: *(\S+)/im.exec(head)?.[1];
  const end = bytes.indexOf(`\r\n--${boundary}`, headEnd);
  if (!boundary || headEnd < 0 || end < 0 || !name || !mimeType) {
    throw invalidRequest('The form has no file');
  }
  return { name, mimeType, bytes: bytes.subarray(headEnd + 4, end) };
}
