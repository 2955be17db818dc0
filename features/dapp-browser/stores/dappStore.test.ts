/*
 * Drives the real store through its actions, damages the text that it saved, loads it again and
 * compares. Both tests share one store: the second starts with the connection that the first left
 * behind, which is why connecting the same origin again and then ending it leaves nothing.
 */
import { PRODUCTION_ACTIVITY_ORIGIN } from '@/config/deployment';
import { Network } from '@/config/network';
import { keyValue } from '@/platform/key-value/keyValue';
import { type DappConnection, useDappStore } from './dappStore';

const dapp = (url: string) => ({ name: 'Dapp', url, icon: '', description: '' });
const connection: DappConnection = {
  origin: 'https://dapp.example',
  address: '0xA',
  network: Network.BSC,
  connectedAt: 1,
};

test('lists and connections come back after a restart, without what is retired or damaged', () => {
  const { addRecentDapp, addFavoriteDapp, connectDapp, setDappIntroSkipped } =
    useDappStore.getState();
  addRecentDapp(dapp('https://a.example/'));
  addFavoriteDapp(dapp('https://b.example/'));
  connectDapp(connection);
  setDappIntroSkipped('account', 'https://a.example/', true);
  // The second call must not add the address again; the expectation below has it once.
  setDappIntroSkipped('account', 'https://a.example/', true);

  const record = JSON.parse(keyValue.get('app-dapp') ?? '');
  // The first extra page is well formed but retired; the second has no `url`, so it fails the
  // shape check.
  record.state.recentDapps.push(dapp(`${PRODUCTION_ACTIVITY_ORIGIN}/my`), { name: 'no address' });
  record.state.connectionsByOrigin['https://odd.example'] = { ...connection, network: 'GONE' };
  keyValue.set('app-dapp', JSON.stringify(record));
  useDappStore.load();
  expect(useDappStore.getState()).toMatchObject({
    recentDapps: [dapp('https://a.example/')],
    favoriteDapps: [dapp('https://b.example/')],
    connectionsByOrigin: { [connection.origin]: connection },
    introSkippedUrlsByAccount: { account: ['https://a.example/'] },
  });
  // `toMatchObject` tolerates extra keys in an object, so only this count proves that the entry
  // with the unknown network is gone.
  expect(Object.keys(useDappStore.getState().connectionsByOrigin)).toHaveLength(1);
});

test('only a site that is connected can be disconnected', () => {
  const { connectDapp, disconnectDapp } = useDappStore.getState();
  connectDapp(connection);
  const before = useDappStore.getState();
  disconnectDapp('https://other.example');
  // The very same state object must come back, not an equal copy.
  expect(useDappStore.getState()).toBe(before);
  disconnectDapp(connection.origin);
  expect(useDappStore.getState().connectionsByOrigin).toEqual({});
});
