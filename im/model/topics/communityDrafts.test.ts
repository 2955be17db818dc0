/*
 * Checks the size limit of an article and the guards that tell drafts from other values.
 */
import {
  isArticleDraft,
  isChannelDraft,
  isCommunityArticleBodyWithinLimit,
  isEventDraft,
  isThreadDraft,
} from './communityDrafts';

// Each character meets a limit in its own way: 'a' reaches 32,768 units; '字' takes three bytes,
// and 21,845 of them make 65,535 of 65,536; '😀' takes two units and four bytes and reaches both
// limits at once.
test.each([
  ['a', 32_768],
  ['字', 21_845],
  ['😀', 16_384],
])('an article holds %s %d times, and no more', (character, count) => {
  expect(isCommunityArticleBodyWithinLimit(character.repeat(count))).toBe(true);
  expect(isCommunityArticleBodyWithinLimit(character.repeat(count + 1))).toBe(false);
});

/**
 * Lacks `posting`, which each case adds.
 */
const channel = { title: '', description: '', kind: 'text', visibility: 'members' };

// Empty texts pass, but a missing field doesn't, not even one that may be null.
test.each<[(value: unknown) => boolean, object, boolean]>([
  [isThreadDraft, { title: '', body: '' }, false],
  [isThreadDraft, { title: '', body: '', tags: [1] }, false],
  [isThreadDraft, { title: '', body: '', tags: [] }, true],
  [isArticleDraft, { title: '', body: '', tags: [] }, true],
  [isEventDraft, { name: '' }, false],
  [isEventDraft, { name: '', scheduledAt: null }, true],
  [isChannelDraft, { ...channel, posting: 'titles' }, false],
  [isChannelDraft, { ...channel, posting: 'moderators' }, true],
])('%p of %j is %s', (isDraft, value, expected) => {
  expect(isDraft(value)).toBe(expected);
});
