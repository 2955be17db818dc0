/*
 * Checks which controls lockSettings locks. The rows start from a moment in which nothing is
 * locked and change a fact or two. A row names all that must be locked then, so a lock too many
 * fails it as well as one too few.
 */
import { lockSettings, type SettingsMoment } from './settingsLocks';

const READY: SettingsMoment = {
  busy: false,
  hasProfile: true,
  hasSocialUid: true,
  verified: true,
  blocked: false,
  conversationLoading: false,
  mutedKnown: true,
  permissionKnown: true,
  privacyKnown: true,
};
/**
 * Taken from the result's own keys, so a lock added later joins the busy row by itself.
 */
const ALL = Object.keys(lockSettings(READY));

test.each<[string, Partial<SettingsMoment>, string[]]>([
  ['all is known', {}, []],
  ['something is being changed', { busy: true }, ALL],
  [
    'the service tells no profile',
    { hasProfile: false, hasSocialUid: false },
    ['remark', 'recommend'],
  ],
  ['the relationship may be old', { verified: false }, ['follow', 'block']],
  ['the relationship is unknown', { blocked: undefined }, ['follow', 'block']],
  ['the person is blocked', { blocked: true }, ['follow', 'allowChat']],
  [
    'the conversation is being read',
    { conversationLoading: true },
    ['mute', 'pin', 'clearHistory'],
  ],
  ['nobody knows whether it is muted', { mutedKnown: false }, ['mute']],
  ['the permission is unknown', { permissionKnown: false }, ['allowChat']],
  ['the privacy record is missing', { privacyKnown: false }, ['privacy']],
])('while %s', (_name, change, locked) => {
  const locks = Object.entries(lockSettings({ ...READY, ...change }));
  const names = locks.filter(([, isLocked]) => isLocked).map(([name]) => name);
  // Sorting both sides makes the order in a row irrelevant. The expected list is copied first,
  // because sort works in place and would reorder the shared ALL.
  expect(names.sort()).toEqual([...locked].sort());
});
