import { Stack } from 'expo-router';

export const unstable_settings = { initialRouteName: '(main)' };

export default function MessageStackLayout() {
  return <Stack screenOptions={{ headerShown: false, animation: 'none' }} />;
}
