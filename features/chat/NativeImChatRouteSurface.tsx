/*
 * Lends a route's props, navigation context and insets to the surface store it finds in context,
 * and draws a page of its own only when the chat can't be shown and no lock is the cause. One
 * layout effect attaches; a second passes on focus changes and detaches at the end. The store
 * tells by surface key and route key whose calls still count.
 */
import '@/ui/i18n/messages/messageAlerts';
import { useIsFocused, useNavigation, useRoute } from 'expo-router';
import type { NavigationProp, ParamListBase } from 'expo-router/react-navigation';
import { use, useEffect, useEffectEvent, useLayoutEffect } from 'react';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { subscribeBackKey } from '@/platform/back-key/subscribeBackKey';
import { useT } from '@/ui/i18n/t';
import { goBackOrHome } from '@/ui/navigation/goBackOrHome';
import { Box } from '@/ui/toolkit/Box';
import { ImDetailHeader } from '../messaging-kit/ImDetailHeader';
import { MessagingEntryState } from '../messaging-kit/MessagingEntryState';
import { type NativeImChatProps, nativeImChatSurfaceKey } from './chatSurfaces';
import { NativeImChatSurfaceContext } from './surfaces/surfaceContext';

/** The route of a chat: the chat itself is drawn above the pages, and this draws only why it can't be. */
export function NativeImChatRouteSurface(props: NativeImChatProps) {
  const surfaces = use(NativeImChatSurfaceContext);
  if (!surfaces) throw new Error('A chat needs NativeImChatSurfaceProvider around its route');
  const { store, valid, locked } = surfaces;
  const navigation = useNavigation<NavigationProp<ParamListBase>>();
  const route = useRoute();
  const insets = useSafeAreaInsets();
  const selected = useIsFocused();
  const surfaceKey = nativeImChatSurfaceKey(props);
  const routeKey = route.key;

  // Reads the props of the latest render, so a new props object alone doesn't attach again:
  // surfaceKey stands for it in the dependencies.
  const attach = useEffectEvent(() =>
    store.attach(props, { routeKey, context: { route, navigation }, insets, selected }),
  );
  // biome-ignore lint/correctness/useExhaustiveDependencies: each is lent to the chat.
  useLayoutEffect(() => {
    if (valid) attach();
  }, [store, valid, surfaceKey, route, navigation, insets, selected]);

  // React runs this cleanup before the effect above attaches anew. Whatever restarts this effect
  // must therefore restart that one too, or the chat would stay detached.
  useLayoutEffect(() => {
    if (!valid) return;
    // The events come before the page is drawn anew.
    const unsubscribes = [
      navigation.addListener('blur', () => store.select(surfaceKey, routeKey, false)),
      navigation.addListener('focus', () => store.select(surfaceKey, routeKey, true)),
    ];
    return () => {
      for (const unsubscribe of unsubscribes) unsubscribe();
      store.detach(surfaceKey, routeKey);
    };
  }, [store, valid, surfaceKey, routeKey, navigation]);

  useEffect(() => {
    if (!selected) return;
    return subscribeBackKey(() => {
      goBackOrHome();
      return true;
    });
  }, [selected]);

  // Under the app lock the route stays empty; the page with its retry is for a session that isn't
  // ready.
  return valid || locked ? null : <NotReadyPage />;
}

function NotReadyPage() {
  const t = useT();
  return (
    <Box className="flex-1 bg-brand-page-bg">
      <ImDetailHeader title={t('social.messagesTitle')} />
      <MessagingEntryState />
    </Box>
  );
}
