import { visibleChildren } from './findViews';
import type { View } from './View';

type Props = View['props'];

/** A stack keeps the header of a screen that shows none. */
const isHidden = ({ kind, props }: View) =>
  props.importantForAccessibility === 'no-hide-descendants' ||
  (kind === 'RNSScreenStackHeaderConfig' && props.hidden === true);
const isPart = ({ kind }: View) => kind === 'RCTRawText' || kind === 'RCTVirtualText';
const isParagraph = (view: View) => view.kind.endsWith('Text') && !isPart(view);

/** What a screen reader says of a view: its words, value, state and role. */
export function speakView(view: View): string {
  const { accessibilityValue, accessibilityState, role, accessibilityRole } = view.props;
  const value = Object(accessibilityValue) as { text?: string };
  return [
    readWords(view),
    value.text,
    ...nameStates(Object(accessibilityState) as Props),
    nameRole(role ?? accessibilityRole),
  ]
    .filter(Boolean)
    .join(', ');
}

/**
 * What it says at each of its stops: they are what can be pressed, and the texts and names between.
 * What can't be pressed by itself belongs to the button around it.
 */
export function speakStops(view: View, isWithinStop = false): string[] {
  if (isHidden(view)) return [];
  const isPressable = view.props.accessible === true;
  const isNamed = isParagraph(view) || Boolean(view.props.accessibilityLabel);
  const isStop = isPressable || (isNamed && !isWithinStop);
  const coversParts = isWithinStop || isPressable || isParagraph(view);
  return [
    isStop ? speakView(view) : '',
    ...visibleChildren(view).flatMap((child) => speakStops(child, coversParts)),
  ].filter(Boolean);
}

/** The words of a view without a name are those of its parts, as far as these are no stops themselves. */
export function readWords(view: View): string {
  const { props } = view;
  const own = props.accessibilityLabel ?? props.text;
  if (own) return String(own);
  return visibleChildren(view)
    .filter((child) => !isHidden(child) && (child.props.accessible !== true || isPart(child)))
    .map(readWords)
    .filter(Boolean)
    .join(isParagraph(view) || isPart(view) ? '' : ', ');
}

function nameStates({ selected, checked, expanded, disabled, busy }: Props): string[] {
  const names: [unknown, string][] = [
    [selected === true, 'selected'],
    [checked === true, 'checked'],
    [checked === false, 'not checked'],
    [expanded === true, 'expanded'],
    [expanded === false, 'collapsed'],
    [busy === true, 'busy'],
    [disabled === true, 'disabled'],
  ];
  return names.filter(([isTrue]) => isTrue).map(([, name]) => name);
}

/** Text and alerts have roles that aren't spoken. */
function nameRole(role: unknown): string {
  if (role === 'header') return 'heading';
  return ['none', 'presentation', 'text', 'alert'].includes(String(role)) ? '' : String(role ?? '');
}
