import '@/ui/i18n/messages/messagingChat';
import SendHorizontal from 'lucide-react-native/icons/send-horizontal';
import { StyleSheet, View } from 'react-native';
import { useT } from '@/ui/i18n/t';
import { useFontScale } from '@/ui/text/fontContexts';
import { Text } from '@/ui/text/Text';
import { MIN_TOUCH_TARGET_SIZE } from '@/ui/theme/layout';
import { useBrandTokens, useTextTokens } from '@/ui/theme/themeContext';
import { Icon } from '@/ui/toolkit/Icon';
import { Input, InputField } from '@/ui/toolkit/Input';
import { Pressable } from '@/ui/toolkit/Pressable';
import type { NativeImTextComposer } from './useNativeImTextComposer';

interface NativeImChatComposerProps {
  composer: NativeImTextComposer;
  enabled: boolean;
  error: string | null;
}

const MAX_LENGTH = 2000;
const LINE = 20;
const PADDING = 18;

/** Where messages are written. */
export function NativeImChatComposer({ composer, enabled, error }: NativeImChatComposerProps) {
  const t = useT();
  const { errorAccent, sheetBorder, primaryBorder, onGradient, disabledSurface } = useBrandTokens();
  const { muted } = useTextTokens();
  const lineHeight = Math.round(LINE * useFontScale());
  const height = Math.max(MIN_TOUCH_TARGET_SIZE, lineHeight + PADDING);
  const { canSubmit } = composer;
  const label = t('social.messageInputPlaceholder');
  return (
    <View style={[styles.dock, { borderTopColor: sheetBorder }]}>
      {error ? (
        <Text accessibilityLiveRegion="polite" style={[styles.error, { color: errorAccent }]}>
          {error}
        </Text>
      ) : null}
      <View style={styles.row}>
        <Input isDisabled={!enabled} className="min-h-0 min-w-0 flex-1" style={{ height }}>
          <InputField
            multiline
            value={composer.text}
            placeholder={label}
            accessibilityLabel={label}
            maxLength={MAX_LENGTH}
            style={[styles.field, { paddingVertical: (height - lineHeight) / 2 - 1 }]}
            onChangeText={composer.onChangeText}
          />
        </Input>
        <Pressable
          accessibilityLabel={t('social.send')}
          disabled={!canSubmit}
          className="active:opacity-70"
          style={[styles.send, { backgroundColor: canSubmit ? primaryBorder : disabledSurface }]}
          onPress={() => void composer.submit()}
        >
          <Icon as={SendHorizontal} size={20} color={canSubmit ? onGradient : muted} />
        </Pressable>
      </View>
    </View>
  );
}

const styles = StyleSheet.create({
  dock: {
    gap: 6,
    paddingHorizontal: 12,
    paddingVertical: 7,
    borderTopWidth: StyleSheet.hairlineWidth,
  },
  error: { fontSize: 12, lineHeight: 18 },
  row: { flexDirection: 'row', alignItems: 'flex-end', gap: 8 },
  field: { fontSize: 14, lineHeight: LINE },
  send: {
    width: MIN_TOUCH_TARGET_SIZE,
    height: MIN_TOUCH_TARGET_SIZE,
    borderRadius: 14,
    alignItems: 'center',
    justifyContent: 'center',
  },
});
