import { prepareDatabase } from './prepareDatabase';

// Works beside the loading of all other modules; whoever waits for it hears of its failure.
prepareDatabase().catch(() => undefined);
