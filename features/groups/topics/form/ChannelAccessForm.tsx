/*
 * Shows one audience field for reading and one for posting, and keeps the two in step. A change of
 * the readers goes through withReaders, which may change the posters too; a change of the posters
 * leaves the readers alone.
 */
import type { ChannelAccessPolicy } from '@/im/model/groups/channelPermissions';
import type { GroupTitle } from '@/im/model/groups/groupTitles';
import { AudienceField, type TitleCatalogState } from './AudienceField';
import { postModes, withReaders } from './channelAudiences';

interface ChannelAccessFormProps extends TitleCatalogState {
  access: ChannelAccessPolicy;
  /** Of the group. */
  titles: readonly GroupTitle[];
  disabled: boolean;
  onChange: (access: ChannelAccessPolicy) => void;
}

/** Who may read in a topic, and who of them may post. */
export function ChannelAccessForm(props: ChannelAccessFormProps) {
  const { access, titles, disabled, onChange, ...catalog } = props;
  const { read, post } = access;
  // Posting is offered only to titles that can read: of a, b and c, with a and b reading, the
  // second field lists a and b.
  const readers =
    read.mode === 'titles'
      ? titles.filter(({ titleId }) => read.titleIds.includes(titleId))
      : titles;
  return (
    <>
      <AudienceField
        {...catalog}
        label="channelAccess.readLabel"
        audience={read}
        modes={postModes(EVERYBODY)}
        titles={titles}
        disabled={disabled}
        onChange={(next) => onChange(withReaders(access, next))}
      />
      <AudienceField
        {...catalog}
        label="channelAccess.postLabel"
        audience={post}
        modes={postModes(read)}
        titles={readers}
        disabled={disabled}
        onChange={(next) => onChange({ read, post: next })}
      />
    </>
  );
}

/**
 * Given to postModes, it yields all three modes, so reading isn't narrowed by anything.
 */
const EVERYBODY = { mode: 'members', titleIds: [] } as const;
