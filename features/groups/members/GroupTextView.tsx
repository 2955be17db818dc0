/*
 * Shows a group's text with its links pressable, or a translated notice if the text is empty.
 */
import { router } from 'expo-router';
import { StyleSheet } from 'react-native';
import { tokenizeNativeImMessageText } from '@/im/model/messageLinks';
import { useT } from '@/ui/i18n/t';
import { inBrowser } from '@/ui/navigation/inBrowser';
import { Text } from '@/ui/text/Text';
import { useBrandTokens } from '@/ui/theme/themeContext';
import { normalizeBrowserUrl } from '../../dapp-browser/normalizeBrowserUrl';

interface GroupTextViewProps {
  text: string;
  /** Called before a link opens. */
  onClose: () => void;
}

/** A text of a group to read, with links that open. */
export function GroupTextView({ text, onClose }: GroupTextViewProps) {
  const t = useT();
  const { primaryBorder } = useBrandTokens();
  // A link that can't be normalized does nothing, and the view stays open. Otherwise the view
  // closes before the browser page is pushed.
  const openLink = (link: string) => {
    const url = normalizeBrowserUrl(link);
    if (!url) return;
    onClose();
    router.push(inBrowser(url));
  };
  // Counts the characters before each token, which gives links a unique key even if the same one
  // occurs twice. After 'see ', a link of 10 characters has key 4; after ' and ', its repeat has
  // key 19.
  let start = 0;
  return (
    <Text selectable style={styles.text}>
      {tokenizeNativeImMessageText(text || t('social.groupNothingSet')).map((token) => {
        const key = start;
        start += token.text.length;
        return token.kind === 'text' ? (
          token.text
        ) : (
          <Text
            key={key}
            accessibilityRole="link"
            style={[styles.text, { color: primaryBorder, textDecorationLine: 'underline' }]}
            onPress={() => openLink(token.text)}
          >
            {token.text}
          </Text>
        );
      })}
    </Text>
  );
}

const styles = StyleSheet.create({ text: { fontSize: 13, lineHeight: 21 } });
