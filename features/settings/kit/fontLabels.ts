/*
 * Maps each font size and font weight preference to the message key of its label. The Record types
 * turn a preference without a label into a type error.
 */
import type { FontSizePreference, FontWeightPreference } from '@/config/preferences';
import type { MessageKey } from '@/ui/i18n/messageKeys';

export const FONT_SIZE_LABELS: Readonly<Record<FontSizePreference, MessageKey>> = {
  extraSmall: 'config.fontSizeExtraSmall',
  small: 'config.fontSizeSmall',
  standard: 'config.fontSizeStandard',
  medium: 'config.fontSizeMedium',
  large: 'config.fontSizeLarge',
};

export const FONT_WEIGHT_LABELS: Readonly<Record<FontWeightPreference, MessageKey>> = {
  standard: 'config.fontWeightStandard',
  bold: 'config.fontWeightBold',
};
