/*
 * Draws a card with a title, a QR code and a hint, and a save button below it. Only the inner view
 * carries the capture ref, so the button and the save state stay out of the picture. Saving is
 * done by the object the caller passes in; the card keeps the button disabled until the code's
 * frame has been laid out, and also after drawing has failed. The card's measured width sets the
 * size of the code.
 */
import '@/ui/i18n/messages/messagingQr';
import { type ReactNode, type RefObject, useState } from 'react';
import { StyleSheet, useWindowDimensions, View } from 'react-native';
import QRCode from 'react-native-qrcode-svg';
import { captureError } from '@/api/log/captureError';
import { AppButton } from '@/ui/buttons/AppButton';
import { useT } from '@/ui/i18n/t';
import {
  SETTINGS_MENU_CARD_RADIUS,
  SETTINGS_MENU_NAME_TEXT_STYLE,
} from '@/ui/page/settingsMenuMetrics';
import { Text } from '@/ui/text/Text';
import { QrSaveState } from './qr/QrSaveState';
import type { NativeImQrSave } from './useNativeImQrSave';

interface NativeImQrCardProps {
  /** What the code says. */
  value: string;
  title: string;
  subtitle?: string;
  /** Under the title. */
  identity?: ReactNode;
  hint: string;
  /** Gets the part of the card that becomes the picture. */
  captureRef: RefObject<View | null>;
  saving: NativeImQrSave;
  /** As a card of the settings pages. */
  compactTitle?: boolean;
}

const MAX_WIDTH = 380;
/**
 * Added on each side of the code: at its largest, 224, the white field is 224 + 2 * 28 = 280 wide.
 */
const QUIET_ZONE = 28;

/** A code with whom it stands for, to be shown or saved. */
export function NativeImQrCard(props: NativeImQrCardProps) {
  const { value, title, subtitle, identity, hint, captureRef, saving, compactTitle } = props;
  const t = useT();
  const window = useWindowDimensions();
  // A first guess until onLayout brings the real width. A window 390 wide gives min(380, 350) =
  // 350, and the code is then min(224, 350 - 96) = 224. A card 300 wide gets a code of 204, and
  // below a width of 208 the code stays at 112.
  const [width, setWidth] = useState(Math.min(MAX_WIDTH, window.width - 40));
  // Set by the first layout of the code's frame; before that a save could run with no code to
  // capture.
  const [isDrawn, setDrawn] = useState(false);
  // Wins over the status of the saving: a code that couldn't be drawn reads as failed even where
  // no save was tried.
  const [hasFailed, setFailed] = useState(false);

  // The code tells of a failure while it is being drawn.
  const fail = (error: unknown) =>
    queueMicrotask(() => {
      // Put off to a microtask because React warns when one component sets its state while another
      // is rendering.
      captureError(error, { operation: 'native_im_qr_render' });
      setFailed(true);
    });
  return (
    <View
      onLayout={({ nativeEvent }) => setWidth(nativeEvent.layout.width)}
      style={compactTitle ? styles.wide : styles.card}
    >
      <View
        ref={captureRef}
        collapsable={false}
        className="items-center gap-[10px] bg-brand-action-surface px-[16px] py-[20px]"
        style={{ borderRadius: compactTitle ? SETTINGS_MENU_CARD_RADIUS : 20 }}
      >
        <Text
          numberOfLines={2}
          className="text-center text-fg-primary"
          style={compactTitle ? SETTINGS_MENU_NAME_TEXT_STYLE : styles.title}
        >
          {title}
        </Text>
        {identity}
        {subtitle ? (
          <Text size="sm" className="text-center text-fg-secondary">
            {subtitle}
          </Text>
        ) : null}
        <View
          accessible
          accessibilityRole="image"
          accessibilityLabel={t('social.qrCode')}
          onLayout={() => setDrawn(true)}
          style={styles.code}
        >
          <QRCode
            value={value}
            size={Math.max(112, Math.min(224, width - 96))}
            ecl="M"
            onError={fail}
          />
        </View>
        <Text size="sm" textBreakStrategy="balanced" className="text-center text-fg-secondary">
          {hint}
        </Text>
        <Text className="text-fg-muted" style={styles.caption}>
          Zanthorel
        </Text>
      </View>
      <AppButton
        text={t('social.qrSave')}
        loadingText={t('social.qrSaving')}
        loading={saving.busy}
        disabled={!isDrawn || hasFailed}
        className="mt-[16px]"
        onPress={() => void saving.save()}
      />
      <QrSaveState status={hasFailed ? 'failed' : saving.status} />
    </View>
  );
}

/**
 * Both forms fill their parent, but only the free-standing card is capped and centred. The wide
 * one may grow past the first guess of its width, which onLayout then corrects.
 */
const styles = StyleSheet.create({
  card: { width: '100%', maxWidth: MAX_WIDTH, alignSelf: 'center' },
  wide: { width: '100%' },
  title: { fontSize: 20, lineHeight: 28, fontWeight: '700' },
  // White in both modes, in the saved picture too: scanners need it.
  code: { padding: QUIET_ZONE, backgroundColor: '#FFFFFF', borderRadius: 12 },
  caption: { fontSize: 10, lineHeight: 14, letterSpacing: 4 },
});
