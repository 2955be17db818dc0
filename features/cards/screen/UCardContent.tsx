/*
 * Puts together the card page of one funds account. UCardContent sets up the controller, the page
 * state, the history and the design sheets, then gives the same objects to Body, inside the scroll
 * view, and to UCardSheets, beside it. Body picks the content in a fixed order: receipt,
 * referrals, the order lists, then the steps of a reservation. Requests for terms or fees travel
 * from Body up to UCardContent, which holds their state, and from there down to the sheets.
 */
import { router, useIsFocused } from 'expo-router';
import { useEffect, useRef, useState } from 'react';
import { ScrollView } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { TicketFundsAccess } from '@/payments/funds/TicketFundsAccess';
import type { TicketFundsController } from '@/payments/funds/ticketFunds';
import { useT } from '@/ui/i18n/t';
import { FloatingPageHeader } from '@/ui/rows/FloatingPageHeader';
import { getSystemBottomInset } from '@/ui/sheet/bottomInsets';
import { Text } from '@/ui/text/Text';
import { Box } from '@/ui/toolkit/Box';
import { useDismissRequests } from '@/ui/toolkit/layers/useDismissRequests';
import { useUCardReducedMotion } from '../art/useUCardReducedMotion';
import type { UCardController } from '../controller/ucardController';
import { useUCard } from '../controller/useUCard';
import { type DesignSheets, useDesignSheets } from '../design/useDesignSheets';
import { UCardOrderHistory } from '../history/UCardOrderHistory';
import { type UCardOrderHistoryState, useUCardOrderHistory } from '../history/useUCardOrderHistory';
import { ucardStyles } from '../kit/ucardStyles';
import type { UCardTerms } from '../overlays/UCardAgreementSheet';
import { UCardOrderDetail } from '../receipt/UCardOrderDetail';
import { ConfirmStep } from './ConfirmStep';
import { InitialLoading } from './InitialLoading';
import { PendingRequest } from './PendingRequest';
import { ReferralsTab } from './ReferralsTab';
import { ReserveTab } from './ReserveTab';
import { SupporterReceipt } from './SupporterBenefit';
import { UCardRegistration } from './UCardRegistration';
import { UCardSheets } from './UCardSheets';
import { UCardTabs } from './UCardTabs';
import { useDiscountRefresh } from './useDiscountRefresh';
import { useServerNow } from './useServerNow';
import { type UCardPage, useUCardPage } from './useUCardPage';

/** The cards of one funds account. */
export function UCardContent({ funds }: { funds: TicketFundsController }) {
  const t = useT();
  const isFocused = useIsFocused();
  const { bottom } = useSafeAreaInsets();
  const controller = useUCard(funds);
  const page = useUCardPage(funds, controller);
  const designSheets = useDesignSheets(controller);
  // Null means closed. The value also says which terms to show, so no separate open flag can
  // disagree with it.
  const [terms, setTerms] = useState<UCardTerms | null>(null);
  const [areFeesOpen, setFeesOpen] = useState(false);
  const { tab, isReceiptShown, isSubFlow, reservation } = page;
  // The history is switched off while the screen is out of focus or a receipt is shown. The tab
  // narrows what it asks for: 'cards' sets cardsOnly, 'orders' sets neither flag, and 'reserve' or
  // 'referrals' set badgeOnly, because they show no list but the tab bar still needs its count of
  // active orders.
  const history = useUCardOrderHistory(funds, {
    enabled: isFocused && !isReceiptShown,
    cardsOnly: tab === 'cards',
    badgeOnly: tab !== 'cards' && tab !== 'orders',
  });
  // A controller that is not ready counts as loading even when no request is running.
  // InitialLoading gets the narrower condition, so after a first load that ended without the
  // controller getting ready it receives isLoading false, along with the way to retry.
  const isLoading = !controller.ready || funds.status === 'loading';

  // Takes dismiss requests only inside a sub-flow of the focused screen, so a page in the
  // background does not answer them. The header's back button uses the same goBack.
  useDismissRequests(isFocused && isSubFlow, page.goBack);
  // The tab, the step and the receipt flag together name a place, such as 'reserve choose false'.
  // When one of them changes the page scrolls up; other renders keep the reader's position.
  const scrollView = useScrollToTop(`${tab} ${reservation.step} ${isReceiptShown}`);
  // FundsNotice stands outside the loading switch, so the state of the account stays visible while
  // the cards cannot be shown. Body is mounted only once loading is over, and its hooks start with
  // it. In a sub-flow the tabs make way for the back button.
  return (
    <>
      <FloatingPageHeader
        title={isReceiptShown ? t('ucard.design.reservationReceipt') : t('ucard.navigationTitle')}
        onBack={isSubFlow ? page.goBack : undefined}
      />
      <ScrollView
        ref={scrollView}
        showsVerticalScrollIndicator={false}
        keyboardShouldPersistTaps="handled"
        contentContainerStyle={{ paddingBottom: getSystemBottomInset(bottom) + 24 }}
      >
        <Box className={ucardStyles.content}>
          <FundsNotice funds={funds} />
          {isSubFlow ? null : (
            <UCardTabs
              selected={tab}
              openOrders={history.counts?.active ?? 0}
              disabled={controller.busy || isLoading}
              onSelect={page.selectTab}
            />
          )}
          {isLoading ? (
            <InitialLoading
              isLoading={controller.loading || funds.status === 'loading'}
              onRetry={() => void controller.refresh()}
            />
          ) : (
            <Body
              funds={funds}
              controller={controller}
              page={page}
              history={history}
              designSheets={designSheets}
              onTerms={setTerms}
              onFees={() => setFeesOpen(true)}
            />
          )}
        </Box>
      </ScrollView>
      <UCardSheets
        funds={funds}
        controller={controller}
        page={page}
        designSheets={designSheets}
        isFocused={isFocused}
        isLoading={isLoading}
        terms={terms}
        onCloseTerms={() => setTerms(null)}
        areFeesOpen={areFeesOpen}
        onCloseFees={() => setFeesOpen(false)}
      />
    </>
  );
}

