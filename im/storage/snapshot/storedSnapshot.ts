import { isRecord } from '@/api/isRecord';
import { ImCacheDamage } from './cacheDamage';
import type { StoredSnapshot } from './types';

const CACHE_VERSION = 1;
const MARKER_VERSION = 2;

/**
 * What lies at a scope's own key: a whole snapshot, or the marker that its rows lie apart. Until they do
 * for the first time, the marker carries the snapshot that they are made of.
 */
type ScopeRecord =
  | { readonly kind: 'none' }
  | { readonly kind: 'marker' }
  | { readonly kind: 'snapshot' | 'backup'; readonly fields: Readonly<Record<string, unknown>> };

export function readScopeRecord(key: string, text: string | null): ScopeRecord {
  if (text === null) return { kind: 'none' };
  const record: unknown = JSON.parse(text);
  const fields = isRecord(record) ? record : {};
  if (fields.version !== MARKER_VERSION || fields.scope !== key)
    return { kind: 'snapshot', fields };
  return Object.hasOwn(fields, 'messages')
    ? { kind: 'backup', fields: { ...fields, version: CACHE_VERSION } }
    : { kind: 'marker' };
}

export function writeMarker(key: string, backup: Readonly<Record<string, unknown>> = {}): string {
  return JSON.stringify({ ...backup, version: MARKER_VERSION, scope: key });
}

export function isStoredSnapshot(
  fields: Readonly<Record<string, unknown>>,
  key: string,
): fields is Readonly<Record<string, unknown>> & StoredSnapshot {
  return (
    fields.version === CACHE_VERSION &&
    fields.scope === key &&
    Array.isArray(fields.conversations) &&
    isRecord(fields.messages) &&
    Array.isArray(fields.groups) &&
    Array.isArray(fields.privateConversations) &&
    isRecord(fields.profiles)
  );
}

export function requireStoredSnapshot(
  fields: Readonly<Record<string, unknown>>,
  key: string,
  failure = 'Invalid IM cache snapshot',
): StoredSnapshot {
  if (!isStoredSnapshot(fields, key)) throw new ImCacheDamage(failure);
  return fields;
}

/** The fields that still have their form; the others count as empty. */
export function salvageFields(fields: Readonly<Record<string, unknown>>): StoredSnapshot {
  return {
    updatedAt: fields.updatedAt,
    conversations: listOrEmpty(fields.conversations),
    messages: isRecord(fields.messages) ? fields.messages : {},
    groups: listOrEmpty(fields.groups),
    privateConversations: listOrEmpty(fields.privateConversations),
    profiles: isRecord(fields.profiles) ? fields.profiles : {},
  };
}

function listOrEmpty(value: unknown): readonly unknown[] {
  return Array.isArray(value) ? value : [];
}
