/** The browser app with live reload, against the local stand-in: npm run dev */
import { spawn } from 'node:child_process';
import { projectRoot } from './paths';
import { print } from './print';
import { standinSettings } from './standin/settings';
import { startStandin } from './standin/startStandin';

async function dev(): Promise<void> {
  const standin = await startStandin(Number(process.env.STANDIN_PORT ?? 4601));
  standin.messaging.friend.answers = true;
  standin.messaging.neighbours.moveIn(6);
  const metro = spawn('npx', ['expo', 'start', '--web', ...process.argv.slice(2)], {
    cwd: projectRoot,
    env: { ...process.env, ...standinSettings(standin.origin) },
    stdio: 'inherit',
  });
  // When Metro ends, this process ends too and hands on its exit code.
  metro.once('exit', (code) => process.exit(code ?? 0));
}

dev().catch((error) => {
  print(error.message);
  process.exitCode = 1;
});
