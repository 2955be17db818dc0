/*
 * Runs the hook inside real routes, since its rule depends on how the router hands out params.
 */
import { act, screen } from '@testing-library/react-native';
import { router, useLocalSearchParams } from 'expo-router';
import { Text } from 'react-native';
import { renderRoutes } from '@/ui/testing/renderRoutes';
import { useChatTopics } from './useChatTopics';

// The hook closes the members list without focus, and no session stands behind this test.
jest.mock('@/im/session/sceneFocus', () => ({ useNativeImSceneFocus: () => true }));

test('a topic shows each time that the chat is opened at it, and no other way back moves the user', () => {
  let topics: ReturnType<typeof useChatTopics> | undefined;
  const Chat = () => {
    const { topicId } = useLocalSearchParams<{ topicId: string }>();
    topics = useChatTopics({ kind: 'group', targetId: 'g1', topicId });
    return <Text>{topics.selectedId}</Text>;
  };
  renderRoutes({ chat: Chat, directory: () => null }, '/chat?topicId=huts');
  act(() => topics?.select('maps'));
  act(() => router.push('/directory'));
  act(() => router.back());
  expect(screen.getByText('maps')).toBeOnTheScreen();
  act(() => router.push('/directory'));
  // Going back left the params alone, so "maps" stayed. This brings new ones, and the hook selects
  // "huts" again although the topic's id is the same.
  act(() => router.dismissTo({ pathname: '/chat', params: { topicId: 'huts' } }));
  expect(screen.getByText('huts')).toBeOnTheScreen();
});
