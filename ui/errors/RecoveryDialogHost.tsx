/*
 * Draws the failure held by the recovery dialog store as a modal card, and nothing while the store
 * is empty. The host subscribes to the store, so opening or dismissing there is what shows or
 * hides the card; no visibility state lives here. The card stacks an explanation, the code and
 * reference to quote, and two buttons, both of which end by clearing the store.
 */
import { useSyncExternalStore } from 'react';
import { Pressable, ScrollView, StyleSheet, View } from 'react-native';
import { useT } from '@/ui/i18n/t';
import { Text } from '@/ui/text/Text';
import { MIN_TOUCH_TARGET_SIZE } from '@/ui/theme/layout';
import { rgbaFromHex } from '@/ui/theme/rgb';
import { useBrandTokens, useTextTokens } from '@/ui/theme/themeContext';
import { FadingView } from '@/ui/toolkit/Appearing';
import { Layer } from '@/ui/toolkit/layers/Layer';
import { copyRecoveryDetails } from './recoverableActions';
import type { RecoverableFailure } from './recoverableError';
import {
  dismissRecoveryDialog,
  getRecoveryDialog,
  subscribeRecoveryDialog,
} from './recoveryDialog';

/** Shows the one failure that is offered to the user, over everything else. */
export function RecoveryDialogHost() {
  // The store hands back the same object until it changes, as useSyncExternalStore requires; a
  // snapshot built anew on each read would render without end.
  const failure = useSyncExternalStore(subscribeRecoveryDialog, getRecoveryDialog);
  const brand = useBrandTokens();
  // Must stay below the hooks, since React needs the same hooks in the same order on each render.
  if (!failure) return null;
  // The layer and the buttons dismiss through the same store function, so there is one way to
  // close. The scroll view keeps the buttons within reach when large text makes the content taller
  // than the card may grow.
  return (
    <Layer name="recovery" onDismiss={dismissRecoveryDialog}>
      <FadingView style={[styles.scrim, { backgroundColor: brand.overlayScrim }]}>
        <View
          accessibilityViewIsModal
          role="dialog"
          style={[
            styles.card,
            { backgroundColor: brand.cancelSurface, borderColor: brand.sheetBorder },
          ]}
        >
          <ScrollView bounces={false} overScrollMode="never" contentContainerStyle={styles.content}>
            <Explanation />
            <Details failure={failure} />
            <Actions failure={failure} />
          </ScrollView>
        </View>
      </FadingView>
    </Layer>
  );
}

/**
 * Takes no failure: the words are the same for each code, and what differs is left to the details.
 * The badge is hidden from screen readers, as its mark adds nothing to the title.
 */
function Explanation() {
  const t = useT();
  const brand = useBrandTokens();
  const text = useTextTokens();
  return (
    <>
      <View style={styles.heading}>
        <View
          style={[styles.badge, { backgroundColor: rgbaFromHex(brand.primaryBorder, 0.12) }]}
          aria-hidden
        >
          <Text style={[styles.badgeMark, { color: brand.primaryBorder }]}>!</Text>
        </View>
        <Text accessibilityRole="header" style={[styles.title, { color: text.primary }]}>
          {t('appRecovery.title')}
        </Text>
      </View>
      <Text style={{ fontSize: 13, lineHeight: 21, color: text.secondary }}>
        {t('appRecovery.featureUnavailable')}
      </Text>
    </>
  );
}

/**
 * Both values are selectable, so a user can also copy them by hand. The time of the failure is not
 * shown here, just included in the copied details.
 */
function Details({ failure }: { failure: RecoverableFailure }) {
  const t = useT();
  const brand = useBrandTokens();
  const text = useTextTokens();
  // Each row is a label, a value and the style of that value; "as const" keeps them as tuples, so
  // the third entry is typed as a style and not as a mix with the strings. The label doubles as
  // the React key, so the two labels must not translate to the same text.
  const rows = [
    [t('appRecovery.codeLabel'), failure.code, { color: text.primary, fontWeight: '600' }],
    [t('appRecovery.referenceLabel'), failure.reference, { color: text.secondary }],
  ] as const;
  return (
    <View style={[styles.details, { backgroundColor: brand.actionSurface }]}>
      {rows.map(([label, value, valueStyle]) => (
        <View key={label} style={styles.detailRow}>
          <Text style={[styles.small, { color: text.muted }]}>{label}</Text>
          <Text selectable style={[styles.small, styles.detailValue, valueStyle]}>
            {value}
          </Text>
        </View>
      ))}
    </View>
  );
}

function Actions({ failure }: { failure: RecoverableFailure }) {
  const t = useT();
  const brand = useBrandTokens();
  const text = useTextTokens();
  const copy = () => {
    // Not awaited: the copy catches its own errors and already has the failure in hand, so
    // clearing the store right after takes nothing from it.
    void copyRecoveryDetails(failure);
    dismissRecoveryDialog();
  };
  return (
    <View style={styles.actions}>
      <Pressable
        accessibilityRole="button"
        onPress={copy}
        style={[styles.button, styles.outlined, { borderColor: brand.sheetBorder }]}
      >
        <Text style={[styles.label, { color: text.secondary }]}>{t('appRecovery.copy')}</Text>
      </Pressable>
      <Pressable
        accessibilityRole="button"
        onPress={dismissRecoveryDialog}
        style={[styles.button, { backgroundColor: brand.primaryBorder }]}
      >
        <Text style={[styles.label, { color: brand.onGradient }]}>{t('appRecovery.continue')}</Text>
      </Pressable>
    </View>
  );
}

/**
 * The card fills the width up to 360: in a scrim 320 wide, the padding of 24 on either side leaves
 * it 272. The two buttons share their row equally through flex: 1.
 */
const styles = StyleSheet.create({
  scrim: { flex: 1, alignItems: 'center', justifyContent: 'center', padding: 24 },
  card: {
    width: '100%',
    maxWidth: 360,
    maxHeight: '80%',
    borderRadius: 22,
    borderWidth: StyleSheet.hairlineWidth,
    overflow: 'hidden',
  },
  content: { padding: 20, gap: 16 },
  heading: { flexDirection: 'row', alignItems: 'center', gap: 10 },
  badge: {
    width: 32,
    height: 32,
    borderRadius: 16,
    alignItems: 'center',
    justifyContent: 'center',
  },
  badgeMark: { fontSize: 19, lineHeight: 24, fontWeight: '600' },
  title: { flex: 1, fontSize: 17, lineHeight: 23, fontWeight: '600' },
  details: { borderRadius: 12, paddingHorizontal: 12, paddingVertical: 11, gap: 8 },
  detailRow: { flexDirection: 'row', gap: 12 },
  detailValue: { flex: 1, textAlign: 'right' },
  small: { fontSize: 11, lineHeight: 16 },
  actions: { flexDirection: 'row', gap: 10, paddingTop: 2 },
  button: {
    flex: 1,
    minHeight: MIN_TOUCH_TARGET_SIZE,
    alignItems: 'center',
    justifyContent: 'center',
    borderRadius: 11,
    paddingHorizontal: 6,
  },
  outlined: { borderWidth: StyleSheet.hairlineWidth },
  label: { fontSize: 13, lineHeight: 18, fontWeight: '500', textAlign: 'center' },
});
