/**
 * Tests a path against three patterns that match whole segments from the start, so
 * `/im/communities-of-old` stays open while `/im/communities/channels/c1` is closed.
 */
const CLOSED_AREAS = /^\/im\/(?:communities|channels|red-packets)(?:\/|$)/;
const SOCIAL_HUB = /^\/im\/social\/?$/;
const CLOSED_SOCIAL_PAGES =
  /^\/im\/social\/(?:shop[^/]*|feed|post|invitation|binding|avatar-frame|notifications)(?:\/|$)/;

/** Pages whose services the self-hosted deployment doesn't run. */
export function isClosedPath(path: string): boolean {
  return [CLOSED_AREAS, SOCIAL_HUB, CLOSED_SOCIAL_PAGES].some((pages) => pages.test(path));
}
