import type { ReactNode } from 'react';
import { ScrollView } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { getFloatingTabBarContentInset } from '@/frame/tabs/floatingTabBarInset';
import { Box } from '@/ui/toolkit/Box';
import { ImDetailHeader } from '../messaging-kit/ImDetailHeader';

interface CommunityShellProps {
  title: string;
  children: ReactNode;
  /** False for content that scrolls itself. */
  scroll?: boolean;
}

/** The page around every screen of topics and communities. */
export function CommunityShell({ title, children, scroll = true }: CommunityShellProps) {
  const { bottom } = useSafeAreaInsets();
  return (
    <Box className="flex-1 bg-brand-page-bg">
      <ImDetailHeader title={title} titleAlignment="left" />
      {scroll ? (
        <ScrollView
          keyboardShouldPersistTaps="handled"
          contentContainerStyle={{
            paddingHorizontal: 16,
            gap: 16,
            paddingBottom: getFloatingTabBarContentInset(bottom),
          }}
        >
          {children}
        </ScrollView>
      ) : (
        <Box className="flex-1">{children}</Box>
      )}
    </Box>
  );
}
