import { type Href, router } from 'expo-router';
import { useRef } from 'react';
import { goBackOrHome } from './goBackOrHome';
import { useFocusedEffect } from './useFocusedEffect';

/**
 * Stands for a page that only leads to one outside of its tabs. It stays beneath that one, so whoever comes
 * back to it is taken on back.
 */
export function PassOn({ href }: { href: Href }) {
  const hasLed = useRef(false);
  useFocusedEffect(() => {
    if (hasLed.current) goBackOrHome();
    else router.push(href);
    hasLed.current = true;
  }, '');
  return null;
}
