/*
 * Draws a question of the action sheet: a header that closes it, a description and a button for
 * each possible answer. All of it comes from the controller, and a press goes straight to the
 * action's `onPress`, so what follows an answer is decided there.
 */
import { View } from 'react-native';
import { SheetHeader } from '@/ui/sheet/SheetHeader';
import { Text } from '@/ui/text/Text';
import { useBrandTokens, useTextTokens } from '@/ui/theme/themeContext';
import { Pressable } from '@/ui/toolkit/Pressable';
import type { ImMessageActionSheet } from '../useImMessageActionSheet';

/** Asks for a reason, or whether it shall really be done. */
export function ActionQuestion({ controller }: { controller: ImMessageActionSheet }) {
  const { title, description, actions, close } = controller;
  const { errorAccent, actionSurface } = useBrandTokens();
  const { primary } = useTextTokens();
  // The description is cut after four lines. The labels have no such limit: a button is at least
  // 52 high and grows with a longer text.
  return (
    <>
      <SheetHeader title={title} onClose={close} noBorder />
      <View className="gap-[10px] px-[16px] pb-[8px]">
        <Text numberOfLines={4} className="text-fg-secondary">
          {description}
        </Text>
        {actions.map(({ id, label, destructive, onPress }) => (
          <Pressable
            key={id}
            className="min-h-[52px] items-center justify-center rounded-[16px] px-[16px] py-[8px] active:opacity-70"
            style={{ backgroundColor: actionSurface }}
            onPress={onPress}
          >
            <Text className="text-center" style={{ color: destructive ? errorAccent : primary }}>
              {label}
            </Text>
          </Pressable>
        ))}
      </View>
    </>
  );
}
