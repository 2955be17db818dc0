/*
 * Runs migrateDatabase on databases prepared with unusual layouts and prints what came of it,
 * instead of asserting a result. Each case is a list of SQL statements, mostly built by sqlOf from
 * the current TABLES with some columns left out or constraints added. A last test prints the
 * average time of a migration that has nothing left to prepare.
 */
import { openSqlite } from '@/platform/sqlite/sqlite';
import { resetSqlite } from '@/platform/sqlite/sqlite.node';
import { migrateDatabase } from './migrate';
import { TABLES } from './tables';

/**
 * One handle serves every case, and the reset before each test clears what the previous case left.
 */
const file = openSqlite('zant_app.db');
beforeEach(resetSqlite);
/**
 * Joins each column name with its definition, leaving out the names in skip. The two last
 * arguments are put in unchanged before the closing bracket, so they must begin with a comma.
 */
const sqlOf = (name: string, skip: string[] = [], extra = '', uniq = '') =>
  `CREATE TABLE ${name} (${Object.entries(TABLES[name]!.columns).filter(([c]) => !skip.includes(c)).map((c) => c.join(' ')).join(', ')}${extra}${uniq})`;

/**
 * W and T each insert a row with id 1. Cases that lack a column cut its name and its value out of
 * T, so the text of both statements has to keep its exact spacing.
 */
const W = "INSERT INTO wallets (id, name, wallet_type, created_at) VALUES ('1','W','HD',1)";
const T = "INSERT INTO tokens (id, network, name, symbol, address, decimals, created_at) VALUES ('1','e','n','s','0x',18,1)";
// In the foreign keys case, changing the id in T gives tokens 1 and 2 with the same network and
// address. One account holds both, with balances 5 and 0, so the printed holdings tell what became
// of each.
test.each([
  ['reversed unique', [sqlOf('tokens', [], '', ', UNIQUE (address, network)'), T]],
  ['plain index of the name', [sqlOf('tokens'), 'CREATE INDEX tokens_network_address_unique ON tokens (network, address)', T]],
  ['unique index, other columns', [sqlOf('tokens'), 'CREATE UNIQUE INDEX tokens_network_address_unique ON tokens (address, network)', T]],
  ['partial unique', [sqlOf('tokens'), 'CREATE UNIQUE INDEX tokens_network_address_unique ON tokens (network, address) WHERE is_native = 0', T]],
  ['upper index', [sqlOf('wallet_accounts'), 'CREATE INDEX WALLET_ACCOUNTS__WALLET_ID_IDX ON wallet_accounts (wallet_id)']],
  ['index elsewhere', [sqlOf('wallets'), 'CREATE INDEX txs__tx_hash_idx ON wallets (name)', W]],
  ['no tokens.decimals', [sqlOf('tokens', ['decimals']), T.replace(', decimals', '').replace(',18', '')]],
  ['no tokens.network', [sqlOf('tokens', ['network']), T.replace(' network,', '').replace("'e',", '')]],
  ['no wallet_type', [sqlOf('wallet_accounts', ['wallet_type']), "INSERT INTO wallet_accounts (id,name,wallet_id,network,address,created_at) VALUES ('1','W','1','e','0x',1)"]],
  ['no txs.network', [sqlOf('txs', ['network', 'status']), "INSERT INTO txs (id,tx_hash,from_address,value,created_at) VALUES ('1','1','1','1',1)"]],
  ['table case', [sqlOf('wallets').replace('wallets', 'Wallets'), W]],
  ['trigger', [sqlOf('wallets', ['sort']), W, 'CREATE TABLE log (a)', 'CREATE TRIGGER tt AFTER UPDATE ON wallets BEGIN INSERT INTO log VALUES (1); END']],
  ['view', [sqlOf('wallets', ['sort']), W, 'CREATE VIEW v AS SELECT nothing FROM nowhere']],
  ['foreign keys', [sqlOf('tokens'), T, T.replace("'1'", "'2'"), sqlOf('wallet_tokens', [], ', FOREIGN KEY (token_id) REFERENCES tokens(id)'), "INSERT INTO wallet_tokens (id,wallet_id,wallet_account_id,token_id,created_at,ui_balance) VALUES ('1','w','a','1',1,5),('2','w','a','2',1,0)"]],
  ['all later missing, everything', Object.keys(TABLES).map((t) => sqlOf(t, ['sort','created_at','ext','source','visible']))],
  ['unknown NOT NULL', [sqlOf('wallets', [], ', old TEXT NOT NULL')]],
])('%s', async (label, script) => {
  await file.script(script.join(';\n'));
  const out: string[] = [];
  // The second run starts from whatever the first left behind, which shows whether migrating can
  // be repeated. A failure is recorded as text and does not stop the case.
  for (const n of [1, 2]) await migrateDatabase().then(() => out.push('ok'), (e) => out.push(String(e)));
  const before = await file.rows('SELECT total_changes()');
  // Tries an ordinary wallet insert on the resulting table. Its error is added to the output too.
  await file.script(`DELETE FROM wallets; ${W}`).catch((e) => out.push(`insert ${e}`));
  // Where wallet_tokens cannot be read, the error text is printed in place of the rows.
  process.stdout.write(`${label}: ${out.join(' | ')} ${JSON.stringify(await file.rows('select id,ui_balance,token_id from wallet_tokens').catch(String))}\n`);
});
test('cost', async () => {
  // The first migration creates the tables outside the measurement, so the loop times only
  // repeated runs. The sum over 100 runs is divided by 100.
  await migrateDatabase();
  const t = performance.now();
  for (let i = 0; i < 100; i++) await migrateDatabase();
  process.stdout.write(`ms each ${(performance.now() - t) / 100} ${await file.rows('SELECT total_changes()')}\n`);
});
