/*
 * Draws the open toasts of the store in one layer, as a stack at the top and one at the bottom.
 * The host and both stacks subscribe to the store themselves: the host decides from it whether
 * there is a layer at all, and a stack picks the toasts of its own placement.
 */
import { useSyncExternalStore } from 'react';
import { StyleSheet, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { DroppingView } from '../toolkit/Appearing';
import { Layer } from '../toolkit/layers/Layer';
import { ToastCard } from './ToastCard';
import { getToasts, subscribeToasts, type ToastPlacement } from './toasts';

/** Draws the open toasts; touches pass through to the screen. */
export function ToastHost() {
  const toasts = useSyncExternalStore(subscribeToasts, getToasts);
  if (toasts.length === 0) return null;
  return (
    <Layer name="toast" isModal={false}>
      <ToastStack placement="top" />
      <ToastStack placement="bottom" />
    </Layer>
  );
}

function ToastStack({ placement }: { placement: ToastPlacement }) {
  const toasts = useSyncExternalStore(subscribeToasts, getToasts);
  const insets = useSafeAreaInsets();
  // The placement names the style edge and the inset alike: 'top' with an inset of 47 gives `{
  // top: 47 }`.
  return (
    <View pointerEvents="none" style={[styles.stack, { [placement]: insets[placement] }]}>
      {toasts
        .filter((toast) => toast.placement === placement)
        .map((toast) => (
          <DroppingView key={toast.id}>
            <ToastCard toast={toast} />
          </DroppingView>
        ))}
    </View>
  );
}

const styles = StyleSheet.create({
  stack: { position: 'absolute', left: 0, right: 0, alignItems: 'center' },
});
