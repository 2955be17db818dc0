/*
 * Lays one mounted chat over its whole parent and gives it the navigation, route and insets kept
 * in its surface, so that hooks inside read those and not what surrounds this tree. The chat
 * reports through `onSurfaceReady`, the store is told with key and revision, and once the surface
 * comes back as ready the inner layer turns opaque. If it expires first, a cover offers a retry
 * through the store.
 */
import '@/ui/i18n/messages/messagingChat';
import '@/ui/i18n/messages/messagingEntry';
import { NavigationContext, NavigationRouteContext } from 'expo-router/react-navigation';
import { StyleSheet, View } from 'react-native';
import { SafeAreaInsetsContext } from 'react-native-safe-area-context';
import { NativeImSceneActivityContext } from '@/im/session/sceneFocus';
import { FeatureErrorBoundary } from '@/ui/errors/FeatureErrorBoundary';
import { useT } from '@/ui/i18n/t';
import { useBrandTokens } from '@/ui/theme/themeContext';
import { CoverableView } from '@/ui/toolkit/layers/CoverableView';
import { ImScreenState } from '../../messaging-kit/ImScreenState';
import type { NativeImChatSurface, NativeImChatSurfaceStore } from '../chatSurfaces';
import { NativeImChatScreen } from '../NativeImChatScreen';

interface ChatSurfaceProps {
  surface: NativeImChatSurface;
  isForeground: boolean;
  /** To be seen behind a chat that isn't ready yet. */
  isBackdrop: boolean;
  store: NativeImChatSurfaceStore;
}

/** One mounted chat. Until it is ready it is laid out, but not seen. */
export function ChatSurface({ surface, isForeground, isBackdrop, store }: ChatSurfaceProps) {
  // `revision` is both the screen's key and part of the boundary's reset key, so a changed one
  // mounts a fresh chat and clears a caught error.
  const { key, props, context, insets, binding, revision, ready, expired } = surface;
  const selected = isForeground && binding?.selected === true;
  const visible = selected && ready;
  // The outer layer follows `isSeen`, the inner one `ready`. A selected chat that isn't ready has
  // an opaque outer layer around a transparent inner one, while the backdrop is drawn but takes no
  // touches and is hidden from screen readers. Without the foreground, neither is seen.
  const isSeen = selected || (isBackdrop && isForeground);
  return (
    <View aria-hidden={!selected} style={layer(isSeen, selected)}>
      <FeatureErrorBoundary
        code="APP-PAGE-001"
        resetKey={`${key}:${revision}`}
        onBack={() => context.navigation.goBack()}
      >
        <NavigationContext value={context.navigation}>
          <NavigationRouteContext value={context.route}>
            <SafeAreaInsetsContext value={insets}>
              <NativeImSceneActivityContext value={{ selected, visible }}>
                <View aria-hidden={!visible} style={layer(ready, visible)}>
                  <CoverableView isCovered={!visible} style={styles.content}>
                    <NativeImChatScreen
                      key={revision}
                      {...props}
                      onSurfaceReady={() => store.ready(key, revision)}
                    />
                  </CoverableView>
                </View>
              </NativeImSceneActivityContext>
            </SafeAreaInsetsContext>
          </NavigationRouteContext>
        </NavigationContext>
      </FeatureErrorBoundary>
      {selected && expired && !ready ? <ExpiredCover onRetry={() => store.retry(key)} /> : null}
    </View>
  );
}

/**
 * Rendered beside the hidden inner layer, not in it, or its opacity of 0 would hide the cover too.
 * The chat stays mounted underneath, and the cover goes as soon as it is ready.
 */
function ExpiredCover({ onRetry }: { onRetry: () => void }) {
  const t = useT();
  const { pageBg } = useBrandTokens();
  return (
    <View style={[StyleSheet.absoluteFill, { backgroundColor: pageBg }]}>
      <ImScreenState
        title={t('social.messageEntryFailed')}
        message={t('social.chatLoadFailedHint')}
        actionLabel={t('social.retry')}
        onRetry={onRetry}
      />
    </View>
  );
}

/** In a browser, only styles that are made beforehand know "box-none". */
const styles = StyleSheet.create({
  shown: { ...StyleSheet.absoluteFill, opacity: 1 },
  hidden: { ...StyleSheet.absoluteFill, opacity: 0 },
  content: { flex: 1 },
  touchable: { pointerEvents: 'box-none' },
  untouchable: { pointerEvents: 'none' },
});

/**
 * Hiding by opacity keeps the layout, which unmounting would lose. "box-none" lets the children
 * take touches but not the layer itself; "none" shuts out the children too.
 */
const layer = (isSeen: boolean, isTouchable: boolean) => [
  isSeen ? styles.shown : styles.hidden,
  isTouchable ? styles.touchable : styles.untouchable,
];
