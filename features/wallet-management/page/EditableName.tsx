/*
 * Shows a name as a button and edits a draft of it in a dialog. Opening copies the name into the
 * draft; confirming closes the dialog and hands the draft to the caller. The name on the button
 * changes only once the caller passes a new one.
 */
import PencilLine from 'lucide-react-native/icons/pencil-line';
import { useState } from 'react';
import { useT } from '@/ui/i18n/t';
import { ConfirmModal } from '@/ui/modal/ConfirmModal';
import { Text } from '@/ui/text/Text';
import { Box } from '@/ui/toolkit/Box';
import { Icon } from '@/ui/toolkit/Icon';
import { INPUT_MODAL_CLASS, Input, InputField } from '@/ui/toolkit/Input';
import { Pressable } from '@/ui/toolkit/Pressable';

/**
 * Compared with the trimmed length: a single letter between spaces is too short, two letters pass.
 */
const MIN_LENGTH = 2;

interface EditableNameProps {
  name: string;
  /** "Rename wallet". */
  action: string;
  /**
   * Gets the text as typed, not trimmed. Nothing here waits for the result, so the caller has to
   * deal with a failure.
   */
  onRename: (name: string) => void;
}

/** A name, and the dialog that changes it. */
export function EditableName({ name, action, onRename }: EditableNameProps) {
  const t = useT();
  const [isOpen, setIsOpen] = useState(false);
  const [typed, setTyped] = useState(name);
  const open = () => {
    // The initial state counts for the first render only. Without this copy, a draft given up
    // earlier would come back, and a name changed since then would be missing.
    setTyped(name);
    setIsOpen(true);
  };
  const isTooShort = typed.trim().length < MIN_LENGTH;
  const confirm = () => {
    // The keyboard's done key calls this as well, and the disabled button does not stop that.
    if (isTooShort) return;
    setIsOpen(false);
    onRename(typed);
  };
  return (
    <>
      <Pressable
        accessibilityLabel={`${name}, ${action}`}
        onPress={open}
        className="min-h-[44px] flex-row items-center gap-[6px] px-[8px] active:opacity-70"
      >
        <Text
          numberOfLines={1}
          className="max-w-[180px] shrink text-[18px] font-semibold text-fg-primary"
        >
          {name}
        </Text>
        <Icon as={PencilLine} size="sm" className="text-fg-secondary" />
      </Pressable>
      <ConfirmModal
        title={action}
        isOpen={isOpen}
        isDisabled={isTooShort}
        onClose={() => setIsOpen(false)}
        onConfirm={confirm}
      >
        <Box className="gap-[8px]">
          <Text className="text-[13px] font-medium text-fg-secondary">{t('wallet.name')}</Text>
          <Input className={INPUT_MODAL_CLASS}>
            <InputField
              value={typed}
              onChangeText={setTyped}
              autoCorrect={false}
              autoCapitalize="none"
              returnKeyType="done"
              onSubmitEditing={confirm}
              accessibilityLabel={t('wallet.name')}
              placeholder={t('wallet.inputNamePlaceholder')}
            />
          </Input>
        </Box>
      </ConfirmModal>
    </>
  );
}
