import type { ComponentProps } from 'react';
import { AboveKeyboard } from '@/ui/toolkit/AboveKeyboard';

interface ChatKeyboardLiftProps extends ComponentProps<typeof AboveKeyboard> {
  /** Off where something around the chat makes room for the keyboard already. */
  enabled?: boolean;
}

/** Lifts a chat's messages and its field above the keyboard. */
export function ChatKeyboardLift({ enabled = true, ...props }: ChatKeyboardLiftProps) {
  return enabled ? <AboveKeyboard {...props} /> : props.children;
}
