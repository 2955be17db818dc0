import { AccessibilityInfo } from 'react-native';

/** Screen readers say this at once, whatever they are reading. */
export function announce(text: string): void {
  AccessibilityInfo.announceForAccessibility(text);
}
