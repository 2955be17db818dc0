/*
 * Shows an order request that is still unsettled and offers the ways to settle it. The placement
 * controller drives it: the phase decides whether there is a notice, the intent and the order fill
 * its two blocks, and `busy` replaces the actions with a spinner. Checking again and closing go
 * straight to the controller, while a retry goes back to the parent. Closing has to be confirmed
 * first.
 */
import { useState } from 'react';
import { AppButton } from '@/ui/buttons/AppButton';
import type { MessageKey } from '@/ui/i18n/messageKeys';
import { useT } from '@/ui/i18n/t';
import { ConfirmModal } from '@/ui/modal/ConfirmModal';
import { Text } from '@/ui/text/Text';
import { useBrandTokens } from '@/ui/theme/themeContext';
import { Box } from '@/ui/toolkit/Box';
import { Spinner } from '@/ui/toolkit/Spinner';
import type { TicketOrderIntent } from '../shared/orderDraft';
import type { TicketOrder } from '../shared/orderRecords';
import { TicketBusinessNoText } from '../shared/TicketBusinessNoText';
import { useTicketMarketTheme } from '../shared/useTicketMarketTheme';
import type { TicketOrderPlacementController } from './useTicketOrderPlacement';

interface TicketOrderRequestNoticeProps {
  placement: TicketOrderPlacementController;
  onRetry: () => void;
  /** Another agreement is in force than the one that the user ordered under. */
  agreementChanged: boolean;
}

/** A request whose outcome isn't known yet, and what the user can do about it. */
export function TicketOrderRequestNotice(props: TicketOrderRequestNoticeProps) {
  const { placement, onRetry, agreementChanged } = props;
  const { phase, intent, order, busy } = placement;
  const t = useT();
  const theme = useTicketMarketTheme();
  // With 'loading' and no intent there is nothing to tell yet. A storage error is shown even
  // without an intent.
  if (phase === 'ready' || phase === 'confirmed' || (phase === 'loading' && !intent)) return null;
  // An intent that names no agreement is barred as well, even if `agreementChanged` is false. The
  // line about it appears only in the 'unknown' phase, and not once closing has been asked for.
  const isBarred = intent !== null && (intent.agreementRef === null || agreementChanged);
  return (
    <Box
      className="gap-[8px] rounded-[12px] border-hairline p-[10px]"
      style={{ borderColor: theme.border, backgroundColor: theme.surfaceMuted }}
    >
      <Box className="flex-row items-center gap-[6px]">
        {busy ? <Spinner size="small" /> : null}
        <Text
          className="min-w-0 shrink text-[13px] font-semibold leading-[18px]"
          style={{ color: theme.primary }}
        >
          {t('ticketPlacement.pending')}
        </Text>
      </Box>
      {intent ? <RequestedOrder intent={intent} /> : null}
      {order ? <KnownOrder order={order} /> : null}
      <Text
        accessibilityLiveRegion="polite"
        className="text-[12px] leading-[17px]"
        style={{ color: theme.secondary }}
      >
        {t(chooseStatus(placement))}
      </Text>
      {phase === 'unknown' && !intent?.closing && isBarred ? (
        <Line>{t('ticketPlacement.agreementChanged')}</Line>
      ) : null}
      {busy ? null : <Actions placement={placement} onRetry={onRetry} />}
    </Box>
  );
}

/**
 * The order of the checks is the order of precedence. A storage error is told even while busy, and
 * 'checking' hides whether the request is being closed.
 */
function chooseStatus({ phase, intent, busy }: TicketOrderPlacementController): MessageKey {
  if (phase === 'storageError') return 'ticketPlacement.storageError';
  if (busy) return 'ticketPlacement.checking';
  return intent?.closing ? 'ticketPlacement.closingUnknown' : 'ticketPlacement.unknown';
}

/**
 * What the user asked for, taken from the intent alone, so it can be shown before the market has
 * told anything. A market buy of '10' with a `maxPay` of '20.5' gives four lines: side and type,
 * quantity, market price, budget. For other orders the budget line is left out.
 */
