/*
 * Lets the user edit their private remark about one person. Opening shows the editor at once and
 * loads the remarks if they are missing; the draft is filled during rendering as soon as they are
 * there. Saving sends the draft, and after each wait the code asks isCurrent before it touches the
 * page.
 */
import { useState } from 'react';
import { captureError } from '@/api/log/captureError';
import { useNativeImContactRemarks } from '@/im/session/contacts/useNativeImContactRemarks';
import type { MessageKey } from '@/ui/i18n/messageKeys';
import { useT } from '@/ui/i18n/t';
import { useAppToast } from '@/ui/toast/useAppToast';

interface RemarkEditorOptions {
  readonly userId: string;
  /** Something else is being changed. */
  readonly isLocked: boolean;
  readonly isCurrent: () => boolean;
  /** Null takes back what was shown before. */
  readonly showError: (error: MessageKey | null) => void;
}

/** The user's own name for somebody. Without a draft, nothing can be saved: it would delete what is there. */
export function useRemarkEditor(options: RemarkEditorOptions) {
  const { userId, isLocked, isCurrent, showError } = options;
  const t = useT();
  const toast = useAppToast();
  const { loaded, getRemark, reload, setRemark } = useNativeImContactRemarks();
  const [isOpen, setOpen] = useState(false);
  const [draft, setDraft] = useState<string | null>(null);
  const [saving, setSaving] = useState(false);
  const remark = getRemark(userId);
  // Setting state while rendering is allowed here because the condition ends it: once the draft is
  // a string, even an empty one, it is no longer null.
  if (isOpen && loaded && draft === null) setDraft(remark);

  const close = () => {
    setOpen(false);
    // Null makes the next opening start from the stored remark, not from abandoned text.
    setDraft(null);
  };

  async function open(): Promise<void> {
    if (isLocked || saving || !isCurrent()) return;
    showError(null);
    setOpen(true);
    // With remarks already loaded, the render that follows setOpen fills the draft.
    if (loaded) return;
    try {
      await reload();
    } catch (failure) {
      captureError(failure, { operation: 'native_im_contact_remarks_retry' });
      if (!isCurrent()) return;
      // Closed again, because without remarks there would never be a draft to edit.
      close();
      showError('social.contactsUpgradeRemarkLoadFailed');
    }
  }

  async function save(): Promise<void> {
    if (draft === null || isLocked || saving || !isCurrent()) return;
    setSaving(true);
    showError(null);
    try {
      await setRemark(userId, draft);
      if (!isCurrent()) return;
      close();
      toast.show({ message: t('social.contactsUpgradeRemarkSaved'), action: 'success' });
    } catch (failure) {
      captureError(failure, { operation: 'native_im_contact_remark_save' });
      if (isCurrent()) showError('social.contactsUpgradeRemarkFailed');
    } finally {
      if (isCurrent()) setSaving(false);
    }
  }

  return {
    remark,
    isOpen,
    draft,
    setDraft,
    saving,
    open,
    save,
    // The user can't close during a save; save itself uses the inner close, which has no such
    // check, because saving is still true then.
    close: () => {
      if (!saving) close();
    },
  };
}
