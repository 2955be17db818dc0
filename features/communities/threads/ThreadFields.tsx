/*
 * Renders the title and tag inputs that creating and editing share. It holds no state: typed text
 * goes up through onChange and comes back as props. The create form puts its body field between
 * them as children.
 */
import type { ReactNode } from 'react';
import { useT } from '@/ui/i18n/t';
import { CommunityField } from '../../groups/CommunityField';
import { MAX_TAG_TEXT } from './threadTags';

interface ThreadFieldsProps {
  title: string;
  /** As they are typed. */
  tags: string;
  editable: boolean;
  /**
   * Each call carries only the field that changed, so the caller must merge it into what it holds,
   * or the other field is lost.
   */
  onChange: (changes: { title?: string; tags?: string }) => void;
  /** Between the two. */
  children?: ReactNode;
}

const MAX_TITLE = 120;

export function ThreadFields({ title, tags, editable, onChange, children }: ThreadFieldsProps) {
  const t = useT();
  return (
    <>
      <CommunityField
        label={t('community.topicTitle')}
        value={title}
        maxLength={MAX_TITLE}
        editable={editable}
        onChangeText={(text) => onChange({ title: text })}
      />
      {children}
      <CommunityField
        label={t('community.tagsHint')}
        value={tags}
        maxLength={MAX_TAG_TEXT}
        editable={editable}
        onChangeText={(text) => onChange({ tags: text })}
      />
    </>
  );
}
