/*
 * Shows a picture over the whole screen and lets the user zoom it, switch to the original and save
 * it. An `ImagePreviewSource` holds the address and the status; the component subscribes to it,
 * hands it the current props and draws what it says. The zoomable image reports back to the source
 * when it has loaded or failed. The status then decides between spinner and error notice and
 * whether saving is possible.
 */
import '@/ui/i18n/messages/messagingEntry';
import '@/ui/i18n/messages/messagingMedia';
import Download from 'lucide-react-native/icons/download';
import { useLayoutEffect, useState, useSyncExternalStore } from 'react';
import { StyleSheet, View } from 'react-native';
import { captureError } from '@/api/log/captureError';
import { useNativeImOperationScope } from '@/im/session/useNativeImOperationScope';
import { openAppSettings } from '@/platform/open-address/openAppSettings';
import { AppButton } from '@/ui/buttons/AppButton';
import { useT } from '@/ui/i18n/t';
import { Text } from '@/ui/text/Text';
import { useBrandTokens, useTextTokens } from '@/ui/theme/themeContext';
import { Icon } from '@/ui/toolkit/Icon';
import { Spinner } from '@/ui/toolkit/Spinner';
import { ImagePreviewSource, type ResolveImage } from './media/image/ImagePreviewSource';
import { NativeImZoomableImage } from './media/image/NativeImZoomableImage';
import { useNativeImImageSave } from './media/image/useNativeImImageSave';
import { MediaScreen } from './media/MediaScreen';

interface NativeImImagePreviewProps {
  /** To be shown at once. Without it `resolveUri` is asked. */
  uri?: string;
  /** Gives the address of a copy that fits the screen; `force` asks for a fresh one. */
  resolveUri?: ResolveImage;
  /** Offers the original. */
  resolveOriginal?: ResolveImage;
  /** Tells the file under changing addresses. */
  cacheKey?: string;
  onClose: () => void;
}

/** A picture over the whole screen, to be zoomed and saved. */
export function NativeImImagePreview(props: NativeImImagePreviewProps) {
  const { uri, resolveUri, resolveOriginal, cacheKey, onClose } = props;
  const t = useT();
  // Goes by `cacheKey` before `uri`, because the key stays while the address of the same file may
  // change: with key 'a' the scope is 'image-preview:a' whatever the address.
  const isCurrent = useNativeImOperationScope(`image-preview:${cacheKey ?? uri ?? ''}`);
  // The initializer runs once, so one source lives as long as the component. Building it in the
  // render itself would lose its state each time. Later changes of `uri` reach it through
  // `connect`.
  const [source] = useState(() => new ImagePreviewSource(uri));
  // Both functions are passed without their object, so they must not depend on being called as
  // methods. `getState` has to return the same object until something changes, or React would
  // render over and over.
  const { address, status, isOriginal, isResolvingOriginal, view } = useSyncExternalStore(
    source.subscribe,
    source.getState,
  );
  // Runs again whenever one of these props changes, so callers do well to pass stable functions.
  // Disconnecting stands in an effect of its own below: as a cleanup here it would also run at
  // each such change and not just when the preview goes.
  useLayoutEffect(() => {
    source.connect({ uri, resolveUri, resolveOriginal, isCurrent });
  }, [source, uri, resolveUri, resolveOriginal, isCurrent]);
  useLayoutEffect(() => () => source.disconnect(), [source]);

  const saving = useNativeImImageSave(address ?? '');
  // Keeps both sizes of a file apart in the cache. Key 'abc' becomes 'im-media:abc:screen' and,
  // after the switch, 'im-media:abc:original'; under one shared key the smaller copy could be
  // shown for the original.
  const variant = isOriginal ? 'original' : 'screen';
  // Saving prefers the original even while the screen copy is on view. With neither resolver,
  // `save` gets undefined and has just the address given to the hook. The `false` passed on saving
  // means that no fresh address is asked for.
  const resolveSaved = resolveOriginal ?? resolveUri;
  return (
    <MediaScreen
      title={t('social.messageImageTitle')}
      onClose={onClose}
      footerWidth={480}
      footer={
        <>
          {resolveOriginal && !isOriginal ? (
            <AppButton
              variant="ghost"
              intent="neutral"
              text={t('social.messageImageViewOriginal')}
              loading={isResolvingOriginal}
              disabled={status === 'loading' || saving.busy}
              onPress={source.viewOriginal}
            />
          ) : null}
          <SaveButton
            saving={saving}
            isReady={status === 'ready'}
            onSave={() => void saving.save(resolveSaved && (() => resolveSaved(false)))}
          />
        </>
      }
    >
      {address ? (
        <NativeImZoomableImage
          key={view}
          uri={address}
          cacheKey={cacheKey && `im-media:${cacheKey}:${variant}`}
          onLoad={source.markLoaded}
          onError={source.markFailed}
        />
      ) : null}
      {status === 'loading' ? (
        <View pointerEvents="none" style={[StyleSheet.absoluteFill, styles.overlay]}>
          <Spinner accessibilityLabel={t('social.messageImageLoading')} />
        </View>
      ) : null}
      {status === 'error' ? <LoadError onRetry={source.retry} /> : null}
    </MediaScreen>
  );
}

/**
 * Has the page's background to cover the failed picture. The loading overlay is left see-through
 * and lets touches pass.
 */
function LoadError({ onRetry }: { onRetry: () => void }) {
  const t = useT();
  const { pageBg } = useBrandTokens();
  return (
    <View style={[StyleSheet.absoluteFill, styles.overlay, { backgroundColor: pageBg }]}>
      <Text style={styles.notice}>{t('social.messageImageLoadError')}</Text>
      <AppButton
        variant="ghost"
        intent="neutral"
        size="sm"
        text={t('social.retry')}
        onPress={onRetry}
      />
    </View>
  );
}

interface SaveButtonProps {
  saving: Pick<ReturnType<typeof useNativeImImageSave>, 'busy' | 'status'>;
  isReady: boolean;
  onSave: () => void;
}

/**
 * Stays disabled until the picture is ready, and tells the outcome below the button. The text's
 * key is built from the status, 'saved' giving 'social.messageImageSave_saved', so a new status
 * needs a message of that name. With 'permission' a way to the settings is offered as well.
 */
function SaveButton({ saving: { busy, status }, isReady, onSave }: SaveButtonProps) {
  const t = useT();
  const { safetyAccent } = useBrandTokens();
  const text = useTextTokens();
  // Opening the settings can fail; the error goes to the log and the preview stays as it is.
  const openSettings = () => {
    const report = (error: unknown) =>
      captureError(error, { operation: 'native_im_image_settings' });
    openAppSettings().catch(report);
  };
  return (
    <>
      <AppButton
        intent="neutral"
        text={t(busy ? 'social.messageImageSaving' : 'social.messageImageSave')}
        leadingIcon={<Icon as={Download} color={text.primary} />}
        loading={busy}
        disabled={!isReady}
        onPress={onSave}
      />
      {status === 'idle' ? null : (
        <Text
          accessibilityLiveRegion="polite"
          style={[styles.notice, { color: status === 'saved' ? safetyAccent : text.secondary }]}
        >
          {t(`social.messageImageSave_${status}`)}
        </Text>
      )}
      {status === 'permission' ? (
        <AppButton variant="ghost" size="sm" text={t('common.settings')} onPress={openSettings} />
      ) : null}
    </>
  );
}

const styles = StyleSheet.create({
  overlay: {
    alignItems: 'center',
    justifyContent: 'center',
    gap: 8,
    padding: 24,
  },
  notice: { fontSize: 13, lineHeight: 20, textAlign: 'center' },
});
