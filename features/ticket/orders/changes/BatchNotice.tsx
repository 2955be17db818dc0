/*
 * Turns the state of a batch cancellation into a notice with a title, counts per outcome and the
 * actions that fit the moment. Pausing and checking go straight to the `batch` object, while
 * reviewing and dismissing go to the parent, which owns the dialogs. The counts come from the
 * loaded page's summary, so they are missing until there is a page.
 */
import { StyleSheet } from 'react-native';
import { useT } from '@/ui/i18n/t';
import { Text } from '@/ui/text/Text';
import { useBrandTokens } from '@/ui/theme/themeContext';
import { Box } from '@/ui/toolkit/Box';
import type { TicketCancelBatch, TicketCancelBatchPage } from '../../shared/marketState';
import { useTicketMarketTheme } from '../../shared/useTicketMarketTheme';
import { ChangeAction, ChangeNotice } from './ChangeNotice';
import { BATCH_OUTCOMES } from './parseTicketCancelBatch';

interface BatchNoticeProps {
  batch: TicketCancelBatch;
  /**
   * Called for the first review and for resuming alike; just the label of the action differs.
   */
  onReview: () => void;
  onDismiss: () => void;
}

/** How far a batch has got, and what can be done with it. */
export function BatchNotice({ batch, onReview, onDismiss }: BatchNoticeProps) {
  const { phase, intent, page, busy, canConfirm } = batch;
  const t = useT();
  // These phases leave nothing to report or decide. Every other phase gets a notice, so a new
  // phase also needs a text under `ticketBatch.phases`.
  if (phase === 'ready' || phase === 'loading' || phase === 'settled') return null;
  // Splits `unknown` in two. Without a confirmed intent it is the preparation whose result is
  // open; with a confirmed one the title is the general text `ticketBatch.phases.unknown`.
  const isUnprepared = phase === 'unknown' && !intent?.confirmed;
  // An unconfirmed batch can be dropped at once. A confirmed one has to have no active orders
  // left, and without a page the comparison is `undefined === 0`, which is false, so it stays
  // until its counts are known.
  const canDismiss = intent !== null && (!intent.confirmed || page?.summary.active === 0);
  // While busy the one possible action is a pause, and that only during `executing`. In other busy
  // phases the expression gives `false`, which makes `ChangeNotice` leave out the row of actions.
  return (
    <ChangeNotice
      title={t(isUnprepared ? 'ticketBatch.prepareUnknown' : `ticketBatch.phases.${phase}`)}
      busy={busy}
      actions={
        busy ? (
          phase === 'executing' && (
            <ChangeAction text={t('ticketBatch.pause')} onPress={batch.pause} />
          )
        ) : (
          <>
            <ChangeAction text={t('ticketCancel.check')} onPress={batch.recover} />
            {canConfirm ? (
              <ChangeAction
                text={t(intent?.confirmed ? 'ticketBatch.resume' : 'ticketBatch.review')}
                onPress={onReview}
              />
            ) : null}
            {canDismiss ? <ChangeAction text={t('common.cancel')} onPress={onDismiss} /> : null}
          </>
        )
      }
    >
      {page ? <BatchCounts page={page} /> : null}
    </ChangeNotice>
  );
}

function BatchCounts({ page: { side, total, summary } }: { page: TicketCancelBatchPage }) {
  const t = useT();
  const brand = useBrandTokens();
  const theme = useTicketMarketTheme();
  // `canceled` shows even at zero, so progress has a fixed place; the other outcomes appear once
  // they count something. With canceled 0 and unavailable 1, for instance, both are listed.
  const outcomes = BATCH_OUTCOMES.filter((name) => name === 'canceled' || summary[name] > 0);
  return (
    <>
      <Text className="text-[12px] leading-[17px]" style={{ color: theme.secondary }}>
        {t('ticketBatch.scope', { side: t(`ticketBatch.sides.${side}`), total })}
      </Text>
      <Box className="flex-row flex-wrap gap-x-[20px] gap-y-[6px]">
        {outcomes.map((outcome) => (
          <Box key={outcome}>
            <Text
              className="text-[15px] font-semibold leading-[20px]"
              style={[
                styles.count,
                { color: outcome === 'unavailable' ? brand.errorAccent : theme.primary },
              ]}
            >
              {summary[outcome]}
            </Text>
            <Text className="text-[11px] leading-[15px]" style={{ color: theme.secondary }}>
              {t(`ticketBatch.outcomes.${outcome}`)}
            </Text>
          </Box>
        ))}
      </Box>
    </>
  );
}

/**
 * Digits of equal width keep the numbers from shifting sideways as they rise.
 */
const styles = StyleSheet.create({ count: { fontVariant: ['tabular-nums'] } });
