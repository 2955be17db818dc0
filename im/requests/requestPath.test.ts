/*
 * Pins down how messaging paths are rewritten, refused and classed in a self-hosted production
 * deployment. Callers' paths, with or without a leading slash, go through `resolveImRequestPath`;
 * the two other functions take the pathname of the final address, slash included.
 */
import { isImMultipartUpload, requiresImDeviceProof, resolveImRequestPath } from './requestPath';

const V1 = 'wallet-app/v1/im';
const V2 = 'wallet-app/v2/im';

// The identity row keeps v1 while the others move to v2; the leading slash goes and the query
// stays.
test.each([
  [`/${V1}/groups?page=1`, `${V2}/groups?page=1`],
  [`${V1}/social/block`, `${V2}/social/block`],
  [`${V1}/live-rooms/r1`, `${V2}/live-rooms/r1`],
  [`${V1}/identity/challenge`, `${V1}/identity/challenge`],
])('%s leads to %s', (path, resolved) => {
  expect(resolveImRequestPath(path)).toBe(resolved);
});

// `groupsx` and the bare `social` show that a family must match by whole segments, and
// `?x=/groups` that the query has no say.
test.each([
  [`${V2}/groups`, 'NATIVE_IM_REQUEST_PATH_INVALID'],
  [`${V1}x/groups`, 'NATIVE_IM_REQUEST_PATH_INVALID'],
  [V1, 'PRODUCTION_IM_FEATURE_UNAVAILABLE'],
  [`${V1}/groupsx`, 'PRODUCTION_IM_FEATURE_UNAVAILABLE'],
  [`${V1}/social`, 'PRODUCTION_IM_FEATURE_UNAVAILABLE'],
  [`${V1}/social/posts`, 'PRODUCTION_IM_FEATURE_UNAVAILABLE'],
  [`${V1}/wallet?x=/groups`, 'PRODUCTION_IM_FEATURE_UNAVAILABLE'],
  [`${V1}/community-channels/c1/events`, 'IM_MEDIA_UNAVAILABLE'],
])('%s is refused with %s', (path, code) => {
  expect(() => resolveImRequestPath(path)).toThrow(code);
});

// Lower-case `post` counts like `POST`, and closures need a proof for writing but not for reading.
test.each([
  [`/${V2}/groups`, 'GET', true],
  [`/${V1}/identity`, 'GET', false],
  [`/${V1}/identity/challenge`, 'post', true],
  [`/${V1}/groups`, 'GET', false],
  [`/${V1}/transport/session`, 'POST', true],
  [`/${V1}/groups/g1/topics/t1/governance/log`, 'GET', true],
  [`/${V1}/groups/g1/closures`, 'GET', false],
  [`/${V1}/groups/g1/closures`, 'POST', true],
])('%s needs a proof for %s: %s', (path, method, isRequired) => {
  expect(requiresImDeviceProof(path, method)).toBe(isRequired);
});

test.each([
  [`/${V2}/groups/g1/topics/t1/icon`, 'post', true],
  [`/${V2}/groups/icon`, 'PUT', false],
  [`/${V2}/groups/g1/icon/x`, 'POST', false],
])('%s takes files by %s: %s', (path, method, isUpload) => {
  expect(isImMultipartUpload(path, method)).toBe(isUpload);
});
