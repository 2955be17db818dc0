/*
 * Holds the draft of a remark and tags for one contact, from loading what is stored to saving it.
 * The draft is filled once the remarks are loaded, edited as plain text, and parsed into tags only
 * on saving. Each outcome is shown only while the operation scope is still current.
 */
import { useEffect, useEffectEvent, useRef, useState } from 'react';
import { captureError } from '@/api/log/captureError';
import { useNativeImContactRemarks } from '@/im/session/contacts/useNativeImContactRemarks';
import { useNativeImOperationScope } from '@/im/session/useNativeImOperationScope';
import type { MessageKey } from '@/ui/i18n/messageKeys';
import { t } from '@/ui/i18n/t';
import { useAppToast } from '@/ui/toast/useAppToast';
import { readContactTags } from './readContactTags';

interface Draft {
  readonly remark: string;
  readonly tags: string;
}

/** What the user types about somebody. There is no draft until the service has told what it holds. */
export function useContactMetadataSheet(userId: string, onClose: () => void) {
  const toast = useAppToast();
  const isCurrent = useNativeImOperationScope(`contact-metadata:${userId}`);
  const { loaded, getRemark, getTags, reload, setMetadata } = useNativeImContactRemarks();
  const readStored = (): Draft => ({
    remark: getRemark(userId),
    tags: getTags(userId).join(', '),
  });
  const [draft, setDraft] = useState<Draft | null>(loaded ? readStored : null);
  const [saving, setSaving] = useState(false);
  const [error, setError] = useState<MessageKey | null>(null);
  // A ref changes at once, whereas the saving state shows only in the next render, so a second
  // press in between is stopped too.
  const isSaving = useRef(false);
  // Setting state during render makes React render again at once. It happens only while the draft
  // is null, so a later reload does not overwrite what was typed.
  if (loaded && !draft) setDraft(readStored());

  async function load(): Promise<void> {
    setError(null);
    try {
      await reload();
    } catch (failure) {
      captureError(failure, { operation: 'native_im_contact_metadata_reload' });
      if (isCurrent()) setError('social.contactsUpgradeRemarkLoadFailed');
    }
  }
  const loadFirst = useEffectEvent(() => {
    if (!loaded) void load();
  });
  useEffect(() => loadFirst(), []);

  async function save(): Promise<void> {
    if (!draft || isSaving.current || !isCurrent()) return;
    const tags = readContactTags(draft.tags);
    // Only undefined is refused: an empty array is truthy, so clearing the field saves no tags.
    if (!tags) {
      setError('social.chatSettingsTagsInvalid');
      return;
    }
    isSaving.current = true;
    setSaving(true);
    setError(null);
    try {
      await setMetadata(userId, { remark: draft.remark, tags });
      if (!isCurrent()) return;
      toast.show({ message: t('social.contactsUpgradeRemarkSaved'), action: 'success' });
      onClose();
    } catch (failure) {
      captureError(failure, { operation: 'native_im_contact_metadata_save' });
      if (isCurrent()) setError('social.contactsUpgradeRemarkFailed');
    } finally {
      isSaving.current = false;
      if (isCurrent()) setSaving(false);
    }
  }

  return {
    draft,
    // An edit before the draft exists leaves it null, so no half-filled draft can arise.
    edit: (change: Partial<Draft>) => setDraft((held) => held && { ...held, ...change }),
    saving,
    error,
    load,
    save,
    close: () => {
      if (!isSaving.current) onClose();
    },
  };
}
