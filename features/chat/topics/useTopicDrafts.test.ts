/*
 * Checks that drafts are shared between separate mounts by user id.
 */
import { renderHook } from '@testing-library/react-native';
import { useTopicDrafts } from './useTopicDrafts';

test('what was begun goes along to another screen of the same user, and outlives a renewed session', () => {
  const open = (userId?: string) =>
    renderHook((id: string | undefined) => useTopicDrafts(id), { initialProps: userId });
  const first = open('me');
  first.result.current.set('g1:huts', 'Ask ');
  expect(open('me').result.current.get('g1:huts')).toBe('Ask ');
  // Without a user the hook gives an empty map but leaves the held one, so "me" finds the text
  // again below.
  first.rerender(undefined);
  expect(first.result.current.size).toBe(0);
  first.rerender('me');
  expect(first.result.current.get('g1:huts')).toBe('Ask ');
  expect(open('you').result.current.size).toBe(0);
});
