import { readdirSync } from 'node:fs';
import { join } from 'node:path';

/** In the app each page loads its texts; tests draw parts of pages, so they have them all. */
const folder = join(__dirname, '../i18n/messages');
for (const file of readdirSync(folder)) require(join(folder, file));
