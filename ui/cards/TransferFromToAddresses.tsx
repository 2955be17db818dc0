/*
 * Shows the sender and the recipient of a transfer, one above the other, beside a rail of two dots
 * joined by a dashed line. The parent works out whether each address is the user's own and passes
 * the answer to the dot and to the row, which then stand out in the accent colour. Each row can
 * copy its address.
 */
import '@/ui/i18n/messages/transferSheet';
import Copy from 'lucide-react-native/icons/copy';
import type { StyleProp, ViewStyle } from 'react-native';
import { useT } from '../i18n/t';
import { Text } from '../text/Text';
import { copyText } from '../toast/copyText';
import { Box } from '../toolkit/Box';
import { cn } from '../toolkit/cn';
import { Icon } from '../toolkit/Icon';
import { Pressable } from '../toolkit/Pressable';

interface TransferFromToAddressesProps {
  fromAddress: string;
  toAddress: string;
  fromLabel?: string;
  toLabel?: string;
  /** The user's own address, to be marked. */
  currentAddress?: string;
  className?: string;
  style?: StyleProp<ViewStyle>;
}

/** Where a transfer comes from and where it goes, in full: people compare these letter by letter. */
export function TransferFromToAddresses(props: TransferFromToAddressesProps) {
  const { fromAddress, toAddress, currentAddress } = props;
  const t = useT();
  // Case is ignored because the same hex address may be written in lower case or with checksum
  // capitals. Without a current address nothing is marked; in a transfer to oneself both ends are.
  const isMine = (address: string) =>
    Boolean(currentAddress) && address.toLowerCase() === currentAddress?.toLowerCase();
  return (
    <Box
      className={cn(
        'w-full flex-row rounded-[12px] bg-brand-cancel-surface py-[12px] pr-[8px]',
        props.className,
      )}
      style={props.style}
    >
      <Box className="w-[32px] items-center py-[6px]">
        <RailDot isMine={isMine(fromAddress)} />
        <Box className="my-[4px] w-0 flex-1 border-l border-dashed border-brand-safety-card-border" />
        <RailDot isMine={isMine(toAddress)} />
      </Box>
      <Box className="min-w-0 flex-1 gap-[8px]">
        <AddressRow
          label={props.fromLabel ?? t('token.send.senderAddress')}
          address={fromAddress}
          isMine={isMine(fromAddress)}
        />
        <AddressRow
          label={props.toLabel ?? t('token.send.recipientAddress')}
          address={toAddress}
          isMine={isMine(toAddress)}
        />
      </Box>
    </Box>
  );
}

/**
 * The user's own end is a full dot. The other has a hole 6 wide in a dot 12 wide, which leaves a
 * ring 3 wide.
 */
function RailDot({ isMine }: { isMine: boolean }) {
  return (
    <Box
      className={cn(
        'h-[12px] w-[12px] items-center justify-center rounded-full',
        isMine ? 'bg-brand-accent' : 'bg-fg-muted',
      )}
    >
      {isMine ? null : <Box className="h-[6px] w-[6px] rounded-full bg-brand-page-bg" />}
    </Box>
  );
}

interface AddressRowProps {
  label: string;
  address: string;
  isMine: boolean;
}

/**
 * The label goes into the copy button's name too, so that a screen reader can tell the two buttons
 * apart: 'Copy Recipient address'. The button is 24 high, and the hit slop of 8 on each side makes
 * it 40 to the touch. What is copied is the full address, without the label or the mark.
 */
function AddressRow({ label, address, isMine }: AddressRowProps) {
  const t = useT();
  return (
    <Box className="gap-[2px]">
      <Box className="min-h-[24px] flex-row items-center justify-between">
        <Text size="sm" className="min-w-0 flex-1 text-fg-muted">
          {label}
          {isMine ? (
            <Text size="sm" className="text-brand-accent">
              {` (${t('record.myAddress')})`}
            </Text>
          ) : null}
        </Text>
        <Pressable
          accessibilityLabel={`${t('common.copy')} ${label}`}
          hitSlop={8}
          onPress={() => void copyText(address)}
          className="h-[24px] w-[40px] items-center justify-center active:opacity-70"
        >
          <Icon as={Copy} size={13} className="text-fg-secondary" />
        </Pressable>
      </Box>
      <Text
        selectable
        size={isMine ? 'sm' : 'xs'}
        className={isMine ? 'font-semibold text-brand-accent' : 'text-fg-primary'}
      >
        {address}
      </Text>
    </Box>
  );
}
