/*
 * Draws the browser's top bar in one of two shapes: the back button with a fixed title, or the
 * back button with an editable address and the buttons for more actions and closing. The text of
 * the address belongs to the caller: each change goes up through `onChangeInputUrl` and comes back
 * as `inputUrl`. `onSubmit` carries no text, so the caller submits its own copy. Only the focus of
 * the field is kept here.
 */
import ChevronLeft from 'lucide-react-native/icons/chevron-left';
import Globe from 'lucide-react-native/icons/globe';
import Lock from 'lucide-react-native/icons/lock';
import X from 'lucide-react-native/icons/x';
import { type ReactNode, useState } from 'react';
import { TextInput } from 'react-native';
import { useT } from '@/ui/i18n/t';
import { Text } from '@/ui/text/Text';
import { useTextTokens } from '@/ui/theme/themeContext';
import { Box } from '@/ui/toolkit/Box';
import { cn } from '@/ui/toolkit/cn';
import { Icon } from '@/ui/toolkit/Icon';
import { Pressable } from '@/ui/toolkit/Pressable';

/**
 * A caret before the first character, with nothing selected.
 */
const START = { start: 0, end: 0 };

interface DappBrowserToolbarProps {
  /**
   * False disables the back button, but not under a compact title: that shape has no close button,
   * so back has to stay usable.
   */
  canGoBack: boolean;
  /** Shown in place of the address; the other buttons go with it. */
  compactTitle?: string;
  inputUrl: string;
  onChangeInputUrl: (text: string) => void;
  onSubmit: () => void;
  onGoBack: () => void;
  onClose: () => void;
  onOpenActions: () => void;
}

export function DappBrowserToolbar(props: DappBrowserToolbarProps) {
  const t = useT();
  // An empty title counts as none and leaves the address field in place.
  const { compactTitle } = props;
  return (
    <Box className="h-[51px] flex-row items-center bg-brand-page-bg px-[12px]">
      <ToolbarButton
        label={t('browser.goBack')}
        disabled={!compactTitle && !props.canGoBack}
        onPress={props.onGoBack}
        className="-ml-[4px]"
      >
        <Icon as={ChevronLeft} size={21} strokeWidth={1.5} />
      </ToolbarButton>
      {compactTitle ? (
        <Text
          accessibilityRole="header"
          numberOfLines={1}
          className="mr-[29px] flex-1 text-center text-[18px] font-semibold"
        >
          {compactTitle}
        </Text>
      ) : (
        <>
          <AddressField {...props} />
          <Box className="w-[66px] flex-row justify-end gap-[8px]">
            <ToolbarButton
              label={t('common.more')}
              onPress={props.onOpenActions}
              className="rounded-[6px] border-2 border-fg-primary"
            >
              <Text
                maxFontSizeMultiplier={1}
                className="text-[14px] font-medium leading-[16px]"
                style={{ fontSize: 14 }}
              >
                1
              </Text>
            </ToolbarButton>
            <ToolbarButton
              label={t('common.close')}
              onPress={props.onClose}
              className="rounded-[6px] bg-brand-cancel-surface"
            >
              <Icon as={X} size={17} />
            </ToolbarButton>
          </Box>
        </>
      )}
    </Box>
  );
}

function AddressField({ inputUrl, onChangeInputUrl, onSubmit }: DappBrowserToolbarProps) {
  const text = useTextTokens();
  // Decides who controls the caret. During editing the selection is left to the field; if it
  // stayed at `START`, the caret would be held at the beginning while the user types.
  const [isFocused, setIsFocused] = useState(false);
  const isSecure = /^https:\/\//i.test(inputUrl.trim());
  return (
    <Box className="mx-[8px] flex-1 flex-row items-center gap-[8px] overflow-hidden">
      <Icon
        as={isSecure ? Lock : Globe}
        size={16}
        strokeWidth={1.5}
        className="text-fg-secondary"
      />
      <TextInput
        accessibilityLabel={inputUrl}
        value={inputUrl}
        onChangeText={onChangeInputUrl}
        onSubmitEditing={onSubmit}
        onFocus={() => setIsFocused(true)}
        onBlur={() => setIsFocused(false)}
        // The site's name stands at the start: that is what has to show.
        selection={isFocused ? undefined : START}
        autoCapitalize="none"
        autoCorrect={false}
        keyboardType="url"
        returnKeyType="go"
        style={{
          flex: 1,
          padding: 0,
          fontSize: 14,
          lineHeight: 16,
          textAlign: 'left',
          color: text.primary,
        }}
      />
    </Box>
  );
}

interface ToolbarButtonProps {
  label: string;
  onPress: () => void;
  disabled?: boolean;
  className?: string;
  children: ReactNode;
}

/**
 * A square of 29 that takes touches 2 beyond each edge, so 33 by 33. The box on the right is 66
 * wide to hold two squares and their gap, 29 + 8 + 29, and the gap keeps the two touch areas
 * apart.
 */
function ToolbarButton({ label, className, disabled, ...props }: ToolbarButtonProps) {
  return (
    <Pressable
      {...props}
      accessibilityLabel={label}
      disabled={disabled}
      hitSlop={2}
      className={cn('h-[29px] w-[29px] items-center justify-center', className)}
      style={disabled ? { opacity: 0.35 } : undefined}
    />
  );
}
