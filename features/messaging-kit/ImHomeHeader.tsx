/*
 * Draws the title bar of a home page, with an optional search button followed by whatever the
 * caller puts on the right. Sizes come from the shared `imHomeStyles`, while the safe area's
 * insets are added here, so a page must not add the top inset again.
 */
import '@/ui/i18n/messages/messagingHome';
import Search from 'lucide-react-native/icons/search';
import type { ReactNode } from 'react';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { useT } from '@/ui/i18n/t';
import { Text } from '@/ui/text/Text';
import { Box } from '@/ui/toolkit/Box';
import { Icon } from '@/ui/toolkit/Icon';
import { Pressable } from '@/ui/toolkit/Pressable';
import { APP_HEADER_ACTION_INSET } from './headerActionSize';
import { imHomeStyles } from './imHomeStyles';

interface ImHomeHeaderProps {
  title: string;
  right?: ReactNode;
  onSearch?: () => void;
}

/**
 * The left inset comes on top of it: 0 gives a padding of 16, and 44 gives 60.
 */
const SIDE = 16;

/**
 * The search button exists only with `onSearch`. With neither that nor `right`, the box for
 * actions is left out as well, so it takes no room from the title.
 */
export function ImHomeHeader({ title, right, onSearch }: ImHomeHeaderProps) {
  const t = useT();
  const insets = useSafeAreaInsets();
  return (
    <Box className="bg-brand-page-bg" style={{ paddingTop: insets.top }}>
      <Box
        style={[
          imHomeStyles.header,
          {
            paddingLeft: SIDE + insets.left,
            paddingRight: APP_HEADER_ACTION_INSET + insets.right,
          },
        ]}
      >
        <Text accessibilityRole="header" bold numberOfLines={1} style={imHomeStyles.headerTitle}>
          {title}
        </Text>
        {onSearch || right ? (
          <Box style={imHomeStyles.headerActions}>
            {onSearch ? (
              <Pressable
                accessibilityLabel={t('social.messageUpgradeSearchPlaceholder')}
                className="active:opacity-70"
                style={imHomeStyles.headerAction}
                onPress={onSearch}
              >
                <Icon as={Search} size={20} className="text-brand-action-icon" />
              </Pressable>
            ) : null}
            {right}
          </Box>
        ) : null}
      </Box>
    </Box>
  );
}
