/*
 * Renders the address as selectable text, under a row with the token symbol, the network name and
 * a copy button. It keeps no state: the parent passes in the texts, does the copying and says when
 * a picture is being taken.
 */
import Copy from 'lucide-react-native/icons/copy';
import { Card } from '@/ui/cards/Card';
import { useT } from '@/ui/i18n/t';
import { Text } from '@/ui/text/Text';
import { Box } from '@/ui/toolkit/Box';
import { Icon } from '@/ui/toolkit/Icon';
import { Pressable } from '@/ui/toolkit/Pressable';

interface ReceiveAddressCardProps {
  address: string;
  networkName: string;
  /**
   * Like the network name, an empty symbol leaves out its label, not the row.
   */
  tokenSymbol: string;
  /** Leaves the copy button out of the picture. */
  isCapturing: boolean;
  onCopy: () => void;
}

export function ReceiveAddressCard(props: ReceiveAddressCardProps) {
  const { address, networkName, tokenSymbol, isCapturing, onCopy } = props;
  const t = useT();
  // The row is at least 44 high, which is the height of the copy button. The card therefore
  // doesn't shrink when the button goes away for the picture.
  return (
    <Card className="gap-[8px] bg-brand-safety-card-surface p-[14px]">
      <Box className="min-h-[44px] flex-row items-center gap-[8px]">
        <Box className="flex-1 flex-row flex-wrap items-center gap-[8px]">
          {tokenSymbol ? (
            <Text className="font-semibold text-fg-primary">{tokenSymbol}</Text>
          ) : null}
          {networkName ? (
            <Text
              size="xs"
              className="rounded-full bg-background-0 px-[10px] py-[4px] font-medium text-fg-secondary"
            >
              {networkName}
            </Text>
          ) : null}
        </Box>
        {isCapturing ? null : (
          <Pressable
            testID="receive-copy-address"
            accessibilityLabel={t('receive.copyAddress')}
            onPress={onCopy}
            className="h-[44px] w-[44px] items-center justify-center active:opacity-70"
          >
            <Icon as={Copy} size={20} className="text-brand-accent" />
          </Pressable>
        )}
      </Box>
      <Text selectable className="font-mono text-sm text-fg-primary">
        {address}
      </Text>
    </Card>
  );
}
