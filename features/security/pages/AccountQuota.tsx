/*
 * Lists what the account has used and what it is allowed, in one section: the counters first, then
 * the usage by asset, then the limits. Plain counters are pairs of a message key and a value that
 * one function turns into rows, so another counter takes just another pair. Everything comes from
 * the controller's overview, and nothing is rendered until there is one.
 */
import '@/ui/i18n/messages/accountSecurity';
import { isSocialWalletAsset } from '@/im/model/money/socialWalletPolicy';
import { formatSocialWalletUnits } from '@/im/model/money/socialWalletUnits';
import type { MessageKey } from '@/ui/i18n/messageKeys';
import { useT } from '@/ui/i18n/t';
import { formatUtcTime } from '../kit/formatSecurityTime';
import { SecurityNote } from '../kit/SecurityNote';
import { SecuritySection } from '../kit/SecuritySection';
import { SecurityValue } from '../kit/SecurityValue';
import { useAccountSecurityController } from '../useAccountSecurityController';
import { AssetUsage } from './AssetUsage';

type Row = readonly [MessageKey, string | number | undefined];

/** How much the account may still send and claim. */
export function AccountQuota() {
  const t = useT();
  const { overview } = useAccountSecurityController();
  if (!overview) return null;
  // The record may lack usage, and the empty default then gives no asset rows. There is no such
  // default for limits, which the rows below read directly.
  const { limits, quotaResetAt, usage = [] } = overview;
  // Missing values stay in the list and reach SecurityValue as undefined. The && keeps a missing
  // reset time away from formatUtcTime.
  const used: Row[] = [
    ['accountSecurity.sendCountUsed', overview.sendCountUsed],
    ['accountSecurity.sendCountRemaining', overview.sendCountRemaining],
    ['accountSecurity.claimCountUsed', overview.claimCountUsed],
    ['accountSecurity.claimCountRemaining', overview.claimCountRemaining],
    ['accountSecurity.quotaResetAt', quotaResetAt && formatUtcTime(quotaResetAt)],
    ['accountSecurity.quotaTimezone', overview.quotaTimezone],
  ];
  const allowed: Row[] = [
    ['accountSecurity.sendPerDay', limits.sendPerDay],
    ['accountSecurity.claimPerDay', limits.claimPerDay],
    ['accountSecurity.sendPerMinute', limits.sendPerMinute],
    ['accountSecurity.claimPerMinute', limits.claimPerMinute],
  ];
  // The message key is the React key too, so it may occur only once in a list.
  const show = ([label, value]: Row) => (
    <SecurityValue key={label} label={t(label)} value={value} />
  );
  return (
    <SecuritySection title={t('accountSecurity.quota')}>
      {used.map(show)}
      {usage.map((entry) => (
        <AssetUsage key={entry.asset} usage={entry} />
      ))}
      {allowed.map(show)}
      <AssetLimits label="accountSecurity.sendAssetLimit" units={limits.sendUnitsPerDay} />
      <AssetLimits label="accountSecurity.claimAssetLimit" units={limits.claimUnitsPerDay} />
      <SecurityNote isMuted>{t('accountSecurity.quotaNotice')}</SecurityNote>
    </SecuritySection>
  );
}

interface AssetLimitsProps {
  label: MessageKey;
  /** By asset. */
  units: Readonly<Record<string, number>>;
}

/**
 * An asset that isSocialWalletAsset turns down gives no row, and its count is never formatted. The
 * counts must be whole numbers, because BigInt throws on a fraction.
 */
function AssetLimits({ label, units }: AssetLimitsProps) {
  const t = useT();
  return Object.entries(units).map(([asset, count]) =>
    isSocialWalletAsset(asset) ? (
      <SecurityValue
        key={asset}
        label={t(label, { asset })}
        value={`${formatSocialWalletUnits(BigInt(count), asset)} ${asset}`}
      />
    ) : null,
  );
}
