/*
 * Draws a failure in the place of what broke, as a page or as a small block, with its code, its
 * reference and a row of buttons. It holds no state of its own and decides nothing about recovery:
 * callers pass the ways on as handlers. Copying the details is the one action built in.
 */
import { Pressable, StyleSheet, View } from 'react-native';
import { useT } from '@/ui/i18n/t';
import { Text } from '@/ui/text/Text';
import { MIN_TOUCH_TARGET_SIZE } from '@/ui/theme/layout';
import { useBrandTokens, useTextTokens } from '@/ui/theme/themeContext';
import { copyRecoveryDetails } from './recoverableActions';
import type { RecoverableFailure } from './recoverableError';

/**
 * A handler left out means no button. Nothing is caught here when a handler runs, so a caller
 * whose action can fail has to guard it first.
 */
interface RecoveryNoticeProps {
  failure: RecoverableFailure;
  /** A small block in place of a feature, not a page. */
  inline?: boolean;
  onRetry?: () => void;
  onBack?: () => void;
  onHome?: () => void;
  onDismiss?: () => void;
}

/** Takes its colours from tokens alone: a failed root leaves no colour classes behind. */
export function RecoveryNotice({ failure, inline = false, ...actions }: RecoveryNoticeProps) {
  const t = useT();
  const brand = useBrandTokens();
  const text = useTextTokens();
  // The order here is the order on screen. Each entry pairs a translation key, which is also the
  // React key, with its handler. A caller that passes just onRetry and onHome gets three buttons:
  // copy, retry and home.
  const buttons = [
    ['appRecovery.copy', () => void copyRecoveryDetails(failure)],
    ['appRecovery.retry', actions.onRetry],
    ['appRecovery.back', actions.onBack],
    ['appRecovery.home', actions.onHome],
    ['appRecovery.continue', actions.onDismiss],
  ] as const;
  // The page form fills the space and centres its card, while the inline form takes the height of
  // the card plus a padding of 8, so it can sit among other content.
  return (
    <View style={[inline ? styles.inline : styles.page, { backgroundColor: brand.pageBg }]}>
      <View style={[styles.card, { backgroundColor: brand.cancelSurface }]}>
        <Text
          accessibilityRole="header"
          style={{ fontSize: 18, lineHeight: 25, fontWeight: '600', color: text.primary }}
        >
          {t('appRecovery.title')}
        </Text>
        <Text style={{ fontSize: 14, lineHeight: 21, color: text.secondary }}>
          {t(inline ? 'appRecovery.featureUnavailable' : 'appRecovery.pageUnavailable')}
        </Text>
        <Text selectable style={{ fontSize: 12, lineHeight: 18, color: text.secondary }}>
          {t('appRecovery.details', { code: failure.code, reference: failure.reference })}
        </Text>
        <View style={styles.buttons}>
          {buttons.map(([label, onPress]) =>
            onPress ? (
              <Pressable
                key={label}
                accessibilityRole="button"
                onPress={onPress}
                style={[styles.button, { backgroundColor: brand.actionSurface }]}
              >
                <Text style={{ fontSize: 14, lineHeight: 21, color: text.primary }}>
                  {t(label)}
                </Text>
              </Pressable>
            ) : null,
          )}
        </View>
      </View>
    </View>
  );
}

/**
 * The buttons wrap onto another line when they do not fit, as up to five can be present and
 * translated labels differ in length.
 */
const styles = StyleSheet.create({
  page: { flex: 1, alignItems: 'center', justifyContent: 'center', padding: 24 },
  inline: { alignItems: 'center', padding: 8 },
  card: { width: '100%', maxWidth: 420, borderRadius: 16, padding: 18, gap: 12 },
  buttons: { flexDirection: 'row', flexWrap: 'wrap', gap: 8 },
  button: {
    minHeight: MIN_TOUCH_TARGET_SIZE,
    justifyContent: 'center',
    borderRadius: 8,
    paddingHorizontal: 14,
  },
});
