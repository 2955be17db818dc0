/*
 * Checks which texts pass as message codes; slashes, question marks and leading dots don't.
 */
import { readMessageCode } from './notificationRoutes';

test("a link can't pass off another address of the server as a message", () => {
  const codes = ['welcome', 'ota-1', '..', '.', 'a/b', 'a?b', ''];
  expect(codes.filter(readMessageCode)).toEqual(['welcome', 'ota-1']);
});
