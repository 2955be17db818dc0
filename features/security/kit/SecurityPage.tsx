import '@/ui/i18n/messages/accountSecurity';
import { type ReactNode, useRef } from 'react';
import { RefreshControl, type ScrollView } from 'react-native';
import type { MessageKey } from '@/ui/i18n/messageKeys';
import { useT } from '@/ui/i18n/t';
import { SecondPageShell } from '@/ui/page/SecondPageShell';
import { useBrandTokens } from '@/ui/theme/themeContext';
import { Box } from '@/ui/toolkit/Box';
import { SecurityError } from './SecurityError';
import { SecurityNote } from './SecurityNote';

interface SecurityPageProps {
  title: string;
  loading: boolean;
  error: MessageKey | null;
  onRefresh: () => void;
  children: ReactNode;
}

export function SecurityPage({ title, loading, error, onRefresh, children }: SecurityPageProps) {
  const t = useT();
  const { primaryBorder } = useBrandTokens();
  const page = useRef<ScrollView>(null);
  const retry = () => {
    // This only loads anew: what has become of the action, and how to go on with it, stands at the top.
    page.current?.scrollTo({ y: 0, animated: true });
    onRefresh();
  };
  return (
    <SecondPageShell
      ref={page}
      title={title}
      // Actions stand far down the page: their failure must not be out of sight.
      topContent={
        error ? (
          <Box className="px-[16px] pt-[16px] pb-[8px]">
            <SecurityError error={error} loading={loading} onRetry={retry} />
          </Box>
        ) : null
      }
      contentContainerStyle={{ gap: 16 }}
      refreshControl={
        <RefreshControl colors={[primaryBorder]} refreshing={loading} onRefresh={onRefresh} />
      }
    >
      {children}
      <SecurityNote isMuted>{t('accountSecurity.historyNotice')}</SecurityNote>
    </SecondPageShell>
  );
}
