import { invalidTopicScope } from '../../model/groups/readGroupTopics';
import { toRecord } from '../answers';
import { type ImRequestOptions, imRequest } from '../imRequest';
import { IM_ROOT } from '../requestPath';

export interface CommunityPage<T> {
  readonly items: readonly T[];
  /** Set while there are more. */
  readonly nextCursor?: string;
}

type Reader<T> = (value: unknown) => T | undefined;

const PAGE_SIZE = 30;

/** Each part is an id or a name, and stays one segment whatever it holds. */
export function communityPath(...parts: readonly string[]): string {
  return [IM_ROOT, ...parts.map(encodeURIComponent)].join('/');
}

export async function requestRecord<T>(
  path: string,
  read: Reader<T>,
  options: ImRequestOptions,
): Promise<T> {
  const record = read(await imRequest(path, options));
  if (!record) throw invalidTopicScope();
  return record;
}

/** `name` is the list within the answer. What can't be read in it is left out. */
export async function requestPage<T>(
  path: string,
  name: string,
  read: Reader<T>,
  signal: AbortSignal,
  { cursor, ...filter }: Readonly<Record<string, string | undefined>>,
): Promise<CommunityPage<T>> {
  const searchParams = {
    limit: PAGE_SIZE,
    ...(cursor && { cursor }),
    ...(filter as Record<string, string>),
  };
  return readPage(await imRequest(path, { searchParams, signal }), name, read);
}

export function readPage<T>(answer: unknown, name: string, read: Reader<T>): CommunityPage<T> {
  const { [name]: entries, nextCursor } = toRecord(answer);
  if (!Array.isArray(entries)) throw invalidTopicScope();
  return {
    items: entries.flatMap((entry) => read(entry) ?? []),
    nextCursor: typeof nextCursor === 'string' && nextCursor !== '' ? nextCursor : undefined,
  };
}
