import { useIsFocused } from 'expo-router';
import { useLayoutEffect, useState } from 'react';
import { shallow } from 'zustand/shallow';
import type { RedPacketKind } from '@/im/model/money/redPacketRecords';
import { useT } from '@/ui/i18n/t';
import { ImInlineNotice } from '../messaging-kit/ImInlineNotice';
import { ImRedPackets } from './ImRedPackets';
import { useImRedPackets } from './useImRedPackets';

/** What a chat offers of red packets; an entry that can't be had is left out. */
export interface ChatRedPacketEntries {
  readonly openPacket?: (packetId: string) => void;
  readonly create?: () => void;
  readonly canCreate: boolean;
  readonly showWallet?: () => void;
}

interface ChatTerms {
  /** The conversation's name. */
  readonly recipient: string;
  readonly canSend: boolean;
  readonly canRead: boolean;
}

interface ChatRedPacketsProps {
  kind: RedPacketKind;
  targetId: string;
  /** Null while nobody knows, as when the session is being renewed: then the last ones count. */
  terms: ChatTerms | null;
  /** Gets the same record until something changes. */
  onEntries: (entries: ChatRedPacketEntries | null) => void;
}

/** The red packets of one chat: the modal, and why there are none. */
export function ChatRedPackets(props: ChatRedPacketsProps) {
  const { kind, targetId, terms, onEntries } = props;
  const t = useT();
  // Of the route: whoever looks at another app while paying comes back to the same packet.
  const enabled = useIsFocused();
  const { recipient, canSend, canRead } = useLastTerms(terms);
  const controller = useImRedPackets({ kind, targetId, enabled, canSend, canRead });
  const { canCreate, walletEnabled, openPacket, showCreate, showWallet, configError } = controller;
  const hasPackets = controller.enabled;

  useLayoutEffect(() => {
    onEntries({
      canCreate,
      ...(hasPackets && { openPacket, create: showCreate }),
      ...(walletEnabled && { showWallet: () => void showWallet() }),
    });
  }, [onEntries, canCreate, hasPackets, walletEnabled, openPacket, showCreate, showWallet]);
  useLayoutEffect(() => () => onEntries(null), [onEntries]);

  return (
    <>
      {configError ? (
        <ImInlineNotice
          message={t(configError)}
          onRetry={controller.busy ? undefined : () => void controller.refreshConfig()}
        />
      ) : null}
      {controller.open ? (
        <ImRedPackets controller={controller} recipient={recipient} kind={kind} />
      ) : null}
    </>
  );
}

function useLastTerms(terms: ChatTerms | null): ChatTerms {
  const [last, setLast] = useState(terms ?? { recipient: '', canSend: false, canRead: false });
  if (terms && !shallow(terms, last)) setLast(terms);
  return terms ?? last;
}
