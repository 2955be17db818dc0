/** These turn the text after them around, and "fdp.apk" would pass for a PDF. */
const DIRECTION_MARKS = /[\u202a-\u202e\u2066-\u2069]/g;

/** Other invisible signs stay: emoji and some scripts need theirs. */
export function withoutDirectionMarks(text: string): string {
  return text.replace(DIRECTION_MARKS, '');
}
