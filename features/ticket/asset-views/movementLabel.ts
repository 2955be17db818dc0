import { i18n } from '@/ui/i18n/i18n';
import type { Translate } from '@/ui/i18n/t';
import type { TicketActivityAsset, TicketAssetMovement } from '../assets/ticketAssetActivities';

/** The service may name kinds that this version has no text for: they get a general one. */
export function movementLabel(
  { kind, change }: TicketAssetMovement,
  asset: TicketActivityAsset,
  t: Translate,
): string {
  if (asset !== 'pts') return findText(`activityKinds.${kind}`) ?? t('ticketAssets.assetMovement');
  return (
    findText(`ptsActivityKinds.${kind}`) ??
    findText(`activityKinds.${kind}`) ??
    t(change.startsWith('-') ? 'ticketAssets.ptsOtherDebit' : 'ticketAssets.ptsOtherCredit')
  );
}

function findText(name: string): string | null {
  const key = `ticketAssets.${name}`;
  return i18n.exists(key) ? i18n.t(key) : null;
}