function RequestedOrder({ intent }: { intent: TicketOrderIntent }) {
  const { side, type, price, quantity, maxPay } = intent;
  const t = useT();
  const brand = useBrandTokens();
  return (
    <Box className="gap-[2px]">
      <Line color={side === 'buy' ? brand.safetyAccent : brand.errorAccent}>
        {`${t(`ticketTrade.${side}`)} · ${t(`ticketTrade.types.${type}`)}`}
      </Line>
      <Line>{t('ticketPlacement.quantity', { value: quantity })}</Line>
      <Line>
        {price === null
          ? t('ticketOrder.marketPrice')
          : t('ticketPlacement.price', { value: price })}
      </Line>
      {side === 'buy' && type === 'market' ? (
        <Line>
          {maxPay === null
            ? t('ticketPlacement.budgetUnavailable')
            : t('ticketPlacement.budget', { value: maxPay })}
        </Line>
      ) : null}
    </Box>
  );
}

/**
 * What is known of the order itself. Its filled and remaining quantities come from the record and
 * aren't worked out from the intent.
 */
function KnownOrder({ order }: { order: TicketOrder }) {
  const { id, status, filledQuantity, remainingQuantity } = order;
  const t = useT();
  return (
    <Box className="gap-[2px]">
      <TicketBusinessNoText size="xs">{id}</TicketBusinessNoText>
      <Line>{t(`ticketTrade.statuses.${status}`)}</Line>
      <Line>
        {t('ticketPlacement.fill', { filled: filledQuantity, remaining: remainingQuantity })}
      </Line>
    </Box>
  );
}

function Actions({ placement, onRetry }: Omit<TicketOrderRequestNoticeProps, 'agreementChanged'>) {
  // Checking again is offered whenever the actions are shown. Whether a retry is possible is left
  // to the controller.
  const { phase, intent, canRetry, recover, close } = placement;
  const t = useT();
  // Says only whether the dialog is open; `intent.closing` says that closing has been asked for
  // before. The state is lost whenever the actions give way to `busy`, so the dialog starts out
  // shut again.
  const [isClosing, setClosing] = useState(false);
  // Closing needs the id of the request, hence the check for an intent. It also lets the compiler
  // know that `intent` isn't null in the branch below.
  const canClose = phase === 'unknown' && intent !== null;
  // When an earlier attempt to close has no known outcome, the same button offers to repeat it.
  const closeText = intent?.closing ? 'retryCloseShort' : 'closeShort';
  return (
    <Box className="gap-[6px]">
      <Action text={t('ticketPlacement.checkShort')} onPress={recover} />
      {canRetry ? <Action text={t('ticketPlacement.retryShort')} onPress={onRetry} /> : null}
      {canClose ? (
        <>
          <Action text={t(`ticketPlacement.${closeText}`)} onPress={() => setClosing(true)} />
          <ConfirmModal
            title={t('ticketPlacement.close')}
            isOpen={isClosing}
            onClose={() => setClosing(false)}
            onConfirm={() => {
              setClosing(false);
              // Reached only through the confirmation; dismissing the dialog leaves the request as
              // it is.
              close(intent.requestId);
            }}
          >
            <Text className="text-[14px] leading-[21px]">{t('ticketPlacement.closeHint')}</Text>
          </ConfirmModal>
        </>
      ) : null}
    </Box>
  );
}

function Action({ text, onPress }: { text: string; onPress: () => void }) {
  return <AppButton variant="ghost" size="sm" text={text} onPress={onPress} />;
}

/**
 * Takes the primary color unless given one, as the line with side and type is.
 */
function Line({ color, children }: { color?: string; children: string }) {
  const theme = useTicketMarketTheme();
  return (
    <Text className="text-[12px] leading-[17px]" style={{ color: color ?? theme.primary }}>
      {children}
    </Text>
  );
}
