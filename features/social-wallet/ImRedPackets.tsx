/*
 * Shows the red packet modal, whose content follows from the controller's state: `resolveView`
 * picks one view, and that choice sets the title, the body and whether a create button is offered.
 * The controller holds the packets, the wallet and the errors. Only the draft of a new packet and
 * two display switches live here. The recovery dialogs and the credential prompt are drawn beside
 * the modal.
 */
import '@/ui/i18n/messages/messageCards';
import '@/ui/i18n/messages/messagingActions';
import '@/ui/i18n/messages/messagingTray';
import '@/ui/i18n/messages/redPackets';
import { useState } from 'react';
import type { RedPacketKind } from '@/im/model/money/redPacketRecords';
import { EvmSendRecoveryDialogs } from '@/payments/guard/EvmSendRecoveryDialogs';
import type { MessageKey } from '@/ui/i18n/messageKeys';
import { useT } from '@/ui/i18n/t';
import { Text } from '@/ui/text/Text';
import type { ImRedPacketsController, RedPacketForm } from './red-packets/imRedPacketsController';
import { CreateView } from './red-packets/screens/CreateView';
import { DepositView } from './red-packets/screens/DepositView';
import { HistoryView } from './red-packets/screens/HistoryView';
import { LedgerView } from './red-packets/screens/LedgerView';
import { PacketView } from './red-packets/screens/PacketView';
import { PendingCard } from './red-packets/screens/PendingCard';
import { RedPacketFrame } from './red-packets/screens/RedPacketFrame';
import { ReviewView } from './red-packets/screens/ReviewView';
import { SecurityCard } from './red-packets/screens/SecurityCard';
import { WalletView } from './red-packets/screens/WalletView';
import { SocialWalletCredential } from './SocialWalletCredential';
import { shopTexts } from './shop/shopStyles';

interface ImRedPacketsProps {
  controller: ImRedPacketsController;
  /** The conversation's name; "" where no packet can be given. */
  recipient: string;
  kind?: RedPacketKind;
}

type ViewName = 'deposit' | 'wallet' | 'ledger' | 'history' | 'review' | 'packet' | 'create';

/**
 * Typed as a full record, so a new view name doesn't compile until it has a title.
 */
const TITLES: Readonly<Record<ViewName, MessageKey>> = {
  deposit: 'social.redPacketDeposit',
  wallet: 'social.redPacketWallet',
  ledger: 'social.redPacketLedger',
  history: 'social.redPacketHistory',
  review: 'social.redPacketReview',
  packet: 'social.redPacketTitle',
  create: 'social.redPacketTitle',
};
const EMPTY_FORM: RedPacketForm = {
  amount: '',
  count: '1',
  mode: 'equal',
  blessing: '',
  policy: 'open',
  password: '',
};

/** Everything about red packets and the wallet that pays them, over the screen that opens it. */
export function ImRedPackets({ controller, recipient, kind }: ImRedPacketsProps) {
  const { open, busy, error, canCreate, setOpen, showCreate, review, history } = controller;
  const t = useT();
  // Kept above the views, so the draft survives while the review or the wallet takes the place of
  // the create view. It is lost when this component unmounts.
  const [form, setForm] = useState(EMPTY_FORM);
  const [isLedger, setLedger] = useState(false);
  const [hasDetails, setDetails] = useState(false);
  // Resets the switches during render once the modal is closed, so it opens next time on the plain
  // wallet. The test for a set switch is needed: after the reset it is false, and without it each
  // render would set state again without end.
  if (!open && (isLedger || hasDetails)) {
    setLedger(false);
    setDetails(false);
  }
  const view = resolveView(controller, isLedger);
  // These views aren't part of making or opening a packet, so the frame gets a way to start one.
  const isOverview = view === 'wallet' || view === 'ledger' || view === 'history';
  const showLedger = () => {
    // Switches the view first, so the ledger appears at once while its first page is still
    // loading.
    setLedger(true);
    void controller.loadActivities(1);
  };
  // The dialogs at the end stand outside the test for `open`, so they can still appear after the
  // modal has closed, as long as this component is mounted.
  return (
    <>
      {open ? (
        <RedPacketFrame
          title={t(TITLES[view])}
          busy={busy}
          canCreate={canCreate}
          notice={error}
          onClose={() => setOpen(false)}
          onCreate={isOverview ? showCreate : undefined}
        >
          <SecurityCard controller={controller} />
          {error ? (
            <Text accessibilityRole="alert" style={shopTexts.error}>
              {t(error)}
            </Text>
          ) : null}
          <PendingCard controller={controller} />
          {view === 'deposit' ? <DepositView controller={controller} /> : null}
          {view === 'wallet' ? (
            <WalletView
              controller={controller}
              hasDetails={hasDetails}
              onDetails={() => setDetails(!hasDetails)}
              onLedger={showLedger}
            />
          ) : null}
          {view === 'ledger' ? (
            <LedgerView controller={controller} onBack={() => setLedger(false)} />
          ) : null}
          {view === 'history' && history ? (
            <HistoryView controller={controller} shown={history} />
          ) : null}
          {view === 'review' && review ? (
            <ReviewView controller={controller} recipient={recipient} review={review} />
          ) : null}
          {view === 'packet' ? <PacketView controller={controller} /> : null}
          {view === 'create' ? (
            <CreateView
              controller={controller}
              recipient={recipient}
              kind={kind}
              form={form}
              onChange={(change) => setForm({ ...form, ...change })}
            />
          ) : null}
        </RedPacketFrame>
      ) : null}
      <EvmSendRecoveryDialogs controller={controller.recovery} />
      <SocialWalletCredential authorization={controller.authorization} />
    </>
  );
}

/**
 * The order is the priority, as several of these can be set at once. With the wallet open over a
 * review, the result is 'wallet', and the review is back once the wallet closes. `isLedger` counts
 * only while the wallet is open.
 */
function resolveView(controller: ImRedPacketsController, isLedger: boolean): ViewName {
  const { depositOpen, walletOpen, history, review, packetId } = controller;
  if (depositOpen) return 'deposit';
  if (walletOpen) return isLedger ? 'ledger' : 'wallet';
  if (history) return 'history';
  if (review) return 'review';
  return packetId ? 'packet' : 'create';
}
