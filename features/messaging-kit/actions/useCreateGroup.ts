import { useRef, useState } from 'react';
import { recordIn } from '@/im/requests/answers';
import { createImGroup, isGroupRecord, type NewImGroup } from '@/im/requests/groups/groups';
import { newImRequestId } from '@/im/requests/requestId';
import { messagingErrorText } from '@/im/session/messagingErrorText';
import { t } from '@/ui/i18n/t';
import { type GroupForm, isLongEnough, readGroupForm } from './groupForm';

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
  const [busy, setBusy] = useState(false);
  const [error, setError] = useState('');
  const lastTry = useRef<{ readonly content: string; readonly requestId: string }>(undefined);

  /** The same group asked for again, as its answer may only have been lost, has the same id. */
  const requestIdFor = (group: NewImGroup) => {
    const content = JSON.stringify(group);
    if (lastTry.current?.content !== content) {
      lastTry.current = { content, requestId: newImRequestId() };
    }
    return lastTry.current.requestId;
  };

  const create = async (form: GroupForm) => {
    if (busy) return;
    if (!isLongEnough(form.name)) return setError(t('social.createGroupNameShort'));
    setBusy(true);
    setError('');
    try {
      const group = readGroupForm(form, isPlatformAdmin);
      const answer = await createImGroup({ ...group, requestId: requestIdFor(group) });
      const created = recordIn(answer, 'group');
      if (!created || !isGroupRecord(created)) throw new Error('NATIVE_IM_GROUP_INVALID_RESPONSE');
      lastTry.current = undefined;
      onCreated(created.id);
    } catch (failure) {
      setError(messagingErrorText(failure, 'social.createGroupFailed'));
    } finally {
      setBusy(false);
    }
  };
  return { busy, error, create };
}
