/*
 * Shows a yes-or-no rule as a switch to those who may change it, and as plain on or off text to
 * the rest.
 */
import { useT } from '@/ui/i18n/t';
import { ImSettingsRow } from '../../../messaging-kit/ImSettingsRow';
import { ImSettingsToggle } from '../../../messaging-kit/ImSettingsToggle';

interface GroupRuleSwitchProps {
  label: string;
  value: boolean;
  /** Without the right there is no switch. */
  canChange: boolean;
  /**
   * Locks the switch for now; the text form ignores it.
   */
  isOff: boolean;
  onChange: (value: boolean) => void;
}

export function GroupRuleSwitch({
  label,
  value,
  canChange,
  isOff,
  onChange,
}: GroupRuleSwitchProps) {
  const t = useT();
  return canChange ? (
    <ImSettingsToggle label={label} value={value} disabled={isOff} onValueChange={onChange} />
  ) : (
    <ImSettingsRow label={label} value={t(value ? 'social.groupRuleOn' : 'social.groupRuleOff')} />
  );
}
