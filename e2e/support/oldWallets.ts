import { createCipheriv, pbkdf2Sync, randomBytes, randomUUID } from 'node:crypto';
import { setTimeout as wait } from 'node:timers/promises';
import type { Page } from 'playwright-core';
import type { Hex } from 'viem';
import { privateKeyToAddress } from 'viem/accounts';

export type OldWallet = { name: string; privateKey: Hex; password: string };

/** Where the app keeps its data, in a browser or on a phone. */
export type OldStorage = {
  storeSecret(name: string, value: string): Promise<void>;
  runSql(source: string): Promise<void>;
};

/**
 * Leaves wallets as the first versions of the app stored them, which no screen can make any more.
 * The app must have started; it finds them at its next start. Gives the ids of their accounts.
 */
export async function writeOldWallets(
  storage: OldStorage,
  wallets: readonly OldWallet[],
): Promise<string[]> {
  const accountIds: string[] = [];
  for (const [index, { name, privateKey, password }] of wallets.entries()) {
    const id = randomUUID();
    const accountId = randomUUID();
    const secret = seal(privateKey, password);
    const accountKey = seal(privateKey, password);
    await storage.storeSecret(`hd_${id}`, secret.key);
    await storage.storeSecret(`pk_${accountId}`, accountKey.key);
    const wallet = {
      id,
      name,
      wallet_type: 'PRIVATE_KEY',
      encrypted_secret: secret.record,
      secure_store_key: `hd_${id}`,
      created_at: index,
      ext: '{}',
    };
    const account = {
      id: accountId,
      name: 'ETH Account',
      wallet_id: id,
      wallet_type: 'PRIVATE_KEY',
      network: 'ETHEREUM',
      address: privateKeyToAddress(privateKey),
      encrypted_private_key: accountKey.record,
      created_at: index,
      ext: '{}',
    };
    await storage.runSql(insertion('wallets', wallet));
    await storage.runSql(insertion('wallet_accounts', account));
    accountIds.push(accountId);
  }
  return accountIds;
}

/** The same in a browser. */
export async function storeOldWallets(
  page: Page,
  wallets: readonly OldWallet[],
): Promise<string[]> {
  await waitForSecureStore(page);
  const storage: OldStorage = {
    storeSecret: (name, value) => storeSecureItem(page, name, value),
    runSql: (source) => runSql(page, source),
  };
  return writeOldWallets(storage, wallets);
}

/** Under a key made from the password; the key itself lay in secure storage. */
function seal(secret: string, password: string): { record: string; key: string } {
  const salt = randomBytes(16).toString('hex');
  const key = pbkdf2Sync(password, salt, 128, 32, 'sha256');
  const nonce = randomBytes(12);
  const cipher = createCipheriv('aes-256-gcm', key, nonce);
  const sealed = [cipher.update(secret), cipher.final(), cipher.getAuthTag()];
  const cipherText = Buffer.concat(sealed).toString('hex');
  const record = JSON.stringify({ cipherText, nonce: nonce.toString('hex'), salt });
  return { record, key: key.toString('hex') };
}

function insertion(table: string, row: Record<string, string | number>): string {
  const values = Object.values(row).map((value) => `'${String(value).replaceAll("'", "''")}'`);
  return `INSERT INTO ${table} (${Object.keys(row)}) VALUES (${values})`;
}

/** Through the worker that has the app's database open: nobody else can open it meanwhile. */
async function runSql(page: Page, source: string): Promise<void> {
  const [database] = page.workers();
  if (!database) throw new Error('The app has no database open');
  await database.evaluate(async (sql) => {
    const data = { type: 'exec', id: -1, data: { nativeDatabaseId: 0, source: sql } };
    await self.onmessage?.(new MessageEvent('message', { data }));
  }, source);
}

/** The app makes it, and its key with the first secret: whoever opens it earlier gets an empty one. */
async function waitForSecureStore(page: Page): Promise<void> {
  // `page.waitForFunction` takes a promise for a yes.
  while (!(await page.evaluate(hasMasterKey))) await wait(50);
}

async function hasMasterKey(): Promise<boolean> {
  const databases = await indexedDB.databases();
  if (!databases.some(({ name }) => name === 'secure-store')) return false;
  return new Promise((resolve) => {
    const opening = indexedDB.open('secure-store');
    opening.onsuccess = () => {
      const store = opening.result;
      const count = store.transaction('keys').objectStore('keys').count('master');
      store.close();
      count.onsuccess = () => resolve(count.result > 0);
    };
  });
}

/** As `platform/secure-store` keeps its items in a browser. */
async function storeSecureItem(page: Page, name: string, value: string): Promise<void> {
  await page.evaluate(
    async ([key, text]) => {
      const result = <T>(request: IDBRequest<T>) =>
        new Promise<T>((resolve, reject) => {
          request.onsuccess = () => resolve(request.result);
          request.onerror = () => reject(request.error);
        });
      const store = await result(indexedDB.open('secure-store'));
      const masterKey: CryptoKey = await result(
        store.transaction('keys').objectStore('keys').get('master'),
      );
      const iv = crypto.getRandomValues(new Uint8Array(12));
      const data = await crypto.subtle.encrypt(
        { name: 'AES-GCM', iv, additionalData: new TextEncoder().encode(key) },
        masterKey,
        new TextEncoder().encode(text),
      );
      const items = store.transaction('items', 'readwrite').objectStore('items');
      await result(items.put({ iv, data, prompted: false }, key));
      store.close();
    },
    [name, value] as const,
  );
}
