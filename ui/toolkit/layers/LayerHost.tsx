/*
 * Owns the store of open layers and draws its entries over the routes. A `Layer` further down
 * writes its content into the store, which makes `OpenLayers` draw again. That finds the last
 * modal entry, marks what lies below it as covered and sends dismiss requests to it.
 */
import { type ReactNode, useState, useSyncExternalStore } from 'react';
import { StyleSheet, View } from 'react-native';
import { DoubleTapShield } from '@/ui/modal/DoubleTapShield';
import { LayerStoreContext } from './Layer';
import { LayerView } from './LayerView';
import { createLayerStore, type LayerStore } from './layerStore';
import { useDismissRequests } from './useDismissRequests';

/** Holds the routes and, over them, everything that is open. Mounted once, at the root. */
export function LayerHost({ children }: { children: ReactNode }) {
  // The function itself is passed, so the store is made at the first render and kept.
  const [store] = useState(createLayerStore);
  return (
    <LayerStoreContext value={store}>
      <View style={styles.host}>
        <OpenLayers store={store}>{children}</OpenLayers>
      </View>
    </LayerStoreContext>
  );
}

function OpenLayers({ store, children }: { store: LayerStore; children: ReactNode }) {
  const entries = useSyncExternalStore(store.subscribe, store.entries);
  // -1 when nothing modal is open, and then nothing is covered. With a modal sheet at 0 and a
  // toast at 1 it is 0: the routes are covered, the toast is not.
  const topModal = entries.findLastIndex((entry) => entry.isModal);
  useDismissRequests(topModal >= 0, () => entries[topModal]?.onDismiss?.(), 'above pages');
  const closings = useClosings(entries.filter((entry) => entry.isModal).length);
  // The count of closings is the key of the shield, so a further closing mounts a new one.
  return (
    <>
      <LayerView
        isCovered={topModal >= 0}
        isTopmost={topModal < 0}
        isModal={false}
        style={styles.host}
      >
        {children}
      </LayerView>
      {entries.map((entry, index) => (
        <LayerView
          key={entry.id}
          isCovered={index < topModal}
          isTopmost={index === topModal}
          isModal={entry.isModal}
          style={StyleSheet.absoluteFill}
        >
          {entry.content}
        </LayerView>
      ))}
      {closings > 0 ? <DoubleTapShield key={closings} /> : null}
    </>
  );
}

/** How often something modal has closed without another in its place. */
function useClosings(openCount: number): number {
  const [last, setLast] = useState({ openCount, closings: 0 });
  // Also ends the loop: setting state while rendering makes React render again at once, now with
  // equal counts. From 2 to 1 counts as a closing, from 1 to 2 does not.
  if (openCount === last.openCount) return last.closings;
  const closings = last.closings + (openCount < last.openCount ? 1 : 0);
  setLast({ openCount, closings });
  return closings;
}

const styles = StyleSheet.create({ host: { flex: 1 } });
