/*
 * Shows a labelled text as a settings row and swaps it for an input while editing is true. The
 * parent owns that flag: onStart asks it to open the field, and onFinish to close it after a
 * cancel or a successful save. What is typed lives in OpenField alone and reaches the parent
 * through onSave, trimmed.
 */
import Pencil from 'lucide-react-native/icons/pencil';
import { useState } from 'react';
import { TextInput, View } from 'react-native';
import { useT } from '@/ui/i18n/t';
import { SETTINGS_MENU_TITLE_TEXT_STYLE } from '@/ui/page/settingsMenuMetrics';
import { useSettingsMenuTypography } from '@/ui/page/useSettingsMenuTypography';
import { Text } from '@/ui/text/Text';
import { useBrandTokens, useTextTokens } from '@/ui/theme/themeContext';
import { cn } from '@/ui/toolkit/cn';
import { Icon } from '@/ui/toolkit/Icon';
import { Pressable } from '@/ui/toolkit/Pressable';
import { useRunAlone } from '@/ui/toolkit/useRunAlone';
import { PillButton } from './PillButton';

interface NativeImProfileEditableFieldProps {
  label: string;
  value: string;
  placeholder: string;
  /**
   * Limits what is typed, spaces at the ends included, as the trimming comes later.
   */
  maxLength: number;
  editing: boolean;
  disabled: boolean;
  onStart: () => void;
  onFinish: () => void;
  /** Whether the text was saved; it stays open otherwise. */
  onSave: (text: string) => Promise<boolean>;
}

/** A text that is changed where it stands. */
export function NativeImProfileEditableField(props: NativeImProfileEditableFieldProps) {
  const { label, value, placeholder, editing, disabled, onStart } = props;
  const t = useT();
  const { rowStyle } = useSettingsMenuTypography();
  // OpenField is mounted afresh for each edit, so its text starts from the current value and a
  // cancel needs no reset.
  if (editing) return <OpenField {...props} />;
  return (
    <View className="flex-row items-center gap-[12px]" style={[rowStyle, { paddingRight: 0 }]}>
      <Text className="text-fg-primary" style={SETTINGS_MENU_TITLE_TEXT_STYLE}>
        {label}
      </Text>
      <Text
        numberOfLines={1}
        className={cn('min-w-0 flex-1 text-right', value ? 'text-fg-primary' : 'text-fg-muted')}
        style={SETTINGS_MENU_TITLE_TEXT_STYLE}
      >
        {value || placeholder}
      </Text>
      <Pressable
        accessibilityLabel={`${t('common.edit')} ${label}`}
        disabled={disabled}
        className="min-h-[44px] w-[44px] items-center justify-center active:opacity-70 disabled:opacity-50"
        onPress={onStart}
      >
        <Icon as={Pencil} size={16} className="text-fg-secondary" />
      </Pressable>
    </View>
  );
}

function OpenField(props: NativeImProfileEditableFieldProps) {
  const { label, value, placeholder, maxLength, disabled, onFinish, onSave } = props;
  const t = useT();
  const { rowStyle, inputTextStyle } = useSettingsMenuTypography();
  const { primary, muted } = useTextTokens();
  const { primaryBorder } = useBrandTokens();
  // Takes value at mount only: if value changes during the edit, the typed text stays, though
  // cannotSave compares it with the new value.
  const [text, setText] = useState(value);
  const { isRunning, runAlone } = useRunAlone();
  const trimmed = text.trim();
  // A text that is empty or unchanged after trimming can't be saved: with the value 'Ann', the
  // text ' Ann ' counts as unchanged. Cancel depends on isRunning alone, so it still works in
  // these cases.
  const cannotSave = disabled || isRunning || trimmed === '' || trimmed === value.trim();
  const save = () => {
    // The save button is disabled by the same flag, but the keyboard's done key calls save
    // directly and needs this check.
    if (cannotSave) return;
    void runAlone(async () => {
      // After a false answer the component stays mounted and keeps what was typed, so the user can
      // change it and try again.
      if (await onSave(trimmed)) onFinish();
    });
  };
  return (
    <View style={rowStyle}>
      <View className="flex-row items-center gap-[12px]">
        <Text className="text-fg-primary" style={SETTINGS_MENU_TITLE_TEXT_STYLE}>
          {label}
        </Text>
        <TextInput
          autoFocus
          accessibilityLabel={label}
          value={text}
          placeholder={placeholder}
          placeholderTextColor={muted}
          selectionColor={primaryBorder}
          cursorColor={primaryBorder}
          maxLength={maxLength}
          allowFontScaling={false}
          editable={!disabled && !isRunning}
          returnKeyType="done"
          className="min-h-[44px] min-w-0 flex-1 text-right web:outline-none"
          style={[inputTextStyle, { color: primary }]}
          onChangeText={setText}
          onSubmitEditing={save}
        />
      </View>
      <View className="flex-row justify-end gap-[8px]">
        <PillButton label={t('common.cancel')} disabled={isRunning} onPress={onFinish} />
        <PillButton isMain label={t('common.save')} disabled={cannotSave} onPress={save} />
      </View>
    </View>
  );
}
