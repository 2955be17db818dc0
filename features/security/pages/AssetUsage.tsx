/*
 * Shows how much of one asset was used and how much is left, for sending and for claiming,
 * followed by the reasons that restrict either. The amounts are printed as the record has them,
 * with the asset after them; unlike the limits in AccountQuota, they aren't converted from units
 * here.
 */
import '@/ui/i18n/messages/accountSecurity';
import type { MessageKey } from '@/ui/i18n/messageKeys';
import { useT } from '@/ui/i18n/t';
import { SecurityNote } from '../kit/SecurityNote';
import { SecurityHeading } from '../kit/SecuritySection';
import { SecurityValue } from '../kit/SecurityValue';
import { useCodeName } from '../kit/useCodeName';
import type { SecurityUsage } from '../records/securityOverview';

export function AssetUsage({ usage }: { usage: SecurityUsage }) {
  const t = useT();
  const { asset } = usage;
  return (
    <>
      <SecurityHeading>{asset}</SecurityHeading>
      <SecurityValue
        label={t('accountSecurity.sendAssetUsed')}
        value={`${usage.sendUsed} ${asset}`}
      />
      <SecurityValue
        label={t('accountSecurity.sendAssetRemaining')}
        value={`${usage.sendRemaining} ${asset}`}
      />
      <SecurityValue
        label={t('accountSecurity.claimAssetUsed')}
        value={`${usage.claimUsed} ${asset}`}
      />
      <SecurityValue
        label={t('accountSecurity.claimAssetRemaining')}
        value={`${usage.claimRemaining} ${asset}`}
      />
      <Restrictions
        label="accountSecurity.usageSendRestriction"
        reasons={usage.sendPermission.reasons}
      />
      <Restrictions
        label="accountSecurity.usageClaimRestriction"
        reasons={usage.claimPermission.reasons}
      />
    </>
  );
}

/**
 * An empty list renders nothing. The reason is the React key, so it may occur only once in a list,
 * while the label tells the two lists apart if both hold the same reason.
 */
function Restrictions({ label, reasons }: { label: MessageKey; reasons: readonly string[] }) {
  const t = useT();
  const nameOf = useCodeName();
  return reasons.map((reason) => (
    <SecurityNote key={reason} isMuted>
      {`${t(label)}: ${nameOf('accountSecurity.reason_', reason)}`}
    </SecurityNote>
  ));
}
