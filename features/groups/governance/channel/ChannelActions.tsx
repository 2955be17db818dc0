/*
 * Offers the steps that the state from the service allows and hands the chosen one to onAsk,
 * sending nothing itself. Archive, reopen, cancel and restore come from a table that pairs each
 * with its right. Delete stands apart, because it also takes a reason and the title typed out,
 * both kept in the caller's draft through onEdit.
 */
import type { ChannelGovernanceState } from '@/im/requests/groups/channelGovernance';
import { AppButton } from '@/ui/buttons/AppButton';
import { useT } from '@/ui/i18n/t';
import { CommunityField } from '../../CommunityField';
import type { ChannelGovernanceDraft } from './channelIntent';

interface ChannelActionsProps {
  state: ChannelGovernanceState;
  /**
   * The confirmation has to equal state.title exactly, case and spaces included: for the title
   * Maps, typing maps leaves the delete button disabled.
   */
  draft: ChannelGovernanceDraft;
  busy: boolean;
  onEdit: (changes: Partial<ChannelGovernanceDraft>) => void;
  onAsk: (action: 'archive' | 'reopen' | 'cancel' | 'restore' | 'delete') => void;
}

const MAX_REASON = 200;
const MAX_TITLE = 80;
/**
 * Each pair names an action and the flag in the state that shows its button. The literal types let
 * the compiler check both state[right] and the translation key.
 */
const PLAIN_ACTIONS = [
  ['archive', 'canArchive'],
  ['reopen', 'canReopen'],
  ['cancel', 'canCancel'],
  ['restore', 'canRestore'],
] as const;

/** What the user may do about the topic's life now. */
export function ChannelActions({ state, draft, busy, onEdit, onAsk }: ChannelActionsProps) {
  const t = useT();
  // Keeps the table's order: with only canArchive and canCancel true, the buttons are archive and
  // then cancel.
  const actions = PLAIN_ACTIONS.filter(([, right]) => state[right]);
  return (
    <>
      {actions.map(([action]) => (
        <AppButton
          key={action}
          variant="outline"
          text={t(`imChannelGovernance.action.${action}`)}
          disabled={busy}
          onPress={() => onAsk(action)}
        />
      ))}
      {state.canDelete ? (
        <>
          <CommunityField
            label={t('imChannelGovernance.reason')}
            value={draft.reason}
            maxLength={MAX_REASON}
            editable={!busy}
            onChangeText={(reason) => onEdit({ reason })}
          />
          <CommunityField
            label={t('imChannelGovernance.confirmName', { name: state.title })}
            value={draft.confirmation}
            maxLength={MAX_TITLE}
            editable={!busy}
            onChangeText={(confirmation) => onEdit({ confirmation })}
          />
          <AppButton
            intent="danger"
            text={t('imChannelGovernance.action.delete')}
            disabled={busy || draft.confirmation !== state.title}
            onPress={() => onAsk('delete')}
          />
        </>
      ) : null}
    </>
  );
}
