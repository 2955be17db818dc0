/*
 * Shows the governance state of a channel and lets the user change it. The controller from
 * useChannelGovernance holds the loaded state, the running task and the intent, and the components
 * here only draw them and call back. An action goes from a button through ask, which opens a
 * confirmation, and reaches controller.submit only when that is confirmed. The bare imports at the
 * top are there for their side effects and have to stay, though no name from them is used.
 */
import '@/ui/i18n/messages/topicChat';
import '@/ui/i18n/messages/governance';
import '@/ui/i18n/messages/communityDrafts';
import '@/ui/i18n/messages/communityErrors';
import '@/ui/i18n/messages/channelGovernance';
import '@/ui/i18n/messages/groupGovernance';
import { router } from 'expo-router';
import type {
  ChannelGovernanceAction,
  ChannelGovernanceState,
} from '@/im/requests/groups/channelGovernance';
import { AppButton } from '@/ui/buttons/AppButton';
import { useT } from '@/ui/i18n/t';
import { Box } from '@/ui/toolkit/Box';
import { useNativeImConfirmation } from '../messaging-kit/useNativeImConfirmation';
import { CommunityDiscard } from './CommunityDiscard';
import { CommunityError } from './CommunityError';
import { CommunityLoading } from './CommunityLoading';
import { CommunityNotice } from './CommunityNotice';
import { ChannelActions } from './governance/channel/ChannelActions';
import { ChannelModerators } from './governance/channel/ChannelModerators';
import { ChannelNotices } from './governance/channel/ChannelNotices';
import {
  type ChannelGovernanceController,
  useChannelGovernance,
} from './governance/channel/useChannelGovernance';

interface ChannelGovernancePanelProps {
  groupId: string;
  channelId: string;
  /** After each change that was made here. */
  onChange?: () => void;
}

/**
 * Only these two actions have a warning of their own; as const keeps the keys literal, which typed
 * translation keys need.
 */
const WARNINGS = {
  delete: 'imChannelGovernance.deleteWarning',
  restore: 'imChannelGovernance.restoreWarning',
} as const;

/** The life of a topic or a channel, and who looks after it: the last part of its form. */
export function ChannelGovernancePanel(props: ChannelGovernancePanelProps) {
  const { groupId, channelId, onChange } = props;
  const t = useT();
  const controller = useChannelGovernance(groupId, channelId, onChange);
  const { state, resource, task, intent } = controller;
  const { showNativeImConfirmation, confirmationDialog } = useNativeImConfirmation();

  // Each action asks first, with its name as both title and confirm label. For delete the message
  // is deleteWarning and the dialog is marked destructive; restore has its own warning without
  // that mark; other actions get the general confirmAction text.
  const ask = (action: ChannelGovernanceAction) => {
    const name = t(`imChannelGovernance.action.${action}`);
    const isSigned = action === 'delete' || action === 'restore';
    showNativeImConfirmation({
      title: name,
      message: t(isSigned ? WARNINGS[action] : 'imChannelGovernance.confirmAction'),
      cancelLabel: t('common.cancel'),
      confirmLabel: name,
      destructive: action === 'delete',
      onConfirm: () => void controller.submit(action),
    });
  };
  // Errors are kept apart because their remedies differ: a failed load can be refreshed, a failed
  // recovery of the intent can be retried or discarded, and a task error is only shown. Loading
  // appears only while there is no state yet, so a refresh doesn't blank the panel. Changes need
  // both a loaded state and an available intent.
  return (
    <Box className="gap-[12px]">
      {controller.dialog}
      {confirmationDialog}
      <CommunityError error={resource.error} retry={resource.refresh} />
      <CommunityError error={task.error} />
      <AppButton
        variant="outline"
        text={t('imGovernance.device.entry')}
        onPress={() => router.push('/im/governance-security')}
      />
      <CommunityError error={intent.error} retry={intent.retryRecovery} />
      {intent.error ? <CommunityDiscard intent={intent} task={task} /> : null}
      {!state && resource.busy ? <CommunityLoading /> : null}
      {state ? (
        <ChannelNotices
          state={state}
          countdown={controller.countdown}
          outdated={controller.outdated}
          onRefresh={resource.refresh}
        />
      ) : null}
      {state && intent.available ? (
        <ChannelChanges {...props} state={state} controller={controller} onAsk={ask} />
      ) : null}
      {intent.available ? null : <CommunityNotice message={t('community.unavailable')} />}
    </Box>
  );
}

interface ChannelChangesProps extends ChannelGovernancePanelProps {
  /**
   * Not null here: the parent renders this part only after the state has loaded.
   */
  state: ChannelGovernanceState;
  controller: ChannelGovernanceController;
  onAsk: (action: ChannelGovernanceAction) => void;
}

/** What may be changed; while an earlier change has no outcome, only that one. */
function ChannelChanges({ groupId, channelId, state, controller, onAsk }: ChannelChangesProps) {
  const t = useT();
  const { intent, task, draft, busy } = controller;
  // A restored intent is a change whose outcome is still unknown. The normal controls are left out
  // so that no second change starts beside it; the user can only retry the original or discard it.
  if (intent.restored) {
    return (
      <>
        <CommunityNotice message={t('imChannelGovernance.pending')} />
        <AppButton
          text={t('community.retryOriginal')}
          loading={task.busy}
          onPress={controller.retry}
        />
        <CommunityDiscard intent={intent} task={task} />
      </>
    );
  }
  // Moderators are shown only when the loaded state says the user can delegate; the other actions
  // get the whole state and are chosen in ChannelActions.
  return (
    <>
      <ChannelActions
        state={state}
        draft={draft}
        busy={busy}
        onEdit={controller.edit}
        onAsk={onAsk}
      />
      {state.canDelegate ? (
        <ChannelModerators
          groupId={groupId}
          channelId={channelId}
          controller={controller}
          onAsk={onAsk}
        />
      ) : null}
    </>
  );
}
