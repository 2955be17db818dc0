/*
 * Draws the sheet in which the user types a remark about a contact. The state lives in the editor
 * that the parent passes in: each keystroke goes to its setDraft, the save button calls its save,
 * and the new draft and saving flag come back through the same prop. The sheet also closes through
 * that editor, while the error text is worked out by the parent.
 */
import { MAX_CONTACT_REMARK } from '@/im/requests/contacts/contactMetadata';
import { AppButton } from '@/ui/buttons/AppButton';
import { useT } from '@/ui/i18n/t';
import { SheetHeader } from '@/ui/sheet/SheetHeader';
import { SheetShell } from '@/ui/sheet/SheetShell';
import { Text } from '@/ui/text/Text';
import { useBrandTokens } from '@/ui/theme/themeContext';
import { Box } from '@/ui/toolkit/Box';
import { Input, InputField } from '@/ui/toolkit/Input';
import type { useRemarkEditor } from './useRemarkEditor';

interface RemarkSheetProps {
  editor: ReturnType<typeof useRemarkEditor>;
  /** For the user; empty for none. */
  error: string;
}

export function RemarkSheet({ editor, error }: RemarkSheetProps) {
  const t = useT();
  const { errorAccent } = useBrandTokens();
  const { draft, saving } = editor;
  // A null draft means that the current remark isn't there yet, while an empty string is a real
  // draft. Until then the field shows a loading placeholder, and both it and the save button are
  // disabled, so nothing is saved over a remark the user hasn't seen.
  const isLoading = draft === null;
  const label = t('social.chatSettingsRemark');
  return (
    <SheetShell isOpen={editor.isOpen} onClose={editor.close}>
      <SheetHeader title={label} onClose={editor.close} noBorder />
      <Box className="gap-[16px] px-[20px] pb-[20px]">
        <Input isDisabled={isLoading || saving}>
          <InputField
            value={draft ?? ''}
            accessibilityLabel={label}
            placeholder={isLoading ? t('social.contactsUpgradeRemarkLoading') : undefined}
            maxLength={MAX_CONTACT_REMARK}
            onChangeText={editor.setDraft}
          />
        </Input>
        {error ? (
          <Text size="sm" accessibilityRole="alert" style={{ color: errorAccent }}>
            {error}
          </Text>
        ) : null}
        <AppButton
          text={t('common.save')}
          disabled={isLoading || saving}
          loading={saving}
          onPress={() => void editor.save()}
        />
      </Box>
    </SheetShell>
  );
}
