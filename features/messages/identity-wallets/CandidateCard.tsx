/*
 * Draws one wallet account as a button with its names, its full address and a label for linking.
 * It starts nothing by itself: the press goes to the parent, which can ask for confirmation first.
 */
import type { ImIdentityCandidate } from '@/im/session/identity/candidates';
import { useT } from '@/ui/i18n/t';
import { Text } from '@/ui/text/Text';
import { cn } from '@/ui/toolkit/cn';
import { Pressable } from '@/ui/toolkit/Pressable';

interface CandidateCardProps {
  candidate: ImIdentityCandidate;
  /**
   * Both blocks the press and fades the card, for instance while another proof is being verified.
   */
  disabled: boolean;
  onPress: () => void;
}

/** A wallet of this phone that the identity could get. */
export function CandidateCard({ candidate, disabled, onPress }: CandidateCardProps) {
  // Both names are shown because one wallet can hold several accounts.
  const { account, wallet } = candidate;
  const t = useT();
  return (
    <Pressable
      accessibilityRole="button"
      disabled={disabled}
      className={cn(
        'gap-[4px] rounded-[16px] bg-brand-action-surface p-[14px] active:opacity-70',
        disabled && 'opacity-50',
      )}
      onPress={onPress}
    >
      <Text numberOfLines={1} className="font-semibold">
        {wallet.name} · {account.name}
      </Text>
      <Text size="sm" className="text-fg-secondary">
        {account.address}
      </Text>
      <Text size="sm" className="font-semibold text-brand-accent">
        {t('social.identityWalletsBind')}
      </Text>
    </Pressable>
  );
}
