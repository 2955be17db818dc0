import type { NativeStackNavigationOptions } from 'expo-router';

/** Stack header options. An empty title alone would leave screen readers a heading without a name. */
export const withoutTitle = {
  title: '',
  headerTitle: () => null,
} satisfies NativeStackNavigationOptions;
