/*
 * Joins a question chat to its input and to a support sheet. useFaqChat holds the conversation:
 * FaqChat displays it, and FaqComposer hands new questions to its ask and is disabled while an
 * answer is being typed. Support opens from within the chat or from the link below it, both
 * through the same handler.
 */
import '@/ui/i18n/messages/contactFaq';
import { useState } from 'react';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { getFloatingTabBarContentInset } from '@/frame/tabs/floatingTabBarInset';
import { useNativeImAccountKey } from '@/im/session/useNativeImAccountKey';
import { useT } from '@/ui/i18n/t';
import { Text } from '@/ui/text/Text';
import { AboveKeyboard } from '@/ui/toolkit/AboveKeyboard';
import { Box } from '@/ui/toolkit/Box';
import { Pressable } from '@/ui/toolkit/Pressable';
import { ImDetailHeader } from '../messaging-kit/ImDetailHeader';
import { FaqChat } from './help/FaqChat';
import { FaqComposer } from './help/FaqComposer';
import { NativeImSupportSheet } from './help/NativeImSupportSheet';
import { useFaqChat } from './help/useFaqChat';

/** Answers questions about messaging. No question leaves the phone. */
export function NativeImFaqScreen() {
  const t = useT();
  // The account key serves as the React key of Faq, so another account gets a newly mounted chat
  // with fresh hook state and a closed sheet.
  return (
    <Box className="flex-1 bg-brand-page-bg">
      <ImDetailHeader compact title={t('social.contactsUpgradeFaqTitle')} />
      <Faq key={useNativeImAccountKey()} />
    </Box>
  );
}

/**
 * A component of its own because the key must sit on the element whose state is to be reset; hooks
 * called in the screen itself would outlive a change of account.
 */
function Faq() {
  const t = useT();
  // The safe-area inset alone doesn't count the floating tab bar, so it is converted before
  // AboveKeyboard gets it.
  const { bottom } = useSafeAreaInsets();
  const chat = useFaqChat();
  const [isSupportOpen, setSupportOpen] = useState(false);
  const openSupport = () => setSupportOpen(true);
  return (
    <AboveKeyboard bottomInset={getFloatingTabBarContentInset(bottom)}>
      <FaqChat chat={chat} onSupport={openSupport} />
      <Pressable
        className="min-h-[44px] items-center justify-center active:opacity-70"
        onPress={openSupport}
      >
        <Text size="sm" className="text-brand-accent">
          {t('social.contactsUpgradeFaqSupport')}
        </Text>
      </Pressable>
      <Box className="pb-[12px]">
        <FaqComposer disabled={chat.isTyping} onAsk={chat.ask} />
      </Box>
      <NativeImSupportSheet isOpen={isSupportOpen} onClose={() => setSupportOpen(false)} />
    </AboveKeyboard>
  );
}
