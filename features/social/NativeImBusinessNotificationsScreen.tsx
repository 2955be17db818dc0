/*
 * Lists the activity notices from the messaging state, under a header whose button marks them all
 * as read. The screen keeps no state of its own: the items and the unread count come from the
 * shared state, and opening and reading go through useActivityNotices. The header belongs to the
 * list, so it scrolls with the rows and stays above the message for an empty list.
 */
import '@/ui/i18n/messages/activityNotices';
import '@/ui/i18n/messages/contactsTab';
import { FlashList } from '@shopify/flash-list';
import { View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { getFloatingTabBarContentInset } from '@/frame/tabs/floatingTabBarInset';
import { useNativeImFields } from '@/im/session/useNativeIm';
import { useT } from '@/ui/i18n/t';
import { FloatingPageHeader } from '@/ui/rows/FloatingPageHeader';
import { Text } from '@/ui/text/Text';
import { Box } from '@/ui/toolkit/Box';
import { Pressable } from '@/ui/toolkit/Pressable';
import { ImScreenState } from '../messaging-kit/ImScreenState';
import { ActivityNoticeRow } from './notices/ActivityNoticeRow';
import { useActivityNotices } from './notices/useActivityNotices';

/** Which posts mention the user, or are new from people whom they follow. */
export function NativeImBusinessNotificationsScreen() {
  const t = useT();
  // Goes into the padding below the rows, so the last notice can be scrolled clear of the floating
  // tab bar.
  const { bottom } = useSafeAreaInsets();
  const { businessNotificationItems, businessNotificationUnreadCount } = useNativeImFields(
    'businessNotificationItems',
    'businessNotificationUnreadCount',
  );
  const { open, readAll } = useActivityNotices();
  // Follows the unread count and not the rows: with a count of 3 the button stays active, whatever
  // the list holds. It sets both the disabled state and the muted colour, so the two agree.
  const isAllRead = businessNotificationUnreadCount === 0;
  // Serves as the visible text and as the label for screen readers, which keeps them the same.
  const readAllLabel = t('social.activityNotificationsReadAll');
  return (
    <Box className="flex-1 bg-brand-page-bg">
      <FlashList
        data={businessNotificationItems}
        keyExtractor={({ messageId }) => messageId}
        renderItem={({ item }) => (
          <ActivityNoticeRow notice={item} onPress={() => void open(item)} />
        )}
        ListHeaderComponent={
          <FloatingPageHeader
            title={t('social.activityNotificationsTitle')}
            right={
              <Pressable
                accessibilityLabel={readAllLabel}
                disabled={isAllRead}
                className="min-h-[44px] justify-center active:opacity-70"
                onPress={() => void readAll()}
              >
                <Text
                  bold
                  className={isAllRead ? 'text-fg-muted' : 'text-brand-accent'}
                  style={{ fontSize: 13, lineHeight: 18 }}
                >
                  {readAllLabel}
                </Text>
              </Pressable>
            }
          />
        }
        ListEmptyComponent={
          <View className="min-h-[280px] justify-center">
            <ImScreenState compact message={t('social.activityNotificationsEmpty')} />
          </View>
        }
        contentContainerStyle={{ paddingBottom: getFloatingTabBarContentInset(bottom) }}
      />
    </Box>
  );
}
