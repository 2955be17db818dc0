/*
 * Adds a delayed, text-driven first read to CursorList: a search empties the list at once, and
 * page one is read 250 ms after the last search call.
 */
import type { ImGovernanceCandidate } from '@/im/model/groups/governanceRecords';
import { listImGovernanceCandidates } from '@/im/requests/groups/governance';
import { CursorList } from '../lists/CursorList';

const TYPING_PAUSE_MS = 250;

/** Finds those who may get a group, once the user has stopped typing. */
export class CandidateSearch extends CursorList<ImGovernanceCandidate, number> {
  #query = '';
  #start: ReturnType<typeof setTimeout> | undefined;

  constructor(groupId: string, isCurrent: () => boolean) {
    super({
      first: 0,
      isCurrent,
      // Runs after construction, so it sends the text held at that time, for later pages too.
      read: (cursor) => listImGovernanceCandidates(groupId, this.#query, cursor),
      idOf: ({ userId }) => userId,
    });
  }

  readonly search = (query: string): void => {
    clearTimeout(this.#start);
    this.#query = query;
    // Also ends a read for the former text, whose late answer would fill the new list.
    this.clear();
    this.#start = setTimeout(() => void this.reload(), TYPING_PAUSE_MS);
  };

  readonly end = (): void => {
    clearTimeout(this.#start);
    this.drop();
  };
}
