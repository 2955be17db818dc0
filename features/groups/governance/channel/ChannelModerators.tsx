/*
 * Lets the user choose a person, set their rights and ask to grant or revoke the role of
 * moderator. Person and rights live in the controller's draft: the picker and the list of
 * moderators both go through select, the presets and the single rights through edit. Granting and
 * revoking only pass an action to onAsk, so the caller decides when the draft is sent. The
 * controller's busy flag disables all the controls.
 */
import {
  type ChannelDelegateCapability,
  channelDelegateCapabilities,
} from '@/im/model/groups/channelPermissions';
import type { ChannelModerator } from '@/im/requests/groups/channelGovernance';
import { AppButton } from '@/ui/buttons/AppButton';
import { useLanguage, useT } from '@/ui/i18n/t';
import { Box } from '@/ui/toolkit/Box';
import { governanceDate } from '../../../chat-kit/governanceDate';
import { ChannelMemberPicker } from '../../ChannelMemberPicker';
import { PersonChoice } from '../../topics/PersonChoice';
import type { ChannelGovernanceController } from './useChannelGovernance';

interface ChannelModeratorsProps {
  groupId: string;
  channelId: string;
  controller: ChannelGovernanceController;
  onAsk: (action: 'moderator_grant' | 'moderator_revoke') => void;
}

/**
 * A preset replaces the whole set of rights, so pressing the first after the second takes profile
 * away again.
 */
const PRESETS = [
  ['channelManagement.presetContent', ['content']],
  ['channelManagement.presetLead', ['content', 'profile']],
] as const;

/** Who looks after the topic, and with which rights. */
export function ChannelModerators(props: ChannelModeratorsProps) {
  const { groupId, channelId, controller, onAsk } = props;
  const t = useT();
  // The state is null until the first one has been loaded; moderators is empty then and canAppoint
  // false.
  const { state, moderators, draft, busy, canAppoint, edit, select } = controller;
  const { userId, capabilities } = draft;

  // Gives the draft a new array instead of changing its readonly one. With content and profile
  // chosen, toggling content leaves profile, and toggling it again gives profile, content. Taking
  // away the last right is possible here, but canAppoint then keeps the grant button disabled.
  const toggle = (capability: ChannelDelegateCapability) => {
    const others = capabilities.filter((each) => each !== capability);
    edit({ capabilities: capabilities.includes(capability) ? others : [...others, capability] });
  };
  // The picker's scope changes with each version of the state. Clearing its choice gives select an
  // empty string, which the draft takes as nobody. Granting waits for canAppoint, while revoking
  // needs only a chosen person, so it stays possible in a full topic.
  return (
    <>
      <ChannelMemberPicker
        groupId={groupId}
        scope={`delegate:${channelId}:${state?.version}`}
        disabled={busy}
        membersOnly
        selectedId={userId}
        onSelect={(member) => select(member?.userId ?? '')}
      />
      <Box className="flex-row flex-wrap gap-[8px]">
        {PRESETS.map(([label, preset]) => (
          <AppButton
            key={label}
            variant="outline"
            size="sm"
            className="w-auto px-[14px]"
            text={t(label)}
            disabled={busy}
            onPress={() => edit({ capabilities: preset })}
          />
        ))}
      </Box>
      <Box className="flex-row flex-wrap gap-[8px]">
        {channelDelegateCapabilities.map((capability) => {
          // The choice shows in the text as a tick too, not by the button's variant alone.
          const isChosen = capabilities.includes(capability);
          const name = t(`channelManagement.capability.${capability}`);
          return (
            <AppButton
              key={capability}
              variant={isChosen ? 'solid' : 'outline'}
              size="sm"
              className="w-auto px-[14px]"
              text={isChosen ? `✓ ${name}` : name}
              disabled={busy}
              onPress={() => toggle(capability)}
            />
          );
        })}
      </Box>
      <AppButton
        variant="outline"
        text={t('imChannelGovernance.action.moderator_grant')}
        disabled={busy || !canAppoint}
        onPress={() => onAsk('moderator_grant')}
      />
      <AppButton
        variant="outline"
        text={t('imChannelGovernance.action.moderator_revoke')}
        disabled={busy || userId === ''}
        onPress={() => onAsk('moderator_revoke')}
      />
      {moderators.map((moderator) => (
        <Moderator
          key={moderator.userId}
          moderator={moderator}
          chosen={moderator.userId === userId}
          disabled={busy}
          onPress={() => select(moderator.userId)}
        />
      ))}
    </>
  );
}

interface ModeratorProps {
  moderator: ChannelModerator;
  chosen: boolean;
  disabled: boolean;
  onPress: () => void;
}

function Moderator({ moderator, chosen, disabled, onPress }: ModeratorProps) {
  const t = useT();
  const language = useLanguage();
  // A moderator who comes without capabilities is shown with content, the same default that select
  // puts into the draft for them.
  const { userId, capabilities = ['content'], appointedBy, appointedAt } = moderator;
  const permissions = capabilities
    .map((capability) => t(`channelManagement.capability.${capability}`))
    .join(' · ');
  // Either part of the appointment may be absent: a missing appointer is shown as a dash, and a
  // missing date goes to governanceDate as an empty string.
  const details = {
    userId,
    permissions,
    appointedBy: String(appointedBy ?? '—'),
    appointedAt: governanceDate(String(appointedAt ?? ''), language),
  };
  return (
    <PersonChoice
      label={t('channelManagement.delegateDetails', details)}
      chosen={chosen}
      disabled={disabled}
      onPress={onPress}
    />
  );
}
