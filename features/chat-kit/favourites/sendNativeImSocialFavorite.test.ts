/*
 * Checks sending a favourite against fake files and a fake HTTP handler. The cases cover a file
 * missing halfway, an empty favourite and a chat that changes during the sending, and each also
 * checks that the cache ends up empty.
 */
import { fileContents } from '@/platform/files/files.node';
import { resetHttp, setHttpHandler } from '@/platform/http/http.node';
import {
  NativeImFavoriteUnavailableError,
  sendNativeImSocialFavorite,
} from './sendNativeImSocialFavorite';

/**
 * The id has slashes and dots, so it can't become part of a file name and a random UUID takes its
 * place. The spaces around the content are trimmed before it is sent.
 */
const favorite = {
  id: '../../documents/wallets',
  content: ' Two views ',
  mediaUrls: ['https://a.example/one.png', 'https://a.example/lost.png'],
};

function createSender() {
  const sent: string[] = [];
  return {
    sent,
    isCurrent: () => true,
    sendText: async (_kind: string, _targetId: string, text: string) => sent.push(text) > 0,
    sendAttachment: async (_kind: string, _targetId: string, { uri }: { uri: string }) => {
      // The body 'view' has four characters, so the file must be there while the attachment is
      // being sent.
      expect(fileContents.get(uri)).toHaveLength(4);
      return sent.push(uri) > 0;
    },
  };
}

beforeEach(() => {
  resetHttp();
  fileContents.clear();
  setHttpHandler((url) => new Response('view', { status: url.includes('lost') ? 404 : 200 }));
});

test('what went out before a file was found missing stays sent, and no file is left behind', async () => {
  const sender = createSender();
  const sending = sendNativeImSocialFavorite(sender, 'mei', favorite);
  await expect(sending).rejects.toThrow(NativeImFavoriteUnavailableError);
  // The service's id leads to no other folder.
  const copy = expect.stringMatching(/^file:\/\/\/cache\/favorite-[\da-f-]{36}-0\.png$/);
  expect(sender.sent).toEqual(['Two views', copy]);
  expect(fileContents.size).toBe(0);
});

test('nothing goes out of an empty favourite, nor once the chat has changed', async () => {
  const sender = createSender();
  const empty = { id: 1, content: ' ', mediaUrls: [] };
  expect(await sendNativeImSocialFavorite(sender, 'mei', empty)).toBe(false);
  let asked = 0;
  // The first two checks, before and after the text, pass; the third, at the start of the file
  // loop, fails. So the text is out, but no download begins.
  const leaving = { ...sender, isCurrent: () => ++asked < 3 };
  expect(await sendNativeImSocialFavorite(leaving, 'mei', favorite)).toBe(false);
  expect([sender.sent, fileContents.size]).toEqual([['Two views'], 0]);
});
