/*
 * Asks for confirmation in a dialog that is open while a change is given, with a warning that fits
 * the consequence. It holds no state: the parent owns the change and clears it in `onClose`.
 */
import '@/ui/i18n/messages/deviceTrust';
import type { DeviceTrustView } from '@/api/wallet-core/deviceTrustView';
import type { MessageKey } from '@/ui/i18n/messageKeys';
import { useT } from '@/ui/i18n/t';
import { ConfirmModal } from '@/ui/modal/ConfirmModal';
import { Text } from '@/ui/text/Text';
import { Box } from '@/ui/toolkit/Box';
import { SecurityNote } from '../kit/SecurityNote';
import type { DeviceTrustAction } from './deviceTrustChallenge';

export interface TrustChange {
  device: DeviceTrustView;
  action: DeviceTrustAction;
}

interface TrustQuestionProps {
  /** Null while nothing is asked. */
  change: TrustChange | null;
  /**
   * Confirming and closing are both ignored meanwhile.
   */
  busy: boolean;
  onClose: () => void;
  onConfirm: (change: TrustChange) => void;
}

/** Asks before an installation is trusted or revoked. */
export function TrustQuestion({ change, busy, onClose, onConfirm }: TrustQuestionProps) {
  const t = useT();
  const confirm = () => {
    if (busy || !change) return;
    // The question closes first, so that it is out of the way when the change asks for
    // authorization. `change` is this render's value and stays usable after the parent has cleared
    // its own.
    onClose();
    onConfirm(change);
  };
  return (
    <ConfirmModal
      title={t(change?.action === 'trust' ? 'deviceTrust.bind' : 'deviceTrust.revoke')}
      isOpen={change !== null}
      isDisabled={busy}
      onClose={() => {
        if (!busy) onClose();
      }}
      onConfirm={confirm}
    >
      {change ? (
        <Box className="gap-[12px]">
          <SecurityNote>{t(describeConsequence(change))}</SecurityNote>
          <Text className="text-fg-primary web:break-words">
            {`${change.device.deviceName} · ${change.device.deviceId}`}
          </Text>
        </Box>
      ) : null}
    </ConfirmModal>
  );
}

/**
 * Revoking the current installation has a warning of its own, because it ends the very session
 * that asks.
 */
function describeConsequence({ device, action }: TrustChange): MessageKey {
  if (action === 'trust') return 'deviceTrust.bindWarning';
  return device.current ? 'deviceTrust.revokeCurrentWarning' : 'deviceTrust.revokeWarning';
}
