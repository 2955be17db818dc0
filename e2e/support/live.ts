import type { Standin } from '../../tools/standin/startStandin';
import type { AppUnderTest } from './journey';

/** Opens a room as a link to it does. */
export async function openRoom({ page }: AppUnderTest, roomId: string): Promise<void> {
  await page.goto(`/im/live/${roomId}`);
  await page.getByRole('button', { name: 'Room tools' }).waitFor();
}

/** What the media server gets in a room, each as "Ann’s microphone". */
export function soundsAndPictures({ media, messaging }: Standin, roomId: string): string[] {
  return [...media.room(roomId).publications.values()]
    .filter(({ isPaused }) => !isPaused)
    .map(({ identity, source }) => `${messaging.people.get(identity).nickname}’s ${source}`);
}
