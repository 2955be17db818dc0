import type { View } from './View';

export type Wanted = string | RegExp;
export type Query = {
  testId?: Wanted;
  label?: Wanted;
  text?: Wanted;
  role?: string;
  name?: Wanted;
  isExact?: boolean;
};

/** What lies on the screen: neither hidden views nor the screens under the topmost one. */
export function visibleChildren({ kind, children }: View): View[] {
  const shown = children.filter(isShown);
  if (kind !== 'RNSScreenStack') return shown;
  const cover = shown.findLastIndex(
    ({ props }) => !String(props.stackPresentation).includes('ransparent'),
  );
  return shown.slice(Math.max(0, cover));
}

function isShown({ props }: View): boolean {
  return props.display !== 'none' && props.activityState !== 0;
}

/** The views below these that fit, in their order on the screen. */
export function findViews(views: readonly View[], query: Query): View[] {
  return views.flatMap((view) => [
    ...(fits(view, query) ? [view] : []),
    ...findViews(visibleChildren(view), query),
  ]);
}

/** The text on a view, a line for each paragraph. */
export function readText(view: View): string {
  if (view.kind === 'RCTRawText') return String(view.props.text ?? '');
  const separator = isParagraph(view) ? '' : '\n';
  return visibleChildren(view).map(readText).filter(Boolean).join(separator);
}

const isParagraph = ({ kind }: View) => /Text$/.test(kind) && kind !== 'RCTRawText';

function fits(view: View, query: Query): boolean {
  const { props } = view;
  const matches = (wanted: Wanted | undefined, text: unknown) =>
    wanted === undefined || (typeof text === 'string' && isMatch(wanted, text, query.isExact));
  if (query.text !== undefined && !isParagraph(view)) return false;
  return (
    matches(query.testId, props.testID) &&
    matches(query.label, props.accessibilityLabel) &&
    (query.role === undefined || [props.role, props.accessibilityRole].includes(query.role)) &&
    matches(query.text, readText(view)) &&
    matches(query.name, props.accessibilityLabel ?? readText(view))
  );
}

/** As browsers' test tools compare: part of a text will do, unless it's to be exact. */
function isMatch(wanted: Wanted, text: string, isExact = false): boolean {
  if (wanted instanceof RegExp) return wanted.test(text);
  const plain = text.replace(/\s+/g, ' ').trim();
  return isExact ? plain === wanted : plain.toLowerCase().includes(wanted.toLowerCase());
}
