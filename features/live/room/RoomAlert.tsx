import '@/ui/i18n/messages/liveRoom';
import { View } from 'react-native';
import { useT } from '@/ui/i18n/t';
import { Text } from '@/ui/text/Text';
import { Pressable } from '@/ui/toolkit/Pressable';

interface RoomAlertProps {
  error: string | null;
  /** Brings the viewer back into the room. */
  onJoin?: () => unknown;
  /** Asks for the host's picture anew. */
  onRetryVideo?: () => unknown;
}

/** What is wrong in the room, with the one press that may mend it. */
export function RoomAlert({ error, onJoin, onRetryVideo }: RoomAlertProps) {
  const t = useT();
  const action = onJoin ?? onRetryVideo;
  if (!error && !action) return null;
  return (
    <View className="flex-row items-center justify-center gap-[10px] px-[14px] py-[4px]">
      {error ? (
        <Text size="sm" role="alert" className="shrink text-error-500">
          {error}
        </Text>
      ) : null}
      {action ? (
        <Pressable
          className="min-h-[44px] justify-center rounded-[12px] bg-brand-action-surface px-[14px] active:opacity-70"
          onPress={() => action()}
        >
          <Text size="sm" bold>
            {t(onJoin ? 'social.liveJoinAgain' : 'social.liveRetryVideo')}
          </Text>
        </Pressable>
      ) : null}
    </View>
  );
}
