/*
 * Spells out the transaction behind a quote, one line of text per detail, so that the user can
 * recognise it before replacing it. A missing recipient is shown as a dash.
 */
import { formatEther } from 'viem';
import { useT } from '@/ui/i18n/t';
import { Text } from '@/ui/text/Text';
import type { EvmRecoveryQuote } from '@/wallet/stuck-payments/recoveryQuote';

/**
 * Counts characters, the `0x` prefix included, so 64 hex digits (32 bytes) stay visible.
 */
const SHOWN_INPUT_LENGTH = 66;

/** The transaction that a quote would replace. */
export function StuckTransaction({ quote }: { quote: EvmRecoveryQuote }) {
  const t = useT();
  const { to, value, input } = quote.original;
  const shownInput = input === '0x' ? t('automaticRecovery.inputEmpty') : cutInput(input);
  return (
    <>
      <Detail selectable>{`${t('automaticRecovery.originalHash')} ${quote.txHash}`}</Detail>
      <Detail selectable>{`${t('automaticRecovery.recipient')} ${to ?? '—'}`}</Detail>
      <Detail>
        {`${t('automaticRecovery.value')} ${formatEther(value)} ${quote.nativeSymbol}`}
      </Detail>
      <Detail selectable>{`${t('automaticRecovery.input')} ${shownInput}`}</Detail>
    </>
  );
}

function Detail({ selectable, children }: { selectable?: boolean; children: string }) {
  return (
    <Text size="sm" selectable={selectable} className="text-fg-primary">
      {children}
    </Text>
  );
}

function cutInput(input: string): string {
  // An input of exactly 66 characters stays whole; one of 138 keeps its first 66 and gains an
  // ellipsis.
  return input.length > SHOWN_INPUT_LENGTH ? `${input.slice(0, SHOWN_INPUT_LENGTH)}…` : input;
}
