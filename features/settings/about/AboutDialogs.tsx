/*
 * Connects the state of the two About hooks to dialogs. The hooks own the open flags and handlers
 * and these components keep no state, so a dialog opens or closes only when its hook changes. The
 * hooks are imported as types, just to name the shape of their results.
 */
import { OtaUpdateModal } from '@/features/client-platform/OtaUpdateModal';
import { PackageUpdateModal } from '@/features/client-platform/PackageUpdateModal';
import { AlertModal } from '@/ui/dialogs/AlertModal';
import { MessageModal } from '@/ui/dialogs/MessageModal';
import { PasswordModal } from '@/ui/dialogs/PasswordModal';
import { useT } from '@/ui/i18n/t';
import type { useDeveloperUnlock } from './useDeveloperUnlock';
import type { useManualUpdate } from './useManualUpdate';

/**
 * The password prompt stays open behind a refusal, because a wrong password sets isRefused and
 * leaves isAsking alone. Dismissing the message therefore returns the user to the prompt.
 */
export function DeveloperUnlockDialogs({
  unlock,
}: {
  unlock: ReturnType<typeof useDeveloperUnlock>;
}) {
  const t = useT();
  return (
    <>
      <PasswordModal
        isOpen={unlock.isAsking}
        onClose={unlock.close}
        onConfirm={unlock.submit}
        title={t('config.developerOptions')}
        inputLabel={t('config.aiTradingBetaPassword')}
        placeholder={t('config.aiTradingBetaPasswordPlaceholder')}
        showCloseButton
        preventBackdropClose
      />
      <MessageModal
        isOpen={unlock.isRefused}
        onClose={unlock.dismissRefusal}
        title={t('common.tip')}
        message={t('config.aiTradingBetaInvalidPassword')}
      />
    </>
  );
}

/**
 * The package dialog is mounted only while a package is on offer. Closing it records the version
 * as put off, while completing the update just clears the offer.
 */
export function ManualUpdateDialogs({ update }: { update: ReturnType<typeof useManualUpdate> }) {
  const t = useT();
  const hasFailed = update.result === 'failed';
  return (
    <>
      {update.offeredPackage ? (
        <PackageUpdateModal
          visible
          versionInfo={update.offeredPackage}
          onClose={update.putOffPackage}
          onUpdateComplete={update.closePackage}
        />
      ) : null}
      <AlertModal
        isOpen={update.result !== null}
        onClose={update.dismissResult}
        title={t(hasFailed ? 'config.updateCheckFailed' : 'config.alreadyNew')}
        message={t(hasFailed ? 'config.updateCheckFailedDesc' : 'config.alreadyNewDesc')}
      />
      <OtaUpdateModal {...update.ota} />
    </>
  );
}
