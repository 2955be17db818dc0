import { GROUP_LIFECYCLE_ENABLED } from '@/config/messaging';
import { useT } from '@/ui/i18n/t';
import { GovernanceNotice } from '../../../chat-kit/GovernanceNotice';

/** In place of what the user may not do, or this build doesn't offer. */
export function LifecycleRestriction() {
  const t = useT();
  return (
    <GovernanceNotice
      message={t(
        GROUP_LIFECYCLE_ENABLED
          ? 'imGovernance.restricted'
          : 'imGovernance.errors.GOV_FEATURE_DISABLED',
      )}
    />
  );
}
