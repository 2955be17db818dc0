/*
 * Renders the two audience choices of a channel form: who reads the channel and who posts in it.
 * Both offer the same options and hold no state of their own: the values come from the form
 * controller, and each pick goes back through edit as a change of one field.
 */
import { COMMUNITY_AUDIENCES } from '@/im/model/topics/communityDrafts';
import type { CommunityChannel } from '@/im/model/topics/communityRecords';
import { useT } from '@/ui/i18n/t';
import { CommunityChoice } from '../../groups/CommunityChoice';
import { CommunityNotice } from '../../groups/CommunityNotice';
import type { ChannelFormController } from './useChannelForm';

interface ChannelAccessFieldsProps {
  form: Pick<ChannelFormController, 'values' | 'edit' | 'isFixed'>;
  /** As the form began; null for a new one. */
  channel: CommunityChannel | null;
}

/**
 * The channel serves only as the yardstick for the visibility warning: it shows while the picked
 * visibility differs from the channel's and goes once the first one is picked again. A new channel
 * has nothing to compare, so it shows none.
 */
export function ChannelAccessFields({ form, channel }: ChannelAccessFieldsProps) {
  const { values, edit, isFixed } = form;
  const t = useT();
  const choices = COMMUNITY_AUDIENCES.map((value) => ({
    value,
    label: t(`community.audience.${value}`),
  }));
  return (
    <>
      <CommunityChoice
        label={t('community.whoReads')}
        value={values.visibility}
        choices={choices}
        disabled={isFixed}
        onChange={(visibility) => edit({ visibility })}
      />
      {channel && values.visibility !== channel.visibility ? (
        <CommunityNotice message={t('imChannelGovernance.visibilityWarning')} />
      ) : null}
      <CommunityChoice
        label={t('community.whoPosts')}
        value={values.posting}
        choices={choices}
        disabled={isFixed}
        onChange={(posting) => edit({ posting })}
      />
    </>
  );
}
