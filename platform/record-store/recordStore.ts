import { openSqlite } from '@/platform/sqlite/sqlite';
import { createRecordStore } from './createRecordStore';

/** The same on the phone and in the browser. */
export const recordStore = createRecordStore(openSqlite('zant_records.db'));
