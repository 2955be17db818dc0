/*
 * Fills the stack header with a title and a network button, and keeps the sheet that the button
 * opens. The open state lives here, while the selected network comes from the wallet session, so a
 * choice in the sheet reaches the icon through shared state and not through a callback.
 */
import '@/ui/i18n/messages/stack';
import { Stack } from 'expo-router';
import { useState } from 'react';
import { useT } from '@/ui/i18n/t';
import { NetworkIcon } from '@/ui/icons/NetworkIcon';
import { Pressable } from '@/ui/toolkit/Pressable';
import { useSelectedAccount } from '@/wallet/session/useSelectedAccount';
import { NetworksActionSheetContainer } from './NetworksActionSheetContainer';

const ICON_SIZE = 36;

/** Puts a title and the selected network into the stack header; a press changes the network. */
export function HeaderNetworkSelector({ title }: { title: string }) {
  const t = useT();
  const { selectedNetwork } = useSelectedAccount();
  const [isOpen, setIsOpen] = useState(false);
  const renderSelector = () => (
    <Pressable
      accessibilityLabel={t('pendingTransactions.selectNetwork')}
      hitSlop={4}
      className="mr-[12px]"
      onPress={() => setIsOpen(true)}
    >
      <NetworkIcon
        network={selectedNetwork}
        size={ICON_SIZE}
        className={selectedNetwork ? undefined : 'rounded-full'}
      />
    </Pressable>
  );
  // `Stack.Screen` only sets header options, so the sheet has to be rendered next to it.
  return (
    <>
      <Stack.Screen options={{ title, headerRight: renderSelector }} />
      <NetworksActionSheetContainer isOpen={isOpen} onClose={() => setIsOpen(false)} />
    </>
  );
}
