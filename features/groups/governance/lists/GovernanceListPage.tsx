/*
 * Frames a governance list with the brand's page colour and a compact header; the header stands
 * outside MessagingGate, so the title shows whatever the gate does with the children.
 */
import type { ReactNode } from 'react';
import { useBrandTokens } from '@/ui/theme/themeContext';
import { Box } from '@/ui/toolkit/Box';
import { ImDetailHeader } from '../../../messaging-kit/ImDetailHeader';
import { MessagingGate } from '../../../messaging-kit/MessagingGate';

interface GovernanceListPageProps {
  title: string;
  children: ReactNode;
}

export function GovernanceListPage({ title, children }: GovernanceListPageProps) {
  const { pageBg } = useBrandTokens();
  return (
    <Box className="flex-1" style={{ backgroundColor: pageBg }}>
      <ImDetailHeader title={title} compact />
      <MessagingGate>{children}</MessagingGate>
    </Box>
  );
}
