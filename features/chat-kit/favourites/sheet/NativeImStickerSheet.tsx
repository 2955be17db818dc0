/*
 * Draws a sheet with the stickers that the controller holds, in rows of three, and a button to add
 * one. The outer component wires the controller's `open` and `close` to the sheet; the inner one
 * turns presses on a tile into `send`, `remove` and a preview. A removal goes through a question
 * first, so `remove` is handed to the dialog as its confirmation and isn't run by the press
 * itself. The one state kept here is which sticker is previewed.
 */
import '@/ui/i18n/messages/messagingChat';
import '@/ui/i18n/messages/messagingFavorites';
import '@/ui/i18n/messages/messagingMedia';
import '@/ui/i18n/messages/messagingTray';
import { useState } from 'react';
import { FlatList, useWindowDimensions, View } from 'react-native';
import { AppButton } from '@/ui/buttons/AppButton';
import { useT } from '@/ui/i18n/t';
import { Text } from '@/ui/text/Text';
import { useBrandTokens } from '@/ui/theme/themeContext';
import { Spinner } from '@/ui/toolkit/Spinner';
import { NativeImImagePreview } from '../../NativeImImagePreview';
import type { NativeImChatStickersController } from '../../useNativeImChatStickers';
import { useDeleteQuestion } from '../useDeleteQuestion';
import { LibrarySheet } from './LibrarySheet';
import { StickerTile } from './StickerTile';

/**
 * Has to stay above 1 while the list is given `columnWrapperStyle`, which FlatList refuses for a
 * single column.
 */
const COLUMNS = 3;
const GAP = 10;
const PADDING = 16;

interface NativeImStickerSheetProps {
  controller: NativeImChatStickersController;
}

/** The user's stickers: a tap sends one. */
export function NativeImStickerSheet({ controller }: NativeImStickerSheetProps) {
  const t = useT();
  return (
    <LibrarySheet
      isOpen={controller.open}
      title={t('social.stickers')}
      hint={t('social.stickerLocalHint')}
      onClose={controller.close}
    >
      <Stickers controller={controller} />
    </LibrarySheet>
  );
}

function Stickers({ controller }: NativeImStickerSheetProps) {
  const { open, items, busy, error, enabled, add, send, remove } = controller;
  const t = useT();
  const { errorAccent } = useBrandTokens();
  const { askToDelete, confirmationDialog } = useDeleteQuestion();
  // Three tiles, two gaps and the padding have to fit the window: at 390 wide, 390 − 32 − 20
  // leaves 338, and each tile is rounded down to 112.
  const room = useWindowDimensions().width - 2 * PADDING - (COLUMNS - 1) * GAP;
  const [previewId, setPreviewId] = useState<number>();
  // Looked up by id at each render, so the preview goes away by itself once its sticker has left
  // `items` or the sheet shuts.
  const preview = open ? items.find(({ id }) => id === previewId)?.attachment : undefined;
  return (
    <View style={{ flex: 1, gap: GAP, paddingHorizontal: PADDING }}>
      <AppButton
        variant="outline"
        size="sm"
        text={t('social.stickerAdd')}
        disabled={busy}
        onPress={() => void add()}
      />
      {error ? (
        <Text size="sm" accessibilityRole="alert" style={{ color: errorAccent }}>
          {error}
        </Text>
      ) : null}
      {busy ? <Spinner size="small" /> : null}
      <FlatList
        data={items}
        keyExtractor={({ id }) => String(id)}
        numColumns={COLUMNS}
        columnWrapperStyle={{ gap: GAP }}
        contentContainerStyle={{ gap: GAP, paddingBottom: GAP }}
        ListEmptyComponent={
          busy ? null : (
            <Text className="py-[24px] text-center text-fg-secondary">
              {t('social.stickerEmpty')}
            </Text>
          )
        }
        renderItem={({ item }) => (
          <StickerTile
            item={item}
            width={Math.floor(room / COLUMNS)}
            busy={busy}
            canSend={enabled}
            onSend={() => void send(item)}
            onPreview={() => setPreviewId(item.id)}
            onDelete={() => askToDelete(() => void remove(item))}
          />
        )}
      />
      {preview ? (
        <NativeImImagePreview uri={preview.uri} onClose={() => setPreviewId(undefined)} />
      ) : null}
      {open ? confirmationDialog : null}
    </View>
  );
}
