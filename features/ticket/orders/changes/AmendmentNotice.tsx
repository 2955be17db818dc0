/*
 * Tells the user that a price change is still open and offers to check it or send it again. It
 * keeps no state: the `amendment` object supplies the phase and both actions, and `ChangeNotice`
 * does the layout.
 */
import { useT } from '@/ui/i18n/t';
import { Text } from '@/ui/text/Text';
import type { TicketAmendment } from '../../shared/marketState';
import { useTicketMarketTheme } from '../../shared/useTicketMarketTheme';
import { ChangeAction, ChangeNotice } from './ChangeNotice';

/** A new price that the market hasn't confirmed yet. */
export function AmendmentNotice({ amendment }: { amendment: TicketAmendment }) {
  const { phase, intent, busy, recover, retry } = amendment;
  const t = useT();
  const theme = useTicketMarketTheme();
  // An intent is enough to show the notice in any phase. The phase `unknown` shows it even without
  // an intent, and then the line with the pending price is left out.
  if (!intent && phase !== 'unknown') return null;
  return (
    <ChangeNotice
      title={t(busy ? 'ticketAmend.checking' : 'ticketAmend.unknown')}
      busy={busy}
      actions={
        busy ? null : (
          <>
            <ChangeAction text={t('ticketAmend.check')} onPress={recover} />
            <ChangeAction text={t('ticketAmend.retry')} onPress={retry} />
          </>
        )
      }
    >
      {intent ? (
        <Text className="text-[12px] leading-[17px]" style={{ color: theme.secondary }}>
          {t('ticketAmend.pendingPrice', { price: intent.price })}
        </Text>
      ) : null}
    </ChangeNotice>
  );
}
