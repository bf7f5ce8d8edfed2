// `npm start`: sets up what is missing, builds the app when its sources changed and runs it with its server.
// `npm run dev` (--dev): the same with the sources reloaded as they change.
import { spawn } from 'node:child_process';
import { existsSync, readdirSync, statSync } from 'node:fs';
import { cp, rename, rm } from 'node:fs/promises';
import { createServer } from 'node:net';
import { join } from 'node:path';
import { fetchPackages, root, run, toolEnvironment } from './setup.mjs';

const options = process.argv.slice(2);
const isDev = options.includes('--dev');
const port = Number(process.env.PORT || 5173);

if (!Number.isInteger(port) || port < 1 || port > 65_535) {
  console.error('PORT must be a number from 1 to 65535.');
  process.exit(1);
}
if (!(await takePort(port))) {
  console.error(
    `Port ${port} is taken. Choose another one, for example: PORT=${port + 10} npm ${isDev ? 'run dev' : 'start'}`,
  );
  process.exit(1);
}
const failure = fetchPackages();
const lastVersion = join(root, '.last-version');
if (failure && (isDev || !existsSync(lastVersion))) {
  console.error(`The packages could not be fetched (${failure}).`);
  process.exit(1);
}
if (failure) {
  console.log(
    `The new version’s packages could not be fetched (${failure}), so the version before it goes on running.`,
  );
  start(['node', join(lastVersion, 'server', 'main.ts')], {
    VARNU_DATA: process.env.VARNU_DATA || join(root, '.data'),
  });
} else if (isDev) {
  const apiPort = await takePort(0);
  start(['node', '--watch-preserve-output', '--watch', 'server/main.ts'], { VARNU_API_PORT: apiPort });
  start(['vite', '--logLevel', 'warn', '--strictPort', '--bypass-lock', '--port', port], { VARNU_API_PORT: apiPort });
} else {
  if (isBuildOld()) {
    console.log('Building the app …');
    run('vite', ['build', '--logLevel', 'error']);
  }
  start(['node', 'server/main.ts']);
  await keepVersion();
}

/** What runs now is what runs on when the packages of the next version cannot be had. */
async function keepVersion() {
  const sources = ['dist', 'server', 'src', 'package.json'];
  const kept = timeOf('.last-version/package.json');
  if (sources.every((source) => newestIn(source) <= kept)) return;
  const coming = `${lastVersion}.new`;
  await rm(coming, { recursive: true, force: true });
  const isNeeded = (path) => !/\.map$|\.test\.tsx?$/.test(path);
  for (const source of sources) {
    await cp(join(root, source), join(coming, source), { recursive: true, filter: isNeeded });
  }
  await rm(lastVersion, { recursive: true, force: true });
  await rename(coming, lastVersion);
}

/** The port when nobody has it, or any free one for 0; undefined when it is taken. */
function takePort(wanted) {
  return new Promise((resolve) => {
    const probe = createServer();
    probe.once('error', () => resolve(undefined));
    probe.listen(wanted, 'localhost', () => {
      const { port: found } = probe.address();
      probe.close(() => resolve(found));
    });
  });
}

function isBuildOld() {
  const built = timeOf('dist/index.html');
  const sources = ['index.html', 'vite.config.ts', 'vite.plugins.ts', 'package-lock.json', 'src', 'public'];
  return sources.some((source) => newestIn(source) > built);
}

function timeOf(path) {
  return statSync(join(root, path), { throwIfNoEntry: false })?.mtimeMs ?? 0;
}

/** A folder changes with every file that comes or goes in it. */
function newestIn(path) {
  const inside = statSync(join(root, path)).isDirectory() ? readdirSync(join(root, path), { recursive: true }) : [];
  return Math.max(timeOf(path), ...inside.map((name) => timeOf(join(path, name))));
}

/** Runs a part of the app until Ctrl+C; when one part ends, all do. */
function start([command, ...rest], settings = {}) {
  const env = { ...toolEnvironment(), PORT: String(port), ...settings };
  const extra = command === 'node' ? options.filter((option) => option !== '--dev') : [];
  const part = spawn(command, [...rest, ...extra].map(String), { cwd: root, stdio: 'inherit', env });
  const stop = () => part.kill();
  process.on('SIGINT', stop).on('SIGTERM', stop).on('exit', stop);
  part.on('exit', (code) => process.exit(code ?? 0));
}
