/*
 * Draws a small centred button that asks for the next part of a list. While `loading` is set, the
 * label changes as well as the button's own loading state.
 */
import '@/ui/i18n/messages/records';
import { AppButton } from '@/ui/buttons/AppButton';
import { useT } from '@/ui/i18n/t';

interface LoadMoreTxsButtonProps {
  loading: boolean;
  onPress: () => void;
}

/** Ends a history list that goes on. */
export function LoadMoreTxsButton({ loading, onPress }: LoadMoreTxsButtonProps) {
  const t = useT();
  return (
    <AppButton
      variant="outline"
      size="sm"
      className="my-[12px] w-auto self-center"
      text={t(loading ? 'record.loadingMore' : 'record.loadMore')}
      loading={loading}
      onPress={onPress}
    />
  );
}
