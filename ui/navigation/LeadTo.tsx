import { type Href, router } from 'expo-router';
import { useFocusedEffect } from './useFocusedEffect';

/**
 * Stands for a page that only leads to another one. Where that one lies beneath, it goes back there: a
 * `Redirect` would lay it over itself.
 */
export function LeadTo({ href }: { href: Href }) {
  useFocusedEffect(() => void router.dismissTo(href), '');
  return null;
}
