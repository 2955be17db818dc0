/*
 * Draws the on-chain actions as round icons. Three actions share the width equally; five, as with
 * the platform open, exceed `ROW_LENGTH` and don't.
 */
import type { ComponentProps } from 'react';
import { TicketAssetActions } from '@/features/ticket/TicketAssetActions';
import { ASSET_HOME_SIDE_GAP } from '../look/assetHomeStyles';

/** What fits without scrolling. */
const ROW_LENGTH = 4;

type QuickActionsProps = Pick<ComponentProps<typeof TicketAssetActions>, 'actions'>;

export function QuickActions({ actions }: QuickActionsProps) {
  return (
    <TicketAssetActions
      actions={actions}
      roundIcons
      showScrollHint
      equalWidth={actions.length <= ROW_LENGTH}
      sideGap={ASSET_HOME_SIDE_GAP}
    />
  );
}
