import { utf8ToBytes } from '@noble/hashes/utils.js';

const MAX_MEMO_BYTES = 28;

/** As much of the text as the network takes, never half a character. */
export function cutPiMemo(text: string): string {
  let memo = '';
  for (const character of text.trim()) {
    if (utf8ToBytes(memo + character).length > MAX_MEMO_BYTES) break;
    memo += character;
  }
  return memo;
}
