/*
 * Pushes routes on a fake clock and counts the screens in the stack.
 */
import { router, Stack } from 'expo-router';
import { act, renderRouter } from 'expo-router/testing-library';
import { Text } from 'react-native';
import { advanceClock } from '@/platform/clock/clock.node';
import { ensureNavigationDedupeInstalled } from './navigationDedupe';

test('a double tap opens a screen once, a later tap opens it again', () => {
  ensureNavigationDedupeInstalled();
  const app = renderRouter({
    _layout: () => <Stack />,
    index: () => <Text>Home</Text>,
    detail: () => <Text>Detail</Text>,
  });
  const open = (id: number) => act(() => router.push(`/detail?id=${id}`));
  const depth = () => app.getRouterState()?.routes[0]?.state?.routes.length;
  open(1);
  open(1);
  // The home screen and one detail; the second push was dropped.
  expect(depth()).toBe(2);
  open(2);
  expect(depth()).toBe(3);
  // Exactly 500 ms is no longer a repeat, as the comparison is strict, so the same target opens
  // again.
  advanceClock(500);
  open(2);
  expect(depth()).toBe(4);
});
