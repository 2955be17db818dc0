import { Link, Stack } from 'expo-router';
import { Text } from '@/ui/text/Text';
import { Box } from '@/ui/toolkit/Box';
import { useStackScreenOptions } from './useStackScreenOptions';

export function NotFoundScreen() {
  return (
    <Box className="flex-1 items-center justify-center gap-[10px] bg-background-0 p-[24px]">
      <Stack.Screen options={{ ...useStackScreenOptions(), title: 'Oops!' }} />
      <Text className="text-fg-secondary">This screen doesn't exist.</Text>
      <Link href="/">
        <Text>Go to home screen!</Text>
      </Link>
    </Box>
  );
}
