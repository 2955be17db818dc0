/**
 * Builds the app for the browser and runs it against the local stand-in: npm start
 *   -- --open   with what the production deployment refuses
 */
import { parseArgs } from 'node:util';
import { print } from './print';
import { startStandin } from './standin/startStandin';
import { FRIEND } from './standin/ticket/TicketBoxes';
import { buildWeb } from './web/buildWeb';
import { serveWeb } from './web/serveWeb';

async function start(): Promise<void> {
  const { values } = parseArgs({ options: { open: { type: 'boolean' } } });
  const buildDir = buildWeb(values.open ? 'open' : 'shipped');
  const standin = await startStandin(Number(process.env.STANDIN_PORT ?? 4601));
  standin.messaging.friend.answers = true;
  standin.messaging.neighbours.moveIn(values.open ? 50 : 6);
  if (values.open) standin.messaging.feed.fill(40);
  const web = await serveWeb(buildDir, standin.origin, Number(process.env.PORT ?? 4600));
  print(`\nZanthorel runs at ${web.origin}  (Ctrl-C ends it)`);
  print(`The stand-in for everything outside the phone: ${standin.origin}`);
  print(`Ticket boxes can be given to ${FRIEND}`);

  const stop = async () => {
    await Promise.all([web.close(), standin.close()]);
    process.exit();
  };
  // Registered for one signal only: if closing hangs, a second Ctrl-C meets Node's default
  // handling and ends the process at once.
  process.once('SIGINT', stop);
  process.once('SIGTERM', stop);
}

start().catch((error) => {
  // Both servers take a port, so the hint names both variables; the message itself tells which
  // port was taken.
  print(error.code === 'EADDRINUSE' ? `${error.message}: set PORT or STANDIN_PORT` : error.message);
  process.exitCode = 1;
});
