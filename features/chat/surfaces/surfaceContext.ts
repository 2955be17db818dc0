import { createContext } from 'react';
import type { NativeImChatSurfaceStore } from '../chatSurfaces';

interface ChatSurfaceContext {
  readonly store: NativeImChatSurfaceStore;
  /** Chats can be shown: their user is known, and the app isn't locked. */
  readonly valid: boolean;
  readonly locked: boolean;
}

export const NativeImChatSurfaceContext = createContext<ChatSurfaceContext | null>(null);
