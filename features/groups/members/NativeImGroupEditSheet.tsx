/*
 * Draws a sheet for one text, either as an editable field with a save button or as plain reading
 * with links. The typed value lives here, while saving, the busy flag and the error belong to the
 * caller. On save the trimmed text goes to onSave, and the sheet asks to be closed if that gives
 * true. The caller closes it by no longer drawing it.
 */
import '@/ui/i18n/messages/groupTextSheet';
import { useState } from 'react';
import { ScrollView, StyleSheet } from 'react-native';
import { useT } from '@/ui/i18n/t';
import { SheetHeader } from '@/ui/sheet/SheetHeader';
import { SheetShell } from '@/ui/sheet/SheetShell';
import { Text } from '@/ui/text/Text';
import { useBrandTokens } from '@/ui/theme/themeContext';
import { Input, InputField } from '@/ui/toolkit/Input';
import { Pressable } from '@/ui/toolkit/Pressable';
import { useSheetRoom } from '../settings/useSheetRoom';
import { GroupTextView } from './GroupTextView';

interface NativeImGroupEditSheetProps {
  title: string;
  /** Counts when the sheet appears: each edit takes a sheet of its own. */
  initialValue: string;
  multiline?: boolean;
  /**
   * Without it, a text of nothing but spaces keeps the save button disabled, because the text is
   * trimmed before the test.
   */
  allowEmpty?: boolean;
  /** Shows the text, with its links, and saves nothing. */
  readOnly?: boolean;
  confirmLabel?: string;
  destructive?: boolean;
  /**
   * Falls back to 50. It limits what is typed, before trimming, so spaces at the ends count too.
   */
  maxLength?: number;
  /**
   * Locks the field and the button, and puts the saving text in place of the button's label.
   */
  busy: boolean;
  error: string | null;
  onClose: () => void;
  /** Gets the trimmed text; true closes the sheet. */
  onSave: (text: string) => Promise<boolean>;
}

/**
 * Lower bound for the sheet's maximum height, for when little room is left.
 */
const MIN_HEIGHT = 220;

/** Shows or changes one text of a group. Open for as long as it is drawn. */
export function NativeImGroupEditSheet(props: NativeImGroupEditSheetProps) {
  const { title, initialValue, multiline = false, readOnly = false, busy, error, onClose } = props;
  const t = useT();
  const { errorAccent } = useBrandTokens();
  // useState takes the initial value at mount, so a later change of the prop doesn't overwrite
  // what was typed.
  const [value, setValue] = useState(initialValue);
  // With a room of 180 the limit is 220; with 600 it is 600. The sheet itself doesn't scroll, so
  // the inner ScrollView has to fit its content into this height.
  const maxHeight = Math.max(MIN_HEIGHT, useSheetRoom());
  const text = value.trim();

  // After false the sheet stays open with the typed text, so the user can try again. It has no
  // catch: onSave is expected to report failure as false, as MiningRestriction.freeze does.
  const save = async () => {
    if (await props.onSave(text)) onClose();
  };
  return (
    <SheetShell isOpen onClose={onClose} scrollable={false} contentStyle={{ maxHeight }}>
      <SheetHeader title={title} onClose={onClose} noBorder />
      <ScrollView
        keyboardShouldPersistTaps="handled"
        style={styles.scroll}
        contentContainerClassName="gap-[12px] px-[16px] pb-[8px]"
      >
        {readOnly ? (
          <GroupTextView text={initialValue} onClose={onClose} />
        ) : (
          <>
            <Input>
              <InputField
                value={value}
                placeholder={title}
                accessibilityLabel={title}
                editable={!busy}
                multiline={multiline}
                maxLength={props.maxLength ?? 50}
                style={[styles.field, multiline && styles.lines]}
                onChangeText={setValue}
              />
            </Input>
            {error ? (
              <Text size="sm" accessibilityRole="alert" style={{ color: errorAccent }}>
                {error}
              </Text>
            ) : null}
            <SaveButton
              label={busy ? t('social.groupSaving') : (props.confirmLabel ?? t('common.save'))}
              busy={busy}
              disabled={busy || (!text && !props.allowEmpty)}
              destructive={props.destructive ?? false}
              onPress={() => void save()}
            />
          </>
        )}
      </ScrollView>
    </SheetShell>
  );
}

interface SaveButtonProps {
  label: string;
  busy: boolean;
  disabled: boolean;
  destructive: boolean;
  onPress: () => void;
}

/**
 * The label is also the accessible name, so a screen reader gets the saving text while busy.
 */
function SaveButton({ label, busy, disabled, destructive, onPress }: SaveButtonProps) {
  // A destructive save takes the error colour as its background; the text colour is the same in
  // both cases.
  const { errorAccent, gradientFrom, onGradient } = useBrandTokens();
  return (
    <Pressable
      accessibilityLabel={label}
      aria-busy={busy}
      disabled={disabled}
      className="min-h-[50px] items-center justify-center rounded-[12px] px-[16px] active:opacity-80 disabled:opacity-50"
      style={{ backgroundColor: destructive ? errorAccent : gradientFrom }}
      onPress={onPress}
    >
      <Text className="font-medium" style={{ color: onGradient }}>
        {label}
      </Text>
    </Pressable>
  );
}

/**
 * The scroll area may shrink, which lets it stay below the maximum height. A multiline field is at
 * least 140 high: less 12 of padding above and below, 116 remain, almost six lines of 20.
 */
const styles = StyleSheet.create({
  scroll: { flexShrink: 1 },
  field: { fontSize: 13, lineHeight: 20 },
  lines: { minHeight: 140, paddingVertical: 12, textAlignVertical: 'top' },
});
