/*
 * Lets the user pick who gets a contact card and sends it after a confirmation. The hook supplies
 * the card, the recipients already filtered by the query, and the paging state; a tap on a row
 * stores its recipient in chosen, which opens the sheet. A send that succeeds replaces this page
 * with the private chat, while a failed one leaves the sheet open. Only chosen is kept here;
 * query, loading and error belong to the hook.
 */
import '@/ui/i18n/messages/messagingChat';
import '@/ui/i18n/messages/messagingHome';
import { FlashList } from '@shopify/flash-list';
import { router } from 'expo-router';
import { useEffect, useState } from 'react';
import { Keyboard, useWindowDimensions } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { getFloatingTabBarContentInset } from '@/frame/tabs/floatingTabBarInset';
import type { ContactCard } from '@/im/model/cards/contactCard';
import { useNativeImSceneFocus } from '@/im/session/sceneFocus';
import { useT } from '@/ui/i18n/t';
import { Text } from '@/ui/text/Text';
import { Box } from '@/ui/toolkit/Box';
import { Input, InputField } from '@/ui/toolkit/Input';
import { Spinner } from '@/ui/toolkit/Spinner';
import { NativeImContactCard } from '../../chat-kit/NativeImContactCard';
import { ImScreenState } from '../../messaging-kit/ImScreenState';
import type { Recipient } from './findRecipients';
import { RecipientRow } from './RecipientRow';
import { SendCardSheet } from './SendCardSheet';
import { useNativeImContactRecommendation } from './useNativeImContactRecommendation';

interface RecommendContentProps {
  userId: string | undefined;
  uid: string | undefined;
}

/**
 * The least height of a row, the same as min-h-[64px] in RecipientRow, so the two must change
 * together. Rows can grow taller, which makes the sum in canFill a low estimate.
 */
const ROW_HEIGHT = 64;

export function RecommendContent({ userId, uid }: RecommendContentProps) {
  const t = useT();
  const { bottom } = useSafeAreaInsets();
  const { height } = useWindowDimensions();
  const isFocused = useNativeImSceneFocus();
  const page = useNativeImContactRecommendation(userId, uid);
  const { card, recipients, loading, busy, error, loadMore } = page;
  const [chosen, setChosen] = useState<Recipient | null>(null);
  // Setting state while rendering makes React start this render over before the children draw, so
  // an old choice can't reopen the sheet when the page comes back. The test of chosen ends the
  // loop, as it is null the second time.
  if (chosen && !isFocused) setChosen(null);

  // What doesn't fill the screen can't be scrolled, and would never ask for the rest.
  const canFill =
    recipients.length * ROW_HEIGHT < height && page.hasMore && !loading && error === null;
  // Asks again whenever canFill turns true, as when a load ends with too few rows. At a height of
  // 800, 12 rows make 768 and ask for more, 13 make 832 and stop. The rows counted are those that
  // match the query, so a narrow search goes on loading. An error turns canFill false, which keeps
  // a failed load from repeating by itself.
  useEffect(() => {
    if (canFill) void loadMore();
  }, [canFill, loadMore]);

  const send = async ({ profile }: Recipient) => {
    if (!(await page.send(profile.userId))) return;
    // Replacing takes this page out of the history, so going back from the chat doesn't land on
    // it.
    router.replace({ pathname: '/im/private/[userId]', params: { userId: profile.userId } });
  };
  const choose = (recipient: Recipient) => {
    // Taps reach the rows with the keyboard still up, so it has to be put away here before the
    // sheet opens.
    Keyboard.dismiss();
    setChosen(recipient);
  };
  // Includes canFill because loading is still false in the render before the effect asks for more;
  // without it an empty list would briefly claim that there are no recipients.
  const isWaiting = loading || canFill;
  return (
    <>
      <Box className="px-[16px] pb-[8px]">
        <Input>
          <InputField
            value={page.query}
            placeholder={t('social.contactSearchRecipient')}
            accessibilityLabel={t('social.contactSearchRecipient')}
            autoCorrect={false}
            onChangeText={page.setQuery}
          />
        </Input>
      </Box>
      <FlashList
        data={recipients}
        keyExtractor={({ profile }) => profile.userId}
        renderItem={({ item }) => (
          <RecipientRow recipient={item} disabled={!card || busy} onPress={choose} />
        )}
        ListHeaderComponent={card ? <Recommended card={card} /> : null}
        ListEmptyComponent={
          error ? null : (
            <ImScreenState
              compact
              loading={isWaiting}
              message={t(isWaiting ? 'social.contactsLoading' : 'social.contactRecipientsEmpty')}
            />
          )
        }
        ListFooterComponent={
          <>
            {isWaiting && recipients.length > 0 ? (
              <Box className="items-center p-[16px]">
                <Spinner size="small" />
              </Box>
            ) : null}
            {error ? (
              <ImScreenState compact message={error} onRetry={() => void page.reload()} />
            ) : null}
          </>
        }
        keyboardShouldPersistTaps="handled"
        onEndReached={() => void loadMore()}
        contentContainerStyle={{ paddingBottom: getFloatingTabBarContentInset(bottom) }}
      />
      <SendCardSheet
        recipient={chosen}
        card={card}
        busy={busy}
        error={error}
        onClose={() => setChosen(null)}
        onSend={(recipient) => void send(recipient)}
      />
    </>
  );
}

/**
 * Serves as the list's header and scrolls away with the rows, which is why the title of the
 * recipients stands at its end.
 */
function Recommended({ card }: { card: ContactCard }) {
  const t = useT();
  return (
    <Box className="gap-[8px] px-[16px] pb-[4px]">
      <Text size="sm" className="text-fg-secondary">
        {t('social.contactRecommending')}
      </Text>
      <Box className="rounded-[12px] bg-brand-action-surface p-[12px]">
        <NativeImContactCard card={card} wide />
      </Box>
      <Text size="sm" className="mt-[8px] text-fg-secondary">
        {t('social.contactRecipients')}
      </Text>
    </Box>
  );
}
