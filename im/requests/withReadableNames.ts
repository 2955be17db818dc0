import { isRecord } from '@/api/isRecord';
import { withoutDirectionMarks } from '../model/directionMarks';

const NAMES = new Set([
  'name',
  'nickname',
  'displayName',
  'authorName',
  'groupName',
  'sourceGroupName',
  'groupNickname',
  'remark',
]);
/** What a message says is its reader's to judge, and stays as it was sent. */
const CONTENT = 'content';

/** The answer, with names of people and groups that can't turn the text after them around. */
export function withReadableNames(answer: unknown): unknown {
  if (Array.isArray(answer)) return answer.map(withReadableNames);
  if (!isRecord(answer)) return answer;
  return Object.fromEntries(
    Object.entries(answer).map(([field, value]) => {
      if (field === CONTENT) return [field, value];
      const isName = NAMES.has(field) && typeof value === 'string';
      return [field, isName ? withoutDirectionMarks(value) : withReadableNames(value)];
    }),
  );
}
