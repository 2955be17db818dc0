/*
 * Collects a name and a few switches for a new group or official channel and hands them to the
 * create hook. One form object holds all the answers, and each field merges its own change into
 * it. Which switches show follows from that object: official brings up its own follow-up switch in
 * place of the public and approval ones. The create hook supplies the busy flag and the error
 * text, while the caller owns whether the sheet is open.
 */
import '@/ui/i18n/messages/messagingActions';
import { useState } from 'react';
import { View } from 'react-native';
import { AppButton } from '@/ui/buttons/AppButton';
import { useT } from '@/ui/i18n/t';
import { Switch } from '@/ui/rows/Switch';
import { SheetHeader } from '@/ui/sheet/SheetHeader';
import { SheetShell } from '@/ui/sheet/SheetShell';
import { Text } from '@/ui/text/Text';
import { useBrandTokens } from '@/ui/theme/themeContext';
import { Input, InputField } from '@/ui/toolkit/Input';
import { FIRST_GROUP_FORM, type GroupForm, groupHintKey } from './actions/groupForm';
import { useCreateGroup } from './actions/useCreateGroup';

interface NativeImCreateGroupSheetProps {
  open: boolean;
  /** May also create official channels. */
  isPlatformAdmin: boolean;
  onClose: () => void;
  /**
   * The caller has to close the sheet in here, since the create hook isn't given onClose.
   */
  onCreated: (groupId: string) => void;
}

/**
 * Limits the raw text in the field, spaces at either end included, so the trimmed name may be
 * shorter.
 */
const MAX_NAME = 40;

/** Keeps what was entered while it is closed. */
export function NativeImCreateGroupSheet(props: NativeImCreateGroupSheetProps) {
  const { open, isPlatformAdmin, onClose, onCreated } = props;
  const t = useT();
  const { errorAccent } = useBrandTokens();
  const [form, setForm] = useState(FIRST_GROUP_FORM);
  // Gets the admin flag besides the form, because the form alone doesn't tell who is asking.
  const { busy, error, create } = useCreateGroup(isPlatformAdmin, onCreated);
  // Merges into the latest held form rather than the one of this render, so two changes in a row
  // both survive: a new name followed by approval off leaves both set.
  const change = (changes: Partial<GroupForm>) => setForm((held) => ({ ...held, ...changes }));
  // Turning official on hides the public and approval switches but leaves their values in the
  // form, so turning it off again brings them back as they were.
  const { official, officialOnly, isPublic, approval } = form;
  return (
    <SheetShell isOpen={open} onClose={onClose}>
      <SheetHeader
        title={t(official ? 'social.createChannelTitle' : 'social.startGroupChat')}
        onClose={onClose}
        noBorder
      />
      <View className="gap-[8px] px-[16px] pb-[8px]">
        <Input>
          <InputField
            value={form.name}
            maxLength={MAX_NAME}
            placeholder={t('social.createGroupName')}
            accessibilityLabel={t('social.createGroupName')}
            onChangeText={(name) => change({ name })}
          />
        </Input>
        {isPlatformAdmin ? (
          <Option
            label={t('social.createGroupOfficial')}
            value={official}
            onChange={(value) => change({ official: value })}
          />
        ) : null}
        {official ? (
          <Option
            label={t('social.createGroupOfficialOnly')}
            value={officialOnly}
            onChange={(value) => change({ officialOnly: value })}
          />
        ) : (
          <Option
            label={t('social.createGroupPublic')}
            value={isPublic}
            onChange={(value) => change({ isPublic: value })}
          />
        )}
        {!official && isPublic ? (
          <Option
            label={t('social.createGroupApproval')}
            value={approval}
            onChange={(value) => change({ approval: value })}
          />
        ) : null}
        <Text size="sm" className="text-fg-muted">
          {t(groupHintKey(form))}
        </Text>
        {error ? (
          <Text size="sm" accessibilityRole="alert" style={{ color: errorAccent }}>
            {error}
          </Text>
        ) : null}
        <AppButton
          text={t(busy ? 'social.createGroupBusy' : 'social.createGroupAction')}
          disabled={busy}
          className="mt-[8px]"
          onPress={() => void create(form)}
        />
      </View>
    </SheetShell>
  );
}

interface OptionProps {
  label: string;
  value: boolean;
  onChange: (value: boolean) => void;
}

/**
 * Holds no state of its own: a flip shows once the form has taken the new value. The label goes to
 * the switch as well as to the text beside it, so that a screen reader can name the switch itself.
 */
function Option({ label, value, onChange }: OptionProps) {
  return (
    <View className="min-h-[44px] flex-row items-center justify-between gap-[12px]">
      <Text className="flex-1">{label}</Text>
      <Switch accessibilityLabel={label} value={value} onValueChange={onChange} />
    </View>
  );
}
