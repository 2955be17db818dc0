import { useState } from 'react';
import { recordIn } from '@/im/requests/answers';
import { createImGroup, isGroupRecord, type NewImGroup } from '@/im/requests/groups/groups';
import { newImRequestId } from '@/im/requests/requestId';
import { messagingErrorText } from '@/im/session/messagingErrorText';
import { delay } from '@/platform/clock/delay';
import { t } from '@/ui/i18n/t';
import { useRunAlone } from '@/ui/toolkit/useRunAlone';
import { type GroupForm, isLongEnough, readGroupForm } from './groupForm';

const DOUBLE_TAP_MS = 400;

interface GroupCreation {
  readonly busy: boolean;
  /** Empty unless something is wrong. */
  readonly error: string;
  readonly create: (form: GroupForm) => Promise<void>;
}

/** `onCreated` gets the new group's id. */
export function useCreateGroup(
  isPlatformAdmin: boolean,
  onCreated: (groupId: string) => void,
): GroupCreation {
  const [requestGroup] = useState(createGroupRequest);
  const { isRunning, runAlone } = useRunAlone();
  const [error, setError] = useState('');
  const create = async (form: GroupForm) => {
    if (!isLongEnough(form.name)) return setError(t('social.createGroupNameShort'));
    await runAlone(async () => {
      setError('');
      try {
        onCreated(await requestGroup(readGroupForm(form, isPlatformAdmin)));
        // The second tap of a double tap asks for no other group.
        await delay(DOUBLE_TAP_MS);
      } catch (failure) {
        setError(messagingErrorText(failure, 'social.createGroupFailed'));
      }
    });
  };
  return { busy: isRunning, error, create };
}

/** The same group asked for again has the same request id: its first answer may only have been lost. */
function createGroupRequest(): (group: NewImGroup) => Promise<string> {
  let lastTry = { content: '', requestId: '' };
  return async (group) => {
    const content = JSON.stringify(group);
    if (content !== lastTry.content) lastTry = { content, requestId: newImRequestId() };
    const answer = await createImGroup({ ...group, requestId: lastTry.requestId });
    const created = recordIn(answer, 'group');
    if (!created || !isGroupRecord(created)) throw new Error('NATIVE_IM_GROUP_INVALID_RESPONSE');
    lastTry = { content: '', requestId: '' };
    return created.id;
  };
}
