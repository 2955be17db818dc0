/*
 * A text field with a send button for free questions. The draft lives here and is handed up
 * through onAsk, while the caller decides through disabled when nothing may be typed or sent.
 */
import '@/ui/i18n/messages/contactFaq';
import Send from 'lucide-react-native/icons/send';
import { useState } from 'react';
import { View } from 'react-native';
import { useT } from '@/ui/i18n/t';
import { useFontScale } from '@/ui/text/fontContexts';
import { Icon } from '@/ui/toolkit/Icon';
import { Input, InputField } from '@/ui/toolkit/Input';
import { Pressable } from '@/ui/toolkit/Pressable';

interface FaqComposerProps {
  disabled: boolean;
  onAsk: (question: string) => void;
}

const MAX_LENGTH = 300;

export function FaqComposer({ disabled, onAsk }: FaqComposerProps) {
  const t = useT();
  // Grows with the user's font scale so that large text isn't cut off: 46 at scale 1, 60 at scale
  // 1.5.
  const height = Math.max(46, Math.round(40 * useFontScale()));
  const [text, setText] = useState('');
  const cannotSend = disabled || text.trim() === '';
  // The keyboard's send key calls this too, past the button's disabled state, so the check is made
  // here again. Clearing the field first doesn't lose the question, as text still holds the value
  // of this render.
  const send = () => {
    if (cannotSend) return;
    setText('');
    onAsk(text);
  };
  return (
    <View className="flex-row items-center gap-[8px] px-[16px]">
      <Input className="min-h-0 flex-1" style={{ height }}>
        <InputField
          value={text}
          maxLength={MAX_LENGTH}
          editable={!disabled}
          returnKeyType="send"
          submitBehavior="submit"
          accessibilityLabel={t('social.contactsUpgradeFaqPlaceholder')}
          placeholder={t('social.contactsUpgradeFaqPlaceholder')}
          style={TEXT}
          onChangeText={setText}
          onSubmitEditing={send}
        />
      </Input>
      <Pressable
        accessibilityLabel={t('social.contactsUpgradeMessage')}
        disabled={cannotSend}
        className="h-[44px] w-[44px] items-center justify-center active:opacity-70 disabled:opacity-40"
        onPress={send}
      >
        <Icon as={Send} size={20} className="text-brand-accent" />
      </Pressable>
    </View>
  );
}

const TEXT = { fontSize: 13, lineHeight: 19 };
