/*
 * Draws an icon button that writes an address to the clipboard. The hook useCopiedMark holds what
 * was copied, and the icon and its colour follow from whether it holds anything.
 */
import Check from 'lucide-react-native/icons/check';
import Copy from 'lucide-react-native/icons/copy';
import { clipboard } from '@/platform/clipboard/clipboard';
import { useT } from '@/ui/i18n/t';
import { useBrandTokens, useTextTokens } from '@/ui/theme/themeContext';
import { Icon } from '@/ui/toolkit/Icon';
import { Pressable } from '@/ui/toolkit/Pressable';
import { useCopiedMark } from './useCopiedMark';

/** Shows a check mark for a moment; a phone that refuses leaves it as it is. */
export function CopyAddressButton({ address }: { address: string }) {
  // With an empty address the button is disabled, and trim() removes the space left after the word
  // for copying.
  const t = useT();
  const { safetyAccent } = useBrandTokens();
  const { secondary } = useTextTokens();
  const { copiedText, markCopied } = useCopiedMark();
  const isCopied = copiedText !== null;
  // The mark waits until the write has succeeded. The second handler swallows a refusal, which
  // would otherwise end as an unhandled rejection.
  const copy = () => {
    clipboard.write(address).then(
      () => markCopied(address),
      () => undefined,
    );
  };
  return (
    <Pressable
      accessibilityLabel={`${t('common.copy')} ${address}`.trim()}
      disabled={address === ''}
      className="min-h-[44px] w-[44px] items-center justify-center active:opacity-70 disabled:opacity-45"
      onPress={copy}
    >
      <Icon as={isCopied ? Check : Copy} size={15} color={isCopied ? safetyAccent : secondary} />
    </Pressable>
  );
}