function FundsNotice({ funds }: { funds: TicketFundsController }) {
  const t = useT();
  // This status alone gets a plain sentence; TicketFundsAccess handles the others.
  if (funds.status === 'noFundsAccount') {
    return <Text className={ucardStyles.body}>{t('ticketFunds.noFundsAccount')}</Text>;
  }
  return <TicketFundsAccess controller={funds} />;
}

interface BodyProps {
  funds: TicketFundsController;
  controller: UCardController;
  page: UCardPage;
  history: UCardOrderHistoryState;
  designSheets: DesignSheets;
  /**
   * Receives the terms themselves, marked 'accepted' when they come from an order and 'current'
   * when they come from the running reservation.
   */
  onTerms: (terms: UCardTerms) => void;
  onFees: () => void;
}

function Body(props: BodyProps) {
  const { funds, controller, page, history, designSheets, onTerms } = props;
  const { order, config } = controller;
  const { tab, reservation } = page;
  // Order and config may still be missing, so each of these times can be undefined. This hook and
  // the next must stay above the returns below, since React needs the same hooks in each render
  // whichever branch is drawn.
  const serverNow = useServerNow(controller.clock, [
    order?.expiresAt,
    config?.discountStartAt,
    config?.discountEndAt,
  ]);
  useDiscountRefresh(controller, serverNow);

  // The flag alone is not enough: without an order the content of the tab is drawn instead.
  if (page.isReceiptShown && order) {
    // The terms are taken from the order, so the receipt shows the agreement stored with it even
    // if the current one differs.
    return (
      <>
        {order.receiptType === 'free_reservation' ? <SupporterReceipt /> : null}
        <UCardOrderDetail
          controller={controller}
          serverNow={serverNow}
          onTerms={() => onTerms({ kind: 'accepted', agreement: order.agreement })}
          onAppearance={designSheets.openAppearance}
          onCancelDesign={designSheets.openCancel}
          onPreview={designSheets.openOrderPreview}
          onChangeNetwork={() => page.openPayment('receipt')}
          onChooseWallet={() => router.push('/home')}
          onBrowse={() => page.selectTab('reserve')}
          onViewCards={() => page.selectTab('cards')}
        />
      </>
    );
  }
  if (tab === 'referrals') return <ReferralsTab controller={controller} />;
  // Referrals have returned above, so this branch serves the list tabs, and tab is narrowed to
  // what the history takes as its variant. Both lists share one component and the pending request
  // above it.
  if (tab !== 'reserve') {
    return (
      <>
        <PendingRequest funds={funds} controller={controller} onRecover={page.recoverRequest} />
        <UCardOrderHistory
          variant={tab}
          history={history}
          disabled={controller.busy || controller.loading}
          onOpenOrder={(listed) => void page.openOrder(listed)}
          onStartReservation={() => page.selectTab('reserve')}
        />
      </>
    );
  }
  // The steps are tested one by one, and a step other than 'choose' or 'identity' falls through to
  // ConfirmStep. A new step therefore needs its own branch before that.
  if (reservation.step === 'choose') {
    return <ReserveTab funds={funds} controller={controller} page={page} />;
  }
  if (reservation.step === 'identity') {
    return <UCardRegistration controller={controller} onContinue={reservation.confirmIdentity} />;
  }
  // While the reservation has no agreement, a press on the terms does nothing.
  const { agreement } = reservation;
  return (
    <ConfirmStep
      funds={funds}
      controller={controller}
      page={page}
      onPreview={designSheets.openDraftPreview}
      onTerms={() => agreement && onTerms({ kind: 'current', agreement })}
      onFees={props.onFees}
    />
  );
}

/** Another place on the page is read from its top. */
function useScrollToTop(place: string) {
  const scrollView = useRef<ScrollView>(null);
  // Starts with the first place, so that mounting the page does not scroll it.
  const lastPlace = useRef(place);
  const reducedMotion = useUCardReducedMotion();
  useEffect(() => {
    // The effect also runs when reducedMotion changes. Without this test, switching that setting
    // would send the reader to the top.
    if (lastPlace.current === place) return;
    lastPlace.current = place;
    scrollView.current?.scrollTo({ y: 0, animated: !reducedMotion });
  }, [place, reducedMotion]);
  return scrollView;
}
