/*
 * Draws the form for one title, new or existing, with its name, its colour and the buttons to save
 * or drop it. The draft belongs to the parent: each keystroke or colour sends up a whole new
 * draft, which comes back as a prop. The name is cut while typing, and saving needs a name that
 * survives normalizing.
 */
import { View } from 'react-native';
import { GROUP_TITLE_COLORS, normalizeGroupTitleName } from '@/im/model/groups/groupTitles';
import { AppButton } from '@/ui/buttons/AppButton';
import { useT } from '@/ui/i18n/t';
import { Text } from '@/ui/text/Text';
import { useTextTokens } from '@/ui/theme/themeContext';
import { Input, InputField } from '@/ui/toolkit/Input';
import { Pressable } from '@/ui/toolkit/Pressable';
import { useGroupTitleColors } from '../../messaging-kit/useGroupTitleColors';
import type { TitleDraft } from './useTitlesManager';

interface TitleEditorProps {
  draft: TitleDraft;
  /**
   * Locks the name, the colours and cancelling, so the draft can't change or vanish while it is
   * being sent.
   */
  busy: boolean;
  /**
   * Locks saving only. After a failed reading, say, the text can still be edited or given up.
   */
  disabled: boolean;
  onChange: (draft: TitleDraft) => void;
  onCancel: () => void;
  onSave: () => void;
}

/**
 * Counted in code points, as Array.from splits a text. Nine letters are cut to eight, while eight
 * emoji of two units each are kept whole and fill the 16 units that the field allows.
 */
const MAX_SIGNS = 8;
/** A sign may take two of what the field counts. */
const MAX_LENGTH = 2 * MAX_SIGNS;

export function TitleEditor(props: TitleEditorProps) {
  const { draft, busy, disabled, onChange, onCancel, onSave } = props;
  const t = useT();
  const colors = useGroupTitleColors();
  const { primary } = useTextTokens();
  // Only decides whether saving is possible. The draft keeps the name as typed, and the normalized
  // form isn't sent from here.
  const isNamed = normalizeGroupTitleName(draft.name) !== undefined;
  return (
    <View className="gap-[10px]">
      <Input>
        <InputField
          value={draft.name}
          editable={!busy}
          maxLength={MAX_LENGTH}
          placeholder={t('groupTitles.name')}
          accessibilityLabel={t('groupTitles.name')}
          onChangeText={(text) =>
            onChange({ ...draft, name: Array.from(text).slice(0, MAX_SIGNS).join('') })
          }
        />
      </Input>
      <Text size="sm" className="text-fg-muted">
        {t('groupTitles.nameHint')}
      </Text>
      <View className="flex-row flex-wrap gap-[8px]">
        {GROUP_TITLE_COLORS.map((color) => (
          <Pressable
            key={color}
            accessibilityLabel={t(`groupTitles.colors.${color}`)}
            aria-selected={draft.color === color}
            disabled={busy}
            className="h-[40px] w-[40px] items-center justify-center rounded-full border-2 disabled:opacity-60"
            style={{ borderColor: draft.color === color ? primary : 'transparent' }}
            onPress={() => onChange({ ...draft, color })}
          >
            <View
              className="h-[28px] w-[28px] rounded-full"
              style={{ backgroundColor: colors[color] }}
            />
          </Pressable>
        ))}
      </View>
      <AppButton text={t('common.save')} disabled={disabled || !isNamed} onPress={onSave} />
      <AppButton text={t('common.cancel')} variant="outline" disabled={busy} onPress={onCancel} />
    </View>
  );
}
