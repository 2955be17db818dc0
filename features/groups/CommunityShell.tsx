/*
 * Lays out a page with a header above its content. By default the content scrolls, makes way for
 * the keyboard and gets padding and gaps. With scroll off it gets a bare box that fills the rest,
 * and has to see to spacing, bottom inset and keyboard itself.
 */
import type { ReactNode } from 'react';
import { ScrollView } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { getFloatingTabBarContentInset } from '@/frame/tabs/floatingTabBarInset';
import { AboveKeyboard } from '@/ui/toolkit/AboveKeyboard';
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
  // Matters to the scrolling form only, where it goes into the padding at the end, so that the
  // last of the content can be scrolled clear of the floating tab bar.
  const { bottom } = useSafeAreaInsets();
  return (
    <Box className="flex-1 bg-brand-page-bg">
      <ImDetailHeader title={title} titleAlignment="left" />
      {scroll ? (
        <AboveKeyboard bottomInset={0}>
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
        </AboveKeyboard>
      ) : (
        <Box className="flex-1">{children}</Box>
      )}
    </Box>
  );
}
