/*
 * Shows a message as one pressable strip. The `x` is only a sign: a tap anywhere calls
 * `onDismiss`, and the caller has to take the banner away.
 */
import { Text } from '@/ui/text/Text';
import { Pressable } from '@/ui/toolkit/Pressable';

interface DappPhishingBannerProps {
  message: string;
  onDismiss: () => void;
}

export function DappPhishingBanner({ message, onDismiss }: DappPhishingBannerProps) {
  return (
    <Pressable
      onPress={onDismiss}
      className="w-full flex-row items-center border-error-200 border-b bg-error-0 px-[16px] py-[10px]"
    >
      <Text className="flex-1 text-[13px] text-error-700 font-medium">{message}</Text>
      <Text className="text-error-700 text-lg">x</Text>
    </Pressable>
  );
}
