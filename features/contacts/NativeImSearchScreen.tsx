/*
 * Frames one search screen for three modes: the mode picks the title and is passed on to the
 * results. It is also their key, so switching from `all` to `groups` starts with fresh results
 * state.
 */
import '@/ui/i18n/messages/messageSearch';
import type { MessageSearchMode } from '@/im/session/contacts/directorySearch';
import { useT } from '@/ui/i18n/t';
import { Box } from '@/ui/toolkit/Box';
import { ImDetailHeader } from '../messaging-kit/ImDetailHeader';
import { MessagingGate } from '../messaging-kit/MessagingGate';
import { NativeImSearchResults } from './search/NativeImSearchResults';

interface NativeImSearchScreenProps {
  mode: MessageSearchMode;
}

/**
 * `as const` keeps the values as literal message keys, which `t` can check, rather than widening
 * them to `string`.
 */
const TITLES = {
  all: 'social.messageUpgradeSearchTitle',
  friends: 'social.addFollowing',
  groups: 'social.discoverGroups',
} as const;

/** Finds people, groups, addresses and messages, or only people, or only groups. */
export function NativeImSearchScreen({ mode }: NativeImSearchScreenProps) {
  const t = useT();
  return (
    <Box className="flex-1 bg-brand-page-bg">
      <ImDetailHeader compact title={t(TITLES[mode])} />
      <MessagingGate>
        <NativeImSearchResults key={mode} mode={mode} />
      </MessagingGate>
    </Box>
  );
}
