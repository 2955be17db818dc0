/*
 * Offers the languages in a bottom sheet over the current page. A tap on a row stores the language
 * if it differs from the current one and then calls onClose, as the header and the sheet itself
 * can also do. The sheet is rendered with isOpen fixed to true, so the parent shows it by mounting
 * it and must unmount it in onClose.
 */
import '@/ui/i18n/messages/stack';
import Check from 'lucide-react-native/icons/check';
import { useLanguage, useT } from '@/ui/i18n/t';
import { BottomSheet } from '@/ui/sheet/BottomSheet';
import { SheetHeader } from '@/ui/sheet/SheetHeader';
import { Text } from '@/ui/text/Text';
import { Icon } from '@/ui/toolkit/Icon';
import { Pressable } from '@/ui/toolkit/Pressable';
import { buildLanguageOptions } from './kit/preferenceOptions';
import { useSetSettingsLanguage } from './preferences';

/** The languages for a page that must stay where it is. */
export function LanguageSettingsSheet({ onClose }: { onClose: () => void }) {
  const t = useT();
  const setLanguage = useSetSettingsLanguage();
  return (
    <BottomSheet isOpen onClose={onClose}>
      <SheetHeader title={t('config.language')} onClose={onClose} />
      {buildLanguageOptions(useLanguage()).map(({ value, label, isSelected }) => (
        <Pressable
          key={value}
          aria-selected={isSelected}
          onPress={() => {
            // Tapping the current language skips the setter but still closes the sheet below.
            if (!isSelected) setLanguage(value);
            onClose();
          }}
          className={`min-h-[56px] flex-row items-center justify-between px-[20px] py-[10px] ${isSelected ? SELECTED_CLASS : PRESSED_CLASS}`}
        >
          <Text
            className={
              isSelected ? 'font-semibold text-brand-accent' : 'font-medium text-fg-primary'
            }
          >
            {label}
          </Text>
          {isSelected ? <Icon as={Check} size="lg" className="text-brand-accent" /> : null}
        </Pressable>
      ))}
    </BottomSheet>
  );
}

/**
 * A row gets one of these two classes, so the selected row keeps its tint and has no extra press
 * colour from here.
 */
const SELECTED_CLASS = 'bg-brand-primary-border/[0.08] dark:bg-brand-primary-border/[0.16]';
const PRESSED_CLASS = 'active:bg-fg-primary/[0.04] dark:active:bg-fg-primary/[0.06]';
