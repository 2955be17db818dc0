/*
 * Draws the two accounts of a transfer one above the other, with a switch beside them. The
 * direction is a single flag owned by the parent: the switch only reports the wish to reverse, and
 * both rows change when the new flag comes down.
 */
import { Card } from '@/ui/cards/Card';
import { useT } from '@/ui/i18n/t';
import { Text } from '@/ui/text/Text';
import { Box } from '@/ui/toolkit/Box';
import { useTicketTheme } from '../shared/useTicketTheme';
import { DirectionSwitch } from './DirectionSwitch';
import { transferEnds } from './transferEnds';

interface TransferAccountsProps {
  outgoing: boolean;
  disabled: boolean;
  onReverse: () => void;
}

/** From where to where the money goes, and the button that turns it round. */
export function TransferAccounts({ outgoing, disabled, onReverse }: TransferAccountsProps) {
  const { border } = useTicketTheme();
  return (
    <Card className="flex-row items-center gap-[12px] p-[16px]">
      <Box className="min-w-0 flex-1 gap-[16px]">
        <AccountRow end="from" outgoing={outgoing} />
        <Box className="border-t-hairline" style={{ borderColor: border }} />
        <AccountRow end="to" outgoing={outgoing} />
      </Box>
      <DirectionSwitch outgoing={outgoing} disabled={disabled} onReverse={onReverse} />
    </Card>
  );
}

function AccountRow({ end, outgoing }: { end: 'from' | 'to'; outgoing: boolean }) {
  const t = useT();
  // Each row works out both ends from the same flag and picks its own, so the rows can't disagree.
  // The account name is used for two message keys, its title and its hint, and both must exist.
  const account = transferEnds(outgoing)[end];
  return (
    <Box className="gap-[2px]">
      <Text size="xs" className="text-fg-secondary">
        {t(`ticketTransfer.${end}`)}
      </Text>
      <Text className="text-[16px] font-semibold leading-[22px] text-fg-primary">
        {t(`ticketTransfer.${account}`)}
      </Text>
      <Text size="xs" className="text-fg-secondary">
        {t(`ticketTransfer.${account}Hint`)}
      </Text>
    </Box>
  );
}
