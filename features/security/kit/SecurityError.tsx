/*
 * Shows a translated error in a card with a button to try again. It keeps no state: the caller
 * decides when it appears, and loading disables the button while an attempt is running.
 */
import { AppButton } from '@/ui/buttons/AppButton';
import { FieldWarning } from '@/ui/cards/FieldWarning';
import type { MessageKey } from '@/ui/i18n/messageKeys';
import { useT } from '@/ui/i18n/t';
import { SecuritySection } from './SecuritySection';

interface SecurityErrorProps {
  error: MessageKey;
  loading: boolean;
  onRetry: () => void;
}

export function SecurityError({ error, loading, onRetry }: SecurityErrorProps) {
  const t = useT();
  return (
    <SecuritySection>
      <FieldWarning>{t(error)}</FieldWarning>
      <AppButton variant="outline" text={t('common.retry')} disabled={loading} onPress={onRetry} />
    </SecuritySection>
  );
}
