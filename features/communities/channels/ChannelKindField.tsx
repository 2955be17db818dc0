/*
 * Lets the user pick the kind of a new channel from the kinds the controller offers. Picking
 * announcement also sets posting to moderators in the same edit; picking another kind afterwards
 * leaves posting as it then stands.
 */
import { useT } from '@/ui/i18n/t';
import { CommunityChoice } from '../../groups/CommunityChoice';
import type { ChannelFormController } from './useChannelForm';

interface ChannelKindFieldProps {
  form: Pick<ChannelFormController, 'values' | 'edit' | 'kinds' | 'isFixed'>;
}

/** Of a new channel: later it stays as it is. */
export function ChannelKindField({
  form: { values, edit, kinds, isFixed },
}: ChannelKindFieldProps) {
  const t = useT();
  return (
    <CommunityChoice
      label={t('community.channelKind')}
      value={values.kind}
      choices={kinds.map((value) => ({ value, label: t(`community.kind.${value}`) }))}
      disabled={isFixed}
      onChange={(kind) =>
        edit({ kind, ...(kind === 'announcement' && { posting: 'moderators' as const }) })
      }
    />
  );
}
