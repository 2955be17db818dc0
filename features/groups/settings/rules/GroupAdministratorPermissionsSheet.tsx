/*
 * Lets the user choose which rights an administrator gets, then hands the choice to the caller.
 * The member's present rights fill the choice once; the switches and the all-or-none button change
 * this local copy, and nothing leaves the sheet until save calls onConfirm. The caller owns busy,
 * disabled and error, and after a save the sheet closes only if onConfirm answered true.
 */
import '@/ui/i18n/messages/groupRules';
import ShieldCheck from 'lucide-react-native/icons/shield-check';
import { useState } from 'react';
import { ScrollView, StyleSheet, View } from 'react-native';
import type { GroupMemberRecord } from '@/im/model/groups/memberPermissions';
import {
  GROUP_MANAGEMENT_CAPABILITIES,
  type GroupManagementCapability,
} from '@/im/requests/groups/managementCapabilities';
import { AppButton } from '@/ui/buttons/AppButton';
import { useT } from '@/ui/i18n/t';
import { SheetHeader } from '@/ui/sheet/SheetHeader';
import { SheetShell } from '@/ui/sheet/SheetShell';
import { Text } from '@/ui/text/Text';
import { useBrandTokens } from '@/ui/theme/themeContext';
import { Icon } from '@/ui/toolkit/Icon';
import { GovernanceNotice } from '../../../chat-kit/GovernanceNotice';
import { ImAvatar } from '../../../messaging-kit/ImAvatar';
import { recordText } from '../../../messaging-kit/recordText';
import { CapabilityRow } from './CapabilityRow';

interface GroupAdministratorPermissionsSheetProps {
  name: string;
  member: GroupMemberRecord;
  busy: boolean;
  disabled: boolean;
  error: string | null;
  onClose: () => void;
  /** True closes the sheet. */
  onConfirm: (capabilities: readonly GroupManagementCapability[]) => Promise<boolean>;
}

const ALL = GROUP_MANAGEMENT_CAPABILITIES;

/** What an administrator may do. Open for as long as it is drawn. */
export function GroupAdministratorPermissionsSheet(props: GroupAdministratorPermissionsSheetProps) {
  const { name, member, busy, error } = props;
  const t = useT();
  const { errorAccent } = useBrandTokens();
  // A member who is no administrator yet starts with an empty list, which can be edited. For an
  // administrator whose rights are missing this is undefined: that locks the switches and shows a
  // notice, so a save can't overwrite rights nobody has seen.
  const known = member.role === 'admin' ? member.adminCapabilities : [];
  // Filtering ALL, not the member's list, keeps the fixed order and drops names that ALL lacks, so
  // the count can't exceed the total. The initialiser runs once per mount; a later change of
  // member doesn't touch the choice.
  const [chosen, setChosen] = useState(() => ALL.filter((one) => known?.includes(one)));
  const isOff = busy || props.disabled || known === undefined;
  const isWhole = chosen.length === ALL.length;

  // Flips one right and leaves the others: for the pressed one the test is true only if it was not
  // chosen, for the rest only if it was. With a and b chosen, a press on b leaves a; a press on c
  // gives all three, in the order of ALL.
  const toggle = (capability: GroupManagementCapability) =>
    setChosen(ALL.filter((one) => chosen.includes(one) !== (one === capability)));
  // While a save runs, neither the header nor the shell can close the sheet, so the outcome still
  // has a place to show.
  const close = () => {
    if (!busy) props.onClose();
  };
  // A false answer keeps the sheet and the choice, so the user can try again.
  const save = async () => {
    if (await props.onConfirm(chosen)) props.onClose();
  };
  return (
    <SheetShell isOpen scrollable={false} onClose={close}>
      <SheetHeader title={t('imGovernance.permissionsTitle')} onClose={close} noBorder />
      <ScrollView style={styles.list} contentContainerClassName="gap-[8px] px-[16px]">
        <View className="flex-row items-center gap-[12px]">
          <ImAvatar
            userId={member.userId}
            name={name}
            uri={recordText(member, 'portraitUri') || undefined}
            size={48}
          />
          <View className="min-w-0 flex-1">
            <Text numberOfLines={2} className="font-medium text-fg-primary">
              {name}
            </Text>
            <Text size="sm" accessibilityLiveRegion="polite" className="text-fg-muted">
              {t('imGovernance.selectedPermissions', { count: chosen.length, total: ALL.length })}
            </Text>
          </View>
        </View>
        <AppButton
          text={t(
            isWhole ? 'imGovernance.clearAllPermissions' : 'imGovernance.selectAllPermissions',
          )}
          variant="outline"
          size="sm"
          disabled={isOff}
          onPress={() => setChosen(isWhole ? [] : [...ALL])}
        />
        {known ? null : <GovernanceNotice message={t('imGovernance.grantUnavailable')} />}
        {ALL.map((capability) => (
          <CapabilityRow
            key={capability}
            capability={capability}
            isOn={chosen.includes(capability)}
            disabled={isOff}
            onToggle={() => toggle(capability)}
          />
        ))}
        <View className="flex-row gap-[8px] py-[4px]">
          <Icon as={ShieldCheck} size={16} className="text-fg-muted" />
          <Text size="sm" className="flex-1 text-fg-muted">
            {t('imGovernance.grantHint')}
          </Text>
        </View>
      </ScrollView>
      <View className="gap-[8px] px-[16px] pt-[10px]">
        {error ? (
          <Text size="sm" accessibilityRole="alert" style={{ color: errorAccent }}>
            {error}
          </Text>
        ) : (
          // It keeps its room: else the switches move under the finger.
          <Text
            size="sm"
            aria-hidden={chosen.length > 0}
            className="text-center text-fg-muted"
            style={{ opacity: chosen.length > 0 ? 0 : 1 }}
          >
            {t('imGovernance.choosePermissionHint')}
          </Text>
        )}
        <AppButton
          text={t('imGovernance.grantSave')}
          loading={busy}
          disabled={isOff || chosen.length === 0}
          onPress={() => void save()}
        />
      </View>
    </SheetShell>
  );
}

/**
 * The list gives way when room is short, so the save button, which stands outside it, keeps its
 * place.
 */
const styles = StyleSheet.create({ list: { flexShrink: 1, minHeight: 80 } });
