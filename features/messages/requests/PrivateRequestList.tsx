/*
 * Lists the requests of one view, pending or ignored, and leads each to being allowed, ignored or
 * blocked. `useNativeImPrivateRequests` supplies the list and its actions; the component itself
 * holds the view and whose report panel is open. Blocking takes one of two ways to the same
 * confirmation: where reports can be made, `PrivateReportPanel` comes first and its choice is then
 * confirmed, elsewhere the question comes at once. A `userId` given from outside starts this by
 * itself once that person is listed.
 */
import '@/ui/i18n/messages/chatErrors';
import '@/ui/i18n/messages/messageActions';
import '@/ui/i18n/messages/messageRequests';
import '@/ui/i18n/messages/privateRequests';
import { useEffect, useEffectEvent, useRef, useState } from 'react';
import { ScrollView, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { isProductionSelfHostedDeployment } from '@/config/deploymentSwitches';
import { getFloatingTabBarContentInset } from '@/frame/tabs/floatingTabBarInset';
import type { ImPrivateRequestView } from '@/im/requests/privateGovernance';
import type { ImPrivateRequest } from '@/im/requests/privateGovernanceRecords';
import { useT } from '@/ui/i18n/t';
import { ImInlineNotice } from '../../messaging-kit/ImInlineNotice';
import { ImSettingsRow } from '../../messaging-kit/ImSettingsRow';
import { ImSettingsSection } from '../../messaging-kit/ImSettingsSection';
import { useNativeImConfirmation } from '../../messaging-kit/useNativeImConfirmation';
import { PrivateReportPanel } from './PrivateReportPanel';
import { PrivateRequestCard } from './PrivateRequestCard';
import type { PrivateReport } from './PrivateRequests';
import { useNativeImPrivateRequests } from './useNativeImPrivateRequests';

interface PrivateRequestListProps {
  /** Whom the user has come to block. */
  userId?: string;
}

/** Those who have written unasked, or those of them whom the user has ignored. */
export function PrivateRequestList({ userId }: PrivateRequestListProps) {
  const t = useT();
  const { bottom } = useSafeAreaInsets();
  const [view, setView] = useState<ImPrivateRequestView>('pending');
  // At most one panel is open, and blocking another person moves it there. When the person drops
  // out of the list no card matches, so the panel goes too.
  const [reportedUserId, setReportedUserId] = useState<string | null>(null);
  const { showNativeImConfirmation, confirmationDialog } = useNativeImConfirmation();
  const requests = useNativeImPrivateRequests(view);
  const { items, nextCursor, loading, busyUserId, error, caseId, decide, block } = requests;
  const isPending = view === 'pending';
  // One request being worked on disables the actions of all cards and the switch, because
  // `PrivateRequests` drops an action that comes while another runs.
  const isBusy = busyUserId !== null;
  // Decides the label, the way a block is offered and whether it can be: with reports, a card
  // whose preview is empty can't be blocked from here, while without them the preview doesn't
  // matter.
  const canReport = !isProductionSelfHostedDeployment();
  const blockLabel = t(canReport ? 'social.privateBlockReport' : 'social.privateBlock');

  // The panel is closed along with the switch, or the id could open it again in the other list.
  const switchView = () => {
    setReportedUserId(null);
    setView(isPending ? 'ignored' : 'pending');
  };
  // Both ways of blocking end here. With a report the dialog explains the reporting; without one
  // it asks about the person by name, or by `socialUid` when the name is empty.
  const confirmBlock = (request: ImPrivateRequest, report?: PrivateReport) =>
    showNativeImConfirmation({
      title: blockLabel,
      message: report
        ? t('social.privateReportContext')
        : t('social.privateBlockQuestion', { name: request.name || request.socialUid }),
      cancelLabel: t('common.cancel'),
      confirmLabel: blockLabel,
      onConfirm: () => {
        // The panel closes before the outcome is known. After a failure the error notice offers
        // only a reload, so the user has to start the block again from the card.
        setReportedUserId(null);
        void block(request, report);
      },
    });
  // Where reports can be made this asks nothing yet: the panel calls `confirmBlock` once messages
  // and a reason are chosen.
  const offerBlock = (request: ImPrivateRequest) =>
    canReport ? setReportedUserId(request.userId) : confirmBlock(request);
  // Searches the loaded items only, so somebody on a later page is offered once `loadMore` has
  // brought them in.
  useOfferOnce(
    items.find((request) => request.userId === userId),
    offerBlock,
  );

  // The notice of an empty list needs a missing cursor too: a page without items that has a
  // successor shows the row for loading more instead.
  return (
    <>
      <ScrollView contentContainerStyle={{ paddingBottom: getFloatingTabBarContentInset(bottom) }}>
        <View className="px-[16px] pt-[8px]">
          <ImSettingsSection>
            <ImSettingsRow
              label={t(
                isPending ? 'social.privateRequestsIgnored' : 'social.privateRequestsPending',
              )}
              last
              disabled={isBusy}
              onPress={switchView}
            />
          </ImSettingsSection>
        </View>
        <ImInlineNotice isQuiet message={t('social.privateRequestsExplanation')} />
        {error ? (
          <ImInlineNotice message={t(error)} onRetry={() => void requests.reload()} />
        ) : null}
        {caseId ? <ImInlineNotice message={t('social.privateReportCase', { caseId })} /> : null}
        {items.length === 0 && nextCursor === undefined ? (
          <ImInlineNotice
            isQuiet={loading}
            message={t(loading ? 'common.loading' : 'social.privateRequestsEmpty')}
          />
        ) : null}
        <View className="gap-[12px] px-[16px] pt-[6px]">
          {items.map((request) => (
            <View key={request.userId} className="gap-[8px]">
              <PrivateRequestCard
                request={request}
                disabled={isBusy}
                onAllow={() => void decide(request, 'allow')}
                onIgnore={isPending ? () => void decide(request, 'ignore') : undefined}
                blockLabel={blockLabel}
                canBlock={!canReport || request.preview.length > 0}
                onBlock={() => offerBlock(request)}
              />
              {reportedUserId === request.userId ? (
                <PrivateReportPanel
                  request={request}
                  disabled={isBusy}
                  onReport={(report) => confirmBlock(request, report)}
                />
              ) : null}
            </View>
          ))}
          {nextCursor === undefined ? null : (
            <ImSettingsSection>
              <ImSettingsRow
                label={t('social.privateRequestsLoadMore')}
                last
                disabled={loading}
                onPress={() => void requests.loadMore()}
              />
            </ImSettingsSection>
          )}
        </View>
      </ScrollView>
      {confirmationDialog}
    </>
  );
}

/** As soon as the request is listed, and not again when the user comes back to the page. */
function useOfferOnce(
  request: ImPrivateRequest | undefined,
  offer: (request: ImPrivateRequest) => void,
): void {
  // The person offered last, in a ref so that storing it causes no render. Reloads bring new
  // request objects for the same id, and comparing ids keeps those from being offered again. Only
  // the last one is remembered: after A and then B, A would be offered once more.
  const offered = useRef<string>(undefined);
  const userId = request?.userId;
  // Sees the newest `request` and `offer` without their being dependencies; `offer` is a new
  // function on each render and would otherwise run the effect each time.
  const offerNow = useEffectEvent(() => request && offer(request));
  useEffect(() => {
    // A person missing from the list leaves the ref as it is, so their return doesn't bring the
    // offer back.
    if (userId === undefined || userId === offered.current) return;
    offered.current = userId;
    offerNow();
  }, [userId]);
}
