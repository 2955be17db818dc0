/*
 * A form for the remark and tags that the user keeps about one contact. useContactMetadataSheet
 * owns the draft, its loading and saving, and the closing; this component only draws that state
 * and passes edits on. Until there is a draft, a loading or error state takes the form's place.
 */
import '@/ui/i18n/messages/contactRemarks';
import type { ComponentProps } from 'react';
import { MAX_CONTACT_REMARK } from '@/im/requests/contacts/contactMetadata';
import { AppButton } from '@/ui/buttons/AppButton';
import { useT } from '@/ui/i18n/t';
import { SheetHeader } from '@/ui/sheet/SheetHeader';
import { SheetShell } from '@/ui/sheet/SheetShell';
import { useFontScale } from '@/ui/text/fontContexts';
import { Text } from '@/ui/text/Text';
import { useBrandTokens } from '@/ui/theme/themeContext';
import { Box } from '@/ui/toolkit/Box';
import { Input, InputField } from '@/ui/toolkit/Input';
import { ImScreenState } from '../../messaging-kit/ImScreenState';
import { useContactMetadataSheet } from './useContactMetadataSheet';

interface NativeImContactMetadataSheetProps {
  userId: string;
  onClose: () => void;
}

/**
 * Limits the whole text of the tags field, all tags together, not a single tag.
 */
const MAX_TAGS_TEXT = 220;

/** The user's own name for somebody, and their tags. Open for as long as it is drawn. */
export function NativeImContactMetadataSheet(props: NativeImContactMetadataSheetProps) {
  const t = useT();
  const { errorAccent } = useBrandTokens();
  // The shell and the header both close through sheet.close, not through props.onClose, so that
  // the hook has its say before the sheet goes away. Keep it so for any further way out.
  const sheet = useContactMetadataSheet(props.userId, props.onClose);
  // The error has two places. Without a draft it means that loading failed, and a retry is
  // offered; with one it is shown above the save button, and the fields keep what was typed.
  const { draft, saving, error } = sheet;
  return (
    <SheetShell isOpen onClose={sheet.close}>
      <SheetHeader title={t('social.chatSettingsRemarkTags')} onClose={sheet.close} noBorder />
      {draft ? (
        <Box className="gap-[8px] px-[16px] pb-[8px]">
          <LabelledField
            label={t('social.chatSettingsRemark')}
            value={draft.remark}
            maxLength={MAX_CONTACT_REMARK}
            editable={!saving}
            onChangeText={(remark) => sheet.edit({ remark })}
          />
          <LabelledField
            label={t('social.chatSettingsTags')}
            value={draft.tags}
            maxLength={MAX_TAGS_TEXT}
            editable={!saving}
            onChangeText={(tags) => sheet.edit({ tags })}
          />
          <Text size="sm" className="text-fg-muted">
            {t('social.chatSettingsTagsHint')}
          </Text>
          {error ? (
            <Text size="sm" accessibilityRole="alert" style={{ color: errorAccent }}>
              {t(error)}
            </Text>
          ) : null}
          <AppButton
            text={t('common.save')}
            disabled={saving}
            loading={saving}
            className="mt-[8px]"
            onPress={() => void sheet.save()}
          />
        </Box>
      ) : (
        <ImScreenState
          compact
          loading={!error}
          message={t(error ?? 'social.contactsUpgradeRemarkLoading')}
          onRetry={error ? () => void sheet.load() : undefined}
        />
      )}
    </SheetShell>
  );
}

/**
 * Whatever InputField takes can be passed through, with the label besides.
 */
type LabelledFieldProps = ComponentProps<typeof InputField> & { label: string };

/**
 * The label is also what a screen reader announces; it is set after the spread, so it wins over an
 * accessibilityLabel among the other props.
 */
function LabelledField({ label, ...field }: LabelledFieldProps) {
  // 48 at font scale 1; the scale takes over above about 1.14, giving 63 at 1.5.
  const height = Math.max(48, 42 * useFontScale());
  return (
    <>
      <Text size="sm" className="text-fg-secondary">
        {label}
      </Text>
      <Input style={{ height }}>
        <InputField {...field} accessibilityLabel={label} />
      </Input>
    </>
  );
}
