/*
 * Searches users and groups and lists recommended communities, each with one request to the
 * service's directory. Queries are trimmed before they are sent. The combined search and the
 * recommendations are checked and throw when the answer has the wrong form, while the separate
 * searches for users and groups return the record as it comes, so their callers must check the
 * fields.
 */
import { isRecord } from '@/api/isRecord';
import { type ImRecord, isCount, isFilledText, toRecord } from './answers';
import { imRequest } from './imRequest';
import { IM_ROOT } from './requestPath';

const PATH = `${IM_ROOT}/directory`;

export interface ImDirectoryResult extends ImRecord {
  readonly users: readonly ImRecord[];
  readonly groups: readonly ImRecord[];
  /** How many searches the user has left. */
  readonly quota: { readonly limit: number; readonly remaining: number };
}

export type ImCommunityJoinStatus = (typeof JOIN_STATUSES)[number];
/**
 * The type above is drawn from this list, so a status added here is accepted by both the compiler
 * and the check of the answer.
 */
const JOIN_STATUSES = ['available', 'syncing', 'joined'] as const;

export interface ImCommunityRecommendation extends ImRecord {
  readonly groupId: string;
  readonly name: string;
  readonly joinStatus: ImCommunityJoinStatus;
}

/**
 * An answer that is no record becomes an empty one instead of an error.
 */
export async function searchImUsers(query: string): Promise<ImRecord> {
  return toRecord(await imRequest(`${PATH}/users`, { searchParams: { q: query.trim() } }));
}

/** People and groups at once. */
export async function searchImDirectory(query: string): Promise<ImDirectoryResult> {
  const result = await imRequest(`${PATH}/search`, { searchParams: { q: query.trim() } });
  if (!isDirectoryResult(result)) throw new Error('NATIVE_IM_DIRECTORY_INVALID_RESPONSE');
  return result;
}

/**
 * Without arguments it asks for the first 20 groups with an empty query.
 */
export async function searchImGroups(query = '', page = 1, pageSize = 20): Promise<ImRecord> {
  const searchParams = { q: query.trim(), page, pageSize };
  return toRecord(await imRequest(`${PATH}/groups`, { searchParams }));
}

export async function listImCommunityRecommendations(
  signal?: AbortSignal,
): Promise<ImRecord & { readonly groups: readonly ImCommunityRecommendation[] }> {
  const result = toRecord(await imRequest(`${PATH}/communities`, { signal }));
  const { groups } = result;
  // One bad entry refuses the whole list; an empty list is valid.
  if (!Array.isArray(groups) || !groups.every(isRecommendation)) {
    throw new Error('NATIVE_IM_COMMUNITY_INVALID_RESPONSE');
  }
  return { ...result, groups };
}

/**
 * Items of both lists need only be records, but the quota must hold whole numbers from 0, so none
 * remaining is a valid answer.
 */
function isDirectoryResult(value: unknown): value is ImDirectoryResult {
  if (!isRecord(value) || !isRecord(value.quota)) return false;
  const { users, groups, quota } = value;
  const lists = [users, groups];
  return (
    lists.every((list) => Array.isArray(list) && list.every(isRecord)) &&
    isCount(quota.limit) &&
    isCount(quota.remaining)
  );
}

/**
 * The id is "g" followed by at least one letter, digit, underscore or hyphen: "g1" and "g_a-b"
 * pass, "g" and "G1" don't.
 */
function isRecommendation(value: unknown): value is ImCommunityRecommendation {
  return (
    isRecord(value) &&
    typeof value.groupId === 'string' &&
    /^g[\w-]+$/.test(value.groupId) &&
    isFilledText(value.name) &&
    JOIN_STATUSES.some((status) => status === value.joinStatus)
  );
}
