/*
 * Shows one edit sheet for four texts and chooses by `field` its title, its limits, the text it
 * begins with and the function that saves. The name and the announcement belong to the group and
 * have actions of their own; the nickname and the remark are kept in the user's preferences.
 */
import type { ImGroupRecord } from '@/im/requests/groups/groups';
import { useT } from '@/ui/i18n/t';
import { recordText } from '../../messaging-kit/recordText';
import { NativeImGroupEditSheet } from '../members/NativeImGroupEditSheet';
import type { GroupTextField } from './groupSheet';
import type { GroupDetails } from './useGroupDetails';

interface GroupTextSheetProps {
  field: GroupTextField;
  readOnly?: boolean;
  details: GroupDetails;
  group: ImGroupRecord;
}

/**
 * `allowEmpty` stands only with the user's own texts, which may be cleared; `saveText` refuses an
 * empty name or announcement.
 */
const TEXTS = {
  name: { title: 'social.groupName', maxLength: 40 },
  announcement: { title: 'social.groupNotice', maxLength: 1000, multiline: true },
  groupNickname: { title: 'social.groupNickname', maxLength: 40, allowEmpty: true },
  remark: { title: 'social.groupRemark', maxLength: 40, allowEmpty: true },
} as const;

/** One text of the group, or of the user's own about it. */
export function GroupTextSheet({ field, readOnly, details, group }: GroupTextSheetProps) {
  const t = useT();
  const { preferences, busy, error, ...settings } = details.settings;
  const { title, ...look } = TEXTS[field];
  const save = (text: string) => {
    if (field === 'name') return settings.saveName(text);
    if (field === 'announcement') return settings.publishAnnouncement(text);
    // Only 'groupNickname' and 'remark' get here, and each is also the key of its preference.
    return settings.savePreferences({ [field]: text });
  };
  // Own texts begin with the preference, or empty while preferences aren't read; the others come
  // from the group's record.
  const isOwn = field === 'groupNickname' || field === 'remark';
  return (
    <NativeImGroupEditSheet
      {...look}
      title={t(title)}
      initialValue={isOwn ? (preferences?.[field] ?? '') : recordText(group, field)}
      readOnly={readOnly}
      busy={busy}
      error={error}
      onClose={details.closeSheet}
      onSave={save}
    />
  );
}
