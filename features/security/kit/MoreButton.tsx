/*
 * Offers the next page of a list and hands its cursor back to the caller; without a cursor it
 * renders nothing, and while a page loads it can't be pressed, so the same page isn't asked for
 * twice.
 */
import '@/ui/i18n/messages/accountSecurity';
import { AppButton } from '@/ui/buttons/AppButton';
import { useT } from '@/ui/i18n/t';

interface MoreButtonProps {
  /** "" after the last page of the list. */
  nextCursor: string;
  loading: boolean;
  onPress: (cursor: string) => void;
}

export function MoreButton({ nextCursor, loading, onPress }: MoreButtonProps) {
  const t = useT();
  if (!nextCursor) return null;
  return (
    <AppButton
      variant="outline"
      text={t('accountSecurity.more')}
      disabled={loading}
      onPress={() => onPress(nextCursor)}
    />
  );
}
