import type { StandinRequest } from '../../http';
import { invalidRequest } from '../../wallet-core/envelope';

type FormPart = { readonly head: string; readonly bytes: Buffer };

/** The part "file" of a form. */
export function readFormFile(request: StandinRequest) {
  for (const { head, bytes } of partsOf(request)) {
    const name = /name="?file"?(?:;.*filename="?([^"\r\n]+))?/i.exec(head)?.[1];
    const mimeType = /^content-type: *(\S+)/im.exec(head)?.[1];
    if (name && mimeType) return { name, mimeType, bytes };
  }
  throw invalidRequest('The form has no file');
}

/** A text of the form; empty when there is none. */
export function readFormText(request: StandinRequest, field: string): string {
  const part = partsOf(request).find(({ head }) => new RegExp(`name="?${field}"?`).test(head));
  return part?.bytes.toString('utf8') ?? '';
}

/** Read by hand: in the app's tests the global `Response` is the phone's. */
function partsOf({ headers, bytes }: StandinRequest): FormPart[] {
  const type = headers['content-type'] ?? '';
  const boundary = /^multipart\/form-data;.*boundary="?([^";]+)/i.exec(type)?.[1];
  if (!boundary) throw invalidRequest('No form');
  const parts: FormPart[] = [];
  let start = bytes.indexOf(`--${boundary}`);
  for (;;) {
    const headEnd = bytes.indexOf('\r\n\r\n', start);
    const end = bytes.indexOf(`\r\n--${boundary}`, headEnd);
    if (start < 0 || headEnd < 0 || end < 0) return parts;
    const head = bytes.toString('utf8', start, headEnd);
    parts.push({ head, bytes: bytes.subarray(headEnd + 4, end) });
    start = end + 2;
  }
}
