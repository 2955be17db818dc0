/*
 * Renders the button that confirms adding a token, in a plain and a warning form. Without a risk a
 * press calls `onAdd` directly; with one it opens a dialog, and `onAdd` runs on its confirmation.
 * Both forms carry the same `testID`, so tests find either.
 */
import ShieldAlert from 'lucide-react-native/icons/shield-alert';
import { useState } from 'react';
import { AppButton } from '@/ui/buttons/AppButton';
import { AlertModal } from '@/ui/dialogs/AlertModal';
import { useT } from '@/ui/i18n/t';
import { Icon } from '@/ui/toolkit/Icon';

interface AddTokenButtonProps {
  isRisky: boolean;
  disabled: boolean;
  loading: boolean;
  onAdd: () => void;
}

/** Asks once more before it adds a token against a warning. */
export function AddTokenButton({ isRisky, disabled, loading, onAdd }: AddTokenButtonProps) {
  const t = useT();
  // Stands before the early return because hooks must run in the same order on each render, and
  // `isRisky` may change between renders.
  const [isAsking, setIsAsking] = useState(false);
  if (!isRisky) {
    return (
      <AppButton
        testID="add-token-confirm"
        size="lg"
        text={t('common.confirm')}
        disabled={disabled}
        loading={loading}
        onPress={onAdd}
      />
    );
  }
  // `disabled` and `loading` act on the button, not on the dialog, which gets neither.
  return (
    <>
      <AppButton
        testID="add-token-confirm"
        size="lg"
        intent="danger"
        text={t('token.addRiskyToken')}
        leadingIcon={<Icon as={ShieldAlert} className="text-brand-on-gradient" />}
        disabled={disabled}
        loading={loading}
        onPress={() => setIsAsking(true)}
      />
      <AlertModal
        isOpen={isAsking}
        onClose={() => setIsAsking(false)}
        icon={ShieldAlert}
        iconColor="text-error-500"
        title={t('token.addRiskyTokenConfirmTitle')}
        message={t('token.addRiskyTokenConfirmMessage')}
        cancelText={t('token.addRiskyTokenConfirmCancel')}
        confirmText={t('token.addRiskyTokenConfirmOk')}
        confirmVariant="destructive"
        onConfirm={onAdd}
      />
    </>
  );
}
