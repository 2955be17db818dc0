/*
 * Offers the fixed values for slow mode or invite expiry, one button each. The mode picks both the
 * title and the list in POLICY_CHOICES, and a press hands the bare number to onSelect. The sheet
 * doesn't close itself on a choice; that is left to the caller, who stops drawing it.
 */
import '@/ui/i18n/messages/groupRules';
import { View } from 'react-native';
import { useT } from '@/ui/i18n/t';
import { SheetHeader } from '@/ui/sheet/SheetHeader';
import { SheetShell } from '@/ui/sheet/SheetShell';
import { GovernanceButton } from '../../../chat-kit/GovernanceButton';
import { describePolicyChoice, POLICY_CHOICES, type PolicyChoiceMode } from './policyChoices';

interface GroupPolicyChoiceSheetProps {
  mode: PolicyChoiceMode;
  busy: boolean;
  onClose: () => void;
  /**
   * Seconds for slow, hours for invites.
   */
  onSelect: (value: number) => void;
}

/** Open for as long as it is drawn. */
export function GroupPolicyChoiceSheet(props: GroupPolicyChoiceSheetProps) {
  const { mode, busy, onClose, onSelect } = props;
  const t = useT();
  return (
    <SheetShell isOpen onClose={onClose}>
      <SheetHeader
        title={t(mode === 'slow' ? 'imGovernance.slowMode' : 'imGovernance.inviteExpiry')}
        onClose={onClose}
        noBorder
      />
      <View className="gap-[10px] px-[16px] pb-[8px]">
        {POLICY_CHOICES[mode].map((value) => (
          <GovernanceButton
            key={value}
            label={describePolicyChoice(t, mode, value)}
            disabled={busy}
            onPress={() => onSelect(value)}
          />
        ))}
      </View>
    </SheetShell>
  );
}
