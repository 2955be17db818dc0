/*
 * Lets the owner type a recipient, has the service preview the transfer, asks for confirmation and
 * then submits it. The transfer machine behind useTicketBoxTransfer holds the phase, the kept
 * intent, the preview and the receipt; this component holds only the typed text, the invalid mark
 * and the open question. The order is check, preview, question, submit, and a change of recipient
 * or a busy machine takes the user back before the question. Once there is a receipt, it replaces
 * the whole form.
 */
import { router } from 'expo-router';
import { useState } from 'react';
import { Keyboard } from 'react-native';
import type { TicketFunds } from '@/payments/funds/ticketFunds';
import { AppButton } from '@/ui/buttons/AppButton';
import { Card } from '@/ui/cards/Card';
import type { MessageKey } from '@/ui/i18n/messageKeys';
import { useT } from '@/ui/i18n/t';
import { Text } from '@/ui/text/Text';
import { useBrandTokens } from '@/ui/theme/themeContext';
import { Box } from '@/ui/toolkit/Box';
import { TicketBusinessNoText } from '../shared/TicketBusinessNoText';
import type { BoxTransferPreview } from './boxTransferRecords';
import type { TicketBoxTransferState } from './createTicketBoxTransfer';
import { readBoxRecipient } from './parseBoxTransfer';
import { RecipientField } from './RecipientField';
import { TicketBoxTransferReceipt } from './TicketBoxTransferReceipt';
import { TransferConfirm } from './TransferConfirm';
import { useTicketBoxTransfer } from './useTicketBox';
import { WorkingRow } from './WorkingRow';

/** Gives a box away. */
export function TransferContent({ funds, boxNo }: { funds: TicketFunds; boxNo: string }) {
  const t = useT();
  const transfer = useTicketBoxTransfer(funds, boxNo);
  const { phase, intent, receipt, busy } = transfer;
  const [typed, setTyped] = useState('');
  const [isInvalid, setInvalid] = useState(false);
  // The address of a kept intent wins over the typed text, so a retry can't go to somebody else.
  // Null means that the text is no usable address.
  const recipient = intent?.recipientAddress ?? readBoxRecipient(typed);
  // What was said of one address is no answer for another.
  const preview =
    transfer.preview?.recipientAddress === recipient && !busy ? transfer.preview : null;
  const [question, ask] = useState<BoxTransferPreview | null>(null);
  // Compares the objects, not their contents: a question outlives neither a new preview nor a busy
  // phase, in which preview is null. Setting state while rendering is fine here because the
  // condition is false on the next pass.
  if (question && question !== preview) ask(null);

  const check = () => {
    Keyboard.dismiss();
    // An empty field counts as invalid too, but only once the user asks for the check, not while
    // typing.
    setInvalid(recipient === null);
    if (recipient) void transfer.prepare?.(recipient);
  };
  // Must stay below the hooks, which have to run in the same order on each render.
  if (receipt) return <TicketBoxTransferReceipt receipt={receipt} />;

  // While blocked, neither of the two main buttons is shown. Otherwise preview?.obstacle picks
  // one: null gives "continue", whereas "self", or undefined for want of a preview, gives the
  // button that checks.
  const isBlocked = phase === 'storageError' || phase === 'openingPending';
  const canRecover = intent !== null || isBlocked || phase === 'unknown';
  const note = noteKey(transfer);
  return (
    <>
      <Box className="gap-[4px]">
        <Text className="text-[16px] font-semibold leading-[22px] text-fg-primary">
          {t('ticketBoxTransfer.wholeBox')}
        </Text>
        <TicketBusinessNoText className="text-[13px] leading-[18px] text-fg-secondary">
          {boxNo}
        </TicketBusinessNoText>
        <Text size="sm" className="text-fg-secondary">
          {t('ticketBoxTransfer.rules')}
        </Text>
      </Box>
      <Card className="gap-[12px] p-[16px]">
        <RecipientField
          locked={intent?.recipientAddress}
          value={typed}
          isInvalid={isInvalid}
          disabled={busy || isBlocked}
          onChange={(text) => {
            setTyped(text);
            // The mark belongs to the text that was checked, so the first edit removes it.
            setInvalid(false);
          }}
          onDone={check}
        />
        {note ? (
          <Text
            accessibilityLiveRegion="polite"
            className="text-[13px] leading-[19px] text-fg-primary"
          >
            {t(note)}
          </Text>
        ) : null}
        {preview ? <PreviewResult preview={preview} /> : null}
        {busy ? (
          <WorkingRow
            text={t(
              phase === 'submitting'
                ? 'ticketBoxTransfer.submitting'
                : 'ticketBoxTransfer.checking',
            )}
          />
        ) : null}
        {!busy && !isBlocked && preview?.obstacle === null ? (
          <AppButton text={t('ticketBoxTransfer.continue')} onPress={() => ask(preview)} />
        ) : null}
        {!busy && !isBlocked && preview?.obstacle !== null ? (
          <AppButton
            text={t(intent ? 'ticketBoxTransfer.retryPreview' : 'ticketBoxTransfer.preview')}
            onPress={check}
          />
        ) : null}
        {phase === 'openingPending' ? (
          <AppButton
            text={t('ticketBoxTransfer.resolveOpening')}
            onPress={() => router.replace({ pathname: '/ticket/box', params: { boxNo } })}
          />
        ) : null}
        {!busy && canRecover ? (
          <AppButton
            variant="ghost"
            text={t('ticketBoxTransfer.check')}
            onPress={transfer.recover}
          />
        ) : null}
      </Card>
      <TransferConfirm
        question={question}
        onClose={() => ask(null)}
        onConfirm={(confirmed) => {
          // Closes the question before submitting, so that the dialog is gone while the transfer
          // runs. The confirmed preview is passed on as an argument and doesn't depend on this
          // state.
          ask(null);
          void transfer.submit?.(confirmed);
        }}
      />
    </>
  );
}

/**
 * The obstacle is also the ending of its message key, so each value of BOX_TRANSFER_OBSTACLES
 * needs a text under ticketBoxTransfer.reasons.
 */
function PreviewResult({ preview: { obstacle, ticketCount } }: { preview: BoxTransferPreview }) {
  const t = useT();
  const { errorAccent } = useBrandTokens();
  return (
    <Box className="gap-[4px]">
      <Text className="text-[14px] font-medium leading-[20px] text-fg-primary">
        {t('ticketBoxes.count', { count: ticketCount })}
      </Text>
      {obstacle ? (
        <Text role="alert" size="sm" style={{ color: errorAccent }}>
          {t(`ticketBoxTransfer.reasons.${obstacle}`)}
        </Text>
      ) : (
        <Text size="sm" className="text-fg-secondary">
          {t('ticketBoxTransfer.ready')}
        </Text>
      )}
    </Box>
  );
}

/**
 * Looks at ended first, because a transfer that is over leaves the phase at "editing", for which
 * the phase checks would give no note. In the phase "unknown" the intent decides: with one, the
 * outcome of a transfer is open; without one, loading has failed.
 */
function noteKey({ phase, intent, ended }: TicketBoxTransferState): MessageKey | null {
  if (ended === 'opened') return 'ticketBoxTransfer.reasons.opened';
  if (ended === 'refused') return 'ticketBoxTransfer.refused';
  if (phase === 'storageError' || phase === 'openingPending') return `ticketBoxTransfer.${phase}`;
  if (phase !== 'unknown') return null;
  return intent ? 'ticketBoxTransfer.unknown' : 'ticketBoxTransfer.loadError';
}
