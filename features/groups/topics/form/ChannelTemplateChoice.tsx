/*
 * Offers the channel templates as a choice and hands over the picked one together with its default
 * access policy.
 */
import {
  CHANNEL_TEMPLATES,
  type ChannelAccessPolicy,
  type ChannelTemplate,
  channelTemplateDefaults,
} from '@/im/model/groups/channelPermissions';
import { useT } from '@/ui/i18n/t';
import { CommunityChoice } from '../../CommunityChoice';

interface ChannelTemplateChoiceProps {
  template: ChannelTemplate;
  disabled: boolean;
  /** Another template begins with its own policy. */
  onChange: (template: ChannelTemplate, access: ChannelAccessPolicy) => void;
}

/**
 * It keeps no state, so the caller has to store both values together. Whatever was set by hand in
 * the policy gives way to the defaults of the new template.
 */
export function ChannelTemplateChoice(props: ChannelTemplateChoiceProps) {
  const { template, disabled, onChange } = props;
  const t = useT();
  return (
    <CommunityChoice
      compact
      label={t('channelAccess.templateLabel')}
      value={template}
      choices={CHANNEL_TEMPLATES.map((value) => ({
        value,
        label: t(`channelAccess.template.${value}`),
      }))}
      disabled={disabled}
      onChange={(value) => onChange(value, channelTemplateDefaults(value))}
    />
  );
}
