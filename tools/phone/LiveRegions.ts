import { visibleChildren } from './findViews';
import { readWords } from './spokenText';
import type { View } from './View';

/** The texts that a screen reader says anew when they change. It says nothing of one that has just appeared. */
export class LiveRegions {
  private texts = new Map<number, string>();

  /** What has changed since the last time. */
  follow(views: readonly View[]): string[] {
    const before = this.texts;
    this.texts = new Map(views.flatMap(readRegions));
    return [...this.texts]
      .filter(([tag, text]) => text && text !== (before.get(tag) ?? text))
      .map(([, text]) => text);
  }
}

function readRegions(view: View): [number, string][] {
  const { accessibilityLiveRegion: region, importantForAccessibility } = view.props;
  if (importantForAccessibility === 'no-hide-descendants') return [];
  if (region === 'polite' || region === 'assertive') return [[view.tag, readWords(view)]];
  return visibleChildren(view).flatMap(readRegions);
}
