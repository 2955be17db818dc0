/*
 * Shows one request as a settings section: the person, the previewed messages if there are any,
 * and rows to allow, ignore or block. It keeps no state, and the decisions go to the parent's
 * callbacks. Only the name row acts by itself, by opening the private chat.
 */
import { router } from 'expo-router';
import { StyleSheet, View } from 'react-native';
import type { ImPrivateRequest } from '@/im/requests/privateGovernanceRecords';
import { useT } from '@/ui/i18n/t';
import { Text } from '@/ui/text/Text';
import { useBrandTokens } from '@/ui/theme/themeContext';
import { ImSettingsRow } from '../../messaging-kit/ImSettingsRow';
import { ImSettingsSection } from '../../messaging-kit/ImSettingsSection';

interface PrivateRequestCardProps {
  request: ImPrivateRequest;
  /**
   * Turns off the allow, ignore and block rows together. The name row stays usable, so the chat
   * can be opened while a decision is under way.
   */
  disabled: boolean;
  onAllow: () => void;
  /** Left out where it has been ignored. */
  onIgnore?: () => void;
  blockLabel: string;
  /**
   * The block row needs this as well as `disabled` being false. `PrivateRequestList` passes false
   * where a report would have no message to name.
   */
  canBlock: boolean;
  onBlock: () => void;
}

/** Somebody who would like to write to the user, and what can be done about it. */
export function PrivateRequestCard(props: PrivateRequestCardProps) {
  const { request, disabled, onAllow, onIgnore, blockLabel, canBlock, onBlock } = props;
  // `userId` addresses the chat route, while `socialUid` is for display: without a name it serves
  // as label and value at once.
  const { userId, socialUid, name, preview } = request;
  const t = useT();
  const { sheetBorder } = useBrandTokens();
  return (
    <ImSettingsSection>
      <ImSettingsRow
        label={name || socialUid}
        value={socialUid}
        description={t('social.privateRequestSource')}
        onPress={() => router.push({ pathname: '/im/private/[userId]', params: { userId } })}
      />
      {preview.length > 0 ? (
        <View
          className="gap-[6px] py-[10px]"
          style={[styles.preview, { borderColor: sheetBorder }]}
        >
          {preview.map(({ messageId, text }) => (
            <Text key={messageId} size="sm" selectable>
              {text}
            </Text>
          ))}
        </View>
      ) : null}
      <ImSettingsRow
        label={t('social.privateAllowChat')}
        description={t('social.privateAllowChatDescription')}
        disabled={disabled}
        onPress={onAllow}
      />
      {onIgnore ? (
        <ImSettingsRow label={t('social.privateIgnore')} disabled={disabled} onPress={onIgnore} />
      ) : null}
      <ImSettingsRow
        label={blockLabel}
        danger
        last
        disabled={disabled || !canBlock}
        onPress={onBlock}
      />
    </ImSettingsSection>
  );
}

/**
 * Only the width is fixed here; the colour depends on the theme and is added while rendering.
 */
const styles = StyleSheet.create({ preview: { borderBottomWidth: StyleSheet.hairlineWidth } });
