import type { ImGroupAnnouncement } from '@/im/model/groups/announcements';
import type { ImAnnouncementText } from '@/im/requests/groups/announcements';
import type { MessageKey } from '@/ui/i18n/messageKeys';
import { parseLocalDateTime } from '../../messaging-kit/localDateTime';
import type { AnnouncementChange } from './GroupAnnouncements';

export interface AnnouncementForm {
  readonly title: string;
  readonly content: string;
  /** As local date and time; empty for never. */
  readonly expiry: string;
}

type Checked =
  | { readonly text: ImAnnouncementText; readonly problem: null }
  | { readonly text: null; readonly problem: MessageKey };

/** What is to be saved, or why it can't be. Drafts may be half written and out of date. */
export function checkAnnouncement(
  form: AnnouncementForm,
  status: ImAnnouncementText['status'],
  now: number,
): Checked {
  const title = form.title.trim();
  const content = form.content.trim();
  const isPublic = status === 'active';
  if (isPublic && (!title || !content)) return refuse('social.groupAnnouncementRequired');
  if (!title && !content) return refuse('social.groupAnnouncementDraftRequired');
  if (!form.expiry.trim()) return accept({ title, content, status, expiresAt: null });
  const expiry = parseLocalDateTime(form.expiry);
  if (!expiry || (isPublic && expiry.getTime() <= now)) {
    return refuse('social.groupAnnouncementExpiryInvalid');
  }
  return accept({ title, content, status, expiresAt: expiry.toISOString() });
}

/**
 * What the user has changed of the announcement that they opened. "Save draft" keeps from everybody what is
 * written, also if somebody has published it meanwhile.
 */
export function changesOf(
  item: ImGroupAnnouncement,
  edits: Partial<AnnouncementForm>,
  { title, content, status, expiresAt }: ImAnnouncementText,
): AnnouncementChange {
  return {
    id: item.id,
    ...(edits.title !== undefined && { title }),
    ...(edits.content !== undefined && { content }),
    ...(edits.expiry !== undefined && { expiresAt }),
    ...((status === 'draft' || item.status === 'draft') && { status }),
  };
}

function accept(text: ImAnnouncementText): Checked {
  return { text, problem: null };
}

function refuse(problem: MessageKey): Checked {
  return { text: null, problem };
}
