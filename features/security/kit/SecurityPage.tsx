import '@/ui/i18n/messages/accountSecurity';
import type { ReactNode } from 'react';
import { RefreshControl } from 'react-native';
import type { MessageKey } from '@/ui/i18n/messageKeys';
import { useT } from '@/ui/i18n/t';
import { SecondPageShell } from '@/ui/page/SecondPageShell';
import { useBrandTokens } from '@/ui/theme/themeContext';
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
  return (
    <SecondPageShell
      title={title}
      contentContainerStyle={{ gap: 16 }}
      refreshControl={
        <RefreshControl colors={[primaryBorder]} refreshing={loading} onRefresh={onRefresh} />
      }
    >
      {error ? <SecurityError error={error} loading={loading} onRetry={onRefresh} /> : null}
      {children}
      <SecurityNote isMuted>{t('accountSecurity.historyNotice')}</SecurityNote>
    </SecondPageShell>
  );
}
