/*
 * Checks which name and uid of a profile are fit to be shown; what isn't fit is left out.
 */
import { joinNoticeIdentity } from './joinNoticeIdentity';

// The limit of 32 counts code points: the 32 emoji are 64 UTF-16 units and still pass.
test.each([
  ['nobody', undefined, {}],
  ['the name within the group first', { groupNickname: ' Ann ', name: 'Anna' }, { name: 'Ann' }],
  [
    'no placeholder counts as a name',
    { nickname: `u${'0a'.repeat(16)}`, displayName: 'zanthorel #12', name: 'Native User' },
    {},
  ],
  ['nor does a long one, or one of two lines', { nickname: 'x'.repeat(33), name: 'a\nb' }, {}],
  [
    'a name of 32 signs that take two units each',
    { name: '😀'.repeat(32) },
    { name: '😀'.repeat(32) },
  ],
  [
    'the public uid first',
    { publicUid: 'P12345678', socialUid: 'ZT12345678' },
    { uid: 'P12345678' },
  ],
  ['else the social one', { socialUid: ' ZT12345678 ' }, { uid: 'ZT12345678' }],
  ['if it is one', { socialUid: 'ZT1234567' }, {}],
])('%s', (_name, profile, identity) => {
  // `toEqual` takes an undefined field as absent, so `{}` also fits an identity whose fields are
  // undefined.
  expect(joinNoticeIdentity(profile)).toEqual(identity);
});
