/*
 * Draws the help chat as one scrolling column: a welcome, a button for each topic, the exchange so
 * far and, while an answer is pending, a typing row. The caller passes in what useFaqChat returns.
 * A pressed topic goes to its ask, which adds the question at once and the answer after a delay;
 * both come back through entries. Each growth of the content scrolls the list to its end.
 */
import '@/ui/i18n/messages/contactFaq';
import Bot from 'lucide-react-native/icons/bot';
import { type ReactNode, useRef } from 'react';
import { ScrollView, View } from 'react-native';
import { useT } from '@/ui/i18n/t';
import { Text } from '@/ui/text/Text';
import { cn } from '@/ui/toolkit/cn';
import { Icon } from '@/ui/toolkit/Icon';
import { Pressable } from '@/ui/toolkit/Pressable';
import { Spinner } from '@/ui/toolkit/Spinner';
import { CONTACT_FAQ_TOPICS } from './contactFaqTopics';
import type { FaqEntry, useFaqChat } from './useFaqChat';

interface FaqChatProps {
  chat: ReturnType<typeof useFaqChat>;
  onSupport: () => void;
}

export function FaqChat({ chat, onSupport }: FaqChatProps) {
  const t = useT();
  const list = useRef<ScrollView>(null);
  const { entries, isTyping, ask } = chat;
  return (
    <ScrollView
      ref={list}
      keyboardShouldPersistTaps="handled"
      className="flex-1"
      contentContainerClassName="gap-[12px] p-[16px]"
      onContentSizeChange={() => list.current?.scrollToEnd({ animated: true })}
    >
      <View className="flex-row items-start gap-[8px]">
        <View className="h-[36px] w-[36px] items-center justify-center rounded-full bg-brand-action-surface">
          <Icon as={Bot} size={20} className="text-brand-accent" />
        </View>
        <Bubble>{t('social.contactsUpgradeFaqWelcome')}</Bubble>
      </View>
      {CONTACT_FAQ_TOPICS.map((topic) => {
        // The key is built from the topic's name, so a new topic needs a question message and an
        // answer message under matching keys. The press hands ask the topic along with the text;
        // that skips the keyword search, which might settle on another topic if the wording
        // touches several.
        const question = t(`social.contactsUpgradeFaqQuestion_${topic}`);
        return (
          <Pressable
            key={topic}
            disabled={isTyping}
            className="min-h-[44px] justify-center self-start rounded-[14px] bg-brand-action-surface px-[14px] py-[8px] active:opacity-70 disabled:opacity-50"
            onPress={() => ask(question, topic)}
          >
            <Text size="sm" className="text-brand-accent">
              {question}
            </Text>
          </Pressable>
        );
      })}
      {entries.map((entry) => (
        <Entry key={entry.id} entry={entry} onSupport={onSupport} />
      ))}
      {isTyping ? (
        <View aria-live="polite" className="flex-row items-center gap-[8px]">
          <Spinner size="small" />
          <Text size="sm" className="text-fg-muted">
            {t('social.contactsUpgradeFaqTyping')}
          </Text>
        </View>
      ) : null}
    </ScrollView>
  );
}

/**
 * A question carries its own text, whereas an answer carries only its topic and gets its words
 * here. A null topic means that no keyword matched, and then the way to human support is offered
 * below the fallback text.
 */
function Entry({ entry, onSupport }: { entry: FaqEntry; onSupport: () => void }) {
  const t = useT();
  if ('question' in entry) return <Bubble isOwn>{entry.question}</Bubble>;
  if (entry.topic) return <Bubble>{t(`social.contactsUpgradeFaqAnswer_${entry.topic}`)}</Bubble>;
  return (
    <View className="items-start gap-[4px]">
      <Bubble>{t('social.contactsUpgradeFaqFallback')}</Bubble>
      <Pressable className="min-h-[44px] justify-center active:opacity-70" onPress={onSupport}>
        <Text size="sm" className="font-medium text-brand-accent">
          {t('imProfile.supportTitle')}
        </Text>
      </Pressable>
    </View>
  );
}

/**
 * It may shrink because React Native views don't by default, and the welcome bubble shares its row
 * with the round icon.
 */
function Bubble({ isOwn = false, children }: { isOwn?: boolean; children: ReactNode }) {
  return (
    <View
      className={cn(
        'max-w-[86%] shrink rounded-[16px] px-[14px] py-[10px]',
        isOwn ? 'self-end bg-brand-accent/10' : 'self-start bg-brand-action-surface',
      )}
    >
      <Text selectable size="sm" className="text-fg-primary">
        {children}
      </Text>
    </View>
  );
}
