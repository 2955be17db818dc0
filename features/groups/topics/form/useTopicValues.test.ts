/*
 * Checks which version of a topic the form rests on while newer ones arrive, by rendering the hook
 * with rising revisions.
 */
import { act, renderHook } from '@testing-library/react-native';
import type { GroupTopic } from '@/im/model/groups/groupTopics';
import { topicDraft } from './topicDraft';
import { emptyTopicValues } from './topicValues';
import { useTopicValues } from './useTopicValues';

/**
 * Makes a new object on each call, which is how the hook notices another version.
 */
const topic = (title: string, revision: string) =>
  ({ ...topicDraft(emptyTopicValues()), title, revision }) as GroupTopic;

test('what others change comes in, but never in place of what somebody has typed', () => {
  const { result, rerender } = renderHook(useTopicValues, {
    initialProps: topic('Maps', '1'),
  });
  rerender(topic('Atlas', '2'));
  expect(result.current.values.name).toBe('Atlas');

  act(() => result.current.edit({ name: 'Charts' }));
  // The title is the same as in the version before, so revision 3 becomes the new basis even
  // though something was typed.
  rerender(topic('Atlas', '3'));
  expect(result.current).toMatchObject({ topic: { revision: '3' }, values: { name: 'Charts' } });
  rerender(topic('Globes', '4'));
  expect(result.current).toMatchObject({ topic: { revision: '3' }, values: { name: 'Charts' } });
  // Going back to `Atlas` leaves nothing edited, so the waiting revision 4 is taken over in the
  // render that follows.
  act(() => result.current.giveUpEdits());
  expect(result.current).toMatchObject({ topic: { revision: '4' }, values: { name: 'Globes' } });
});
