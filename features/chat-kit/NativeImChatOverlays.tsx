/*
 * Mounts the voice overlays, the message actions, the favorites and the stickers side by side over
 * a chat. It keeps no state of its own: the controllers passed in decide what is visible. Three of
 * the parts take their controller whole, while the favorites sheet takes plain values and
 * callbacks, so its controller is taken apart here.
 */
import { NativeImFavoriteSheet } from './favourites/sheet/NativeImFavoriteSheet';
import { NativeImStickerSheet } from './favourites/sheet/NativeImStickerSheet';
import { NativeImMessageActionSheet } from './NativeImMessageActionSheet';
import { NativeImVoiceOverlays } from './NativeImVoiceOverlays';
import type { ImMessageActionSheet } from './useImMessageActionSheet';
import type { NativeImChatFavoritesController } from './useNativeImChatFavorites';
import type { NativeImChatStickersController } from './useNativeImChatStickers';
import type { NativeImVoiceRecorder } from './voice/types';

interface NativeImChatOverlaysProps {
  voice: NativeImVoiceRecorder;
  actions: ImMessageActionSheet;
  favorites: NativeImChatFavoritesController;
  stickers: NativeImChatStickersController;
}

/** All that opens over a chat, each while its controller says so. */
export function NativeImChatOverlays(props: NativeImChatOverlaysProps) {
  const { voice, actions, favorites, stickers } = props;
  // The functions are picked out by name so that the rest can be spread onto the sheet as props.
  // One added to the controller later would be spread along with it unless it is named here too.
  const { show, setOpen, loadMore, send, remove, ...state } = favorites;
  return (
    <>
      <NativeImVoiceOverlays voice={voice} />
      <NativeImMessageActionSheet controller={actions} />
      <NativeImFavoriteSheet
        {...state}
        onClose={() => setOpen(false)}
        onReload={() => void show()}
        onLoadMore={() => void loadMore()}
        onSend={(item) => void send(item)}
        onRemove={(item) => void remove(item)}
      />
      <NativeImStickerSheet controller={stickers} />
    </>
  );
}
