/*
 * Marks a row whose transaction failed or has not ended yet, in a colour to match.
 */
import { TxStatus } from '@/config/network';
import { useT } from '@/ui/i18n/t';
import { Text } from '@/ui/text/Text';
import { Box } from '@/ui/toolkit/Box';
import { cn } from '@/ui/toolkit/cn';
import { getTxStatusKey } from './describeTx';

/** Draws nothing for a transaction that is over and done. */
export function TxStatusBadge({ status }: { status: TxStatus }) {
  // Hooks must run in the same order at each render, so this stays above the early return.
  const t = useT();
  const key = getTxStatusKey(status);
  if (!key) return null;
  // What has a key but has not failed is still pending, hence the warning colour.
  const hasFailed = status === TxStatus.FAILED;
  return (
    <Box
      className={cn(
        'shrink-0 rounded-full border px-[6px] py-[1px]',
        hasFailed ? 'border-error-500' : 'border-brand-warning-text',
      )}
    >
      <Text size="2xs" className={hasFailed ? 'text-error-500' : 'text-brand-warning-text'}>
        {t(key)}
      </Text>
    </Box>
  );
}
