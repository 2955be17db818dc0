/*
 * Small tools for reading source code as text, without a parser: finding files, dropping comments,
 * matching brackets and splitting lists. They go by single signs and patterns, so callers give
 * them code of a known shape.
 */
import { existsSync, readdirSync } from 'node:fs';
import { join } from 'node:path';

const PAIRS: Readonly<Record<string, string>> = { '(': ')', '{': '}', '[': ']' };

export function listFiles(dir: string, ending: RegExp): string[] {
  // A missing folder counts as an empty one, so callers needn't know which folders a package has.
  if (!existsSync(dir)) return [];
  return readdirSync(dir, { recursive: true, encoding: 'utf8' })
    .filter((name) => ending.test(name) && !/(^|\/)(node_modules|__tests__)\//.test(name))
    .map((name) => join(dir, name));
}

export function withoutComments(source: string): string {
  // A comment must follow white space or begin a line, which spares the slashes inside a web
  // address. The space before it is put back.
  return source.replace(/(^|\s)\/\*[\s\S]*?\*\//g, '$1').replace(/(^|\s)\/\/.*$/gm, '$1');
}

/** Where the bracket that opens at this place closes. */
export function findClosing(source: string, open: number): number {
  const opening = source[open] ?? '';
  let depth = 0;
  for (let at = open; at < source.length; at += 1) {
    // Jumps to the closing quote, so brackets inside a string don't count.
    if (source[at] === '"') at = findQuote(source, at + 1);
    if (source[at] === opening) depth += 1;
    if (source[at] === PAIRS[opening]) depth -= 1;
    if (depth === 0) return at;
  }
  // A bracket that never closes yields the end of the text.
  return source.length;
}

function findQuote(source: string, from: number): number {
  let at = from;
  // A backslash takes the next sign with it, so an escaped quote doesn't end the string.
  while (at < source.length && source[at] !== '"') at += source[at] === '\\' ? 2 : 1;
  return at;
}

/** The items of a list whose items may hold lists themselves. */
export function splitList(list: string): string[] {
  const items: string[] = [];
  let depth = 0;
  let item = '';
  for (const sign of list) {
    // Angle brackets count too: "std::map<int, int> a, double b" gives two items, not three.
    if ('(<[{'.includes(sign)) depth += 1;
    if (')>]}'.includes(sign)) depth -= 1;
    if (sign === ',' && depth === 0) {
      items.push(item);
      item = '';
    } else item += sign;
  }
  // The last item has no comma after it. Empty items are dropped, so an empty list gives no items.
  return [...items, item].map((text) => text.trim()).filter(Boolean);
}
