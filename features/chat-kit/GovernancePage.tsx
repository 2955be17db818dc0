/*
 * Frames a group governance page with a header and, behind the messaging gate, either the page's
 * content or the reason why there is none. Once the controller has a state, PageBody sets the
 * group's name and notices about its condition above the children, and a progress line below them.
 * Without a state, whyNothing picks the message, and a retry reloads through the controller.
 * Neither component holds state of its own: what they show follows from the controller.
 */
import '@/ui/i18n/messages/groupGovernance';
import { router } from 'expo-router';
import type { ReactNode } from 'react';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { getFloatingTabBarContentInset } from '@/frame/tabs/floatingTabBarInset';
import type { ImGroupGovernanceState } from '@/im/model/groups/governanceRecords';
import type { ImGroupGovernanceController } from '@/im/session/groups/useImGroupGovernance';
import type { MessageKey } from '@/ui/i18n/messageKeys';
import { hasMessage, useT } from '@/ui/i18n/t';
import { Text } from '@/ui/text/Text';
import { useBrandTokens, useTextTokens } from '@/ui/theme/themeContext';
import { Box } from '@/ui/toolkit/Box';
import { KeyboardAwareScrollView } from '@/ui/toolkit/keyboard';
import { Spinner } from '@/ui/toolkit/Spinner';
import { ImDetailHeader } from '../messaging-kit/ImDetailHeader';
import { ImScreenState } from '../messaging-kit/ImScreenState';
import { MessagingGate } from '../messaging-kit/MessagingGate';
import { GovernanceButton } from './GovernanceButton';
import { GovernanceNotice } from './GovernanceNotice';
import { styles } from './governanceStyles';

interface GovernancePageProps {
  title: string;
  controller: ImGroupGovernanceController;
  children: ReactNode;
}

/** The frame of the pages about a group's life: which group it is, and how sure the app is of its state. */
export function GovernancePage({ title, controller, children }: GovernancePageProps) {
  const t = useT();
  const { pageBg } = useBrandTokens();
  // The state decides before loading does, so a reload that keeps the old state leaves the page
  // and its children in place.
  const { state, loading } = controller;
  return (
    <Box className="flex-1" style={{ backgroundColor: pageBg }}>
      <ImDetailHeader title={title} compact />
      <MessagingGate>
        {state ? (
          <PageBody state={state} controller={controller}>
            {children}
          </PageBody>
        ) : (
          <ImScreenState
            loading={loading}
            message={t(whyNothing(controller))}
            onRetry={() => void controller.reload()}
          />
        )}
      </MessagingGate>
    </Box>
  );
}

/**
 * The state is passed beside the controller because the parent has already ruled out null, which
 * spares the body a check.
 */
interface PageBodyProps extends Omit<GovernancePageProps, 'title'> {
  state: ImGroupGovernanceState;
}

function PageBody({ state, controller, children }: PageBodyProps) {
  const t = useT();
  // Goes into the bottom padding, so that the last child can scroll clear of the floating tab bar.
  const { bottom } = useSafeAreaInsets();
  const { muted } = useTextTokens();
  // These flags are judged one by one, so several notices can stand together. An error shows two:
  // the request to refresh and its own message.
  const { error, fresh, uncertain, busy } = controller;
  // Built at run time, so it may name a message that does not exist; hasMessage checks for that
  // below and a general text takes its place. The key is used only when there is an error.
  const errorKey = `imGovernance.errors.${error}`;
  return (
    <KeyboardAwareScrollView
      keyboardShouldPersistTaps="handled"
      contentContainerStyle={[
        styles.page,
        { paddingBottom: getFloatingTabBarContentInset(bottom) },
      ]}
    >
      <Box>
        <Text accessibilityRole="header" style={styles.groupName}>
          {state.groupName}
        </Text>
        <Text selectable style={[styles.caption, { color: muted }]}>
          {t('imGovernance.groupNumber', { number: state.groupNo || state.groupId })}
        </Text>
      </Box>
      <GovernanceButton
        label={t('imGovernance.device.entry')}
        onPress={() => router.push('/im/governance-security')}
      />
      {error || !fresh ? <GovernanceNotice message={t('imGovernance.refreshRequired')} /> : null}
      {uncertain ? (
        <Box style={styles.section}>
          <GovernanceNotice message={t('imGovernance.uncertain')} />
          <GovernanceButton
            label={t('imGovernance.checkOriginal')}
            disabled={busy}
            onPress={() => void controller.resolvePending()}
          />
        </Box>
      ) : null}
      {error ? (
        <GovernanceNotice
          message={t(hasMessage(errorKey) ? errorKey : 'imGovernance.unavailable')}
        />
      ) : null}
      {children}
      {busy ? (
        <Box accessibilityLiveRegion="polite" style={styles.pending}>
          <Spinner size="small" />
          <Text style={styles.body}>{t('imGovernance.processing')}</Text>
        </Box>
      ) : null}
    </KeyboardAwareScrollView>
  );
}

/**
 * The order sets the priority: a group known to be legacy comes first, then an unknown version,
 * and only then loading. With a null version, the message speaks of unknown capabilities even
 * while loading is true.
 */
function whyNothing({
  knownLegacy,
  governanceVersion,
  loading,
}: ImGroupGovernanceController): MessageKey {
  if (knownLegacy) return 'imGovernance.legacyUnavailable';
  // Only null counts as unknown; a version of 0 would pass.
  if (governanceVersion === null) return 'imGovernance.capabilitiesUnknown';
  return loading ? 'imGovernance.loading' : 'imGovernance.unavailable';
}
