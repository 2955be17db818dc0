/*
 * Remembers which sections are folded under a key, in memory for the lists on screen and in
 * key-value storage for later. Reading or subscribing loads an entry when there is none; a toggle
 * swaps its set, stores it and tells the listeners. When the last listener leaves, the entry goes
 * and the next read loads from storage again.
 */
import { parseJson } from '@/api/parseJson';
import { keyValue } from '@/platform/key-value/keyValue';

interface Entry {
  collapsed: ReadonlySet<string>;
  readonly listeners: Set<() => void>;
}

const MAX_SECTIONS = 200;
const MAX_ID = 100;
const NONE: ReadonlySet<string> = new Set();

/** Those that are looked at now: all lists of a group show the same. */
const entries = new Map<string, Entry>();

/** Where the phone keeps which sections a user has collapsed in a group. */
export function collapsedSectionsKey(userId: string, groupId: string): string {
  return `im:topic-sections:v1:${userId}:${groupId}`;
}

export function readCollapsedSections(key: string): ReadonlySet<string> {
  return entries.get(key)?.collapsed ?? open(key).collapsed;
}

export function subscribeCollapsedSections(key: string, listener: () => void): () => void {
  const entry = entries.get(key) ?? open(key);
  entry.listeners.add(listener);
  return () => {
    entry.listeners.delete(listener);
    if (entry.listeners.size === 0) entries.delete(key);
  };
}

export function toggleSection(key: string, sectionId: string): void {
  const entry = entries.get(key) ?? open(key);
  // Works on a copy, so a reader that compares sets by identity notices the change.
  const next = new Set(entry.collapsed);
  if (!next.delete(sectionId)) {
    // At 200 folded sections one more is refused without a write; unfolding still works.
    if (next.size >= MAX_SECTIONS) return;
    next.add(sectionId);
  }
  entry.collapsed = next;
  keyValue.set(key, JSON.stringify([...next]));
  // Goes over a copy, as a listener may unsubscribe while it is called.
  for (const listener of [...entry.listeners]) listener();
}

function open(key: string): Entry {
  const entry = { collapsed: load(key), listeners: new Set<() => void>() };
  entries.set(key, entry);
  return entry;
}

function load(key: string): ReadonlySet<string> {
  const stored = parseJson(keyValue.get(key) ?? '');
  if (!Array.isArray(stored)) return NONE;
  // Stored entries of another type or over 100 characters are dropped before the count is cut to
  // 200.
  const isId = (id: unknown) => typeof id === 'string' && id.length <= MAX_ID;
  return new Set(stored.filter(isId).slice(0, MAX_SECTIONS));
}
