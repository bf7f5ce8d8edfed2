// Brings a fresh clone to the point where everything runs. Plain JavaScript for any Node from 20.19 on, since it
// runs before the project's own Node is installed.
import { spawnSync } from 'node:child_process';
import { copyFileSync, existsSync, mkdirSync, renameSync, rmSync, statSync } from 'node:fs';
import { join } from 'node:path';
import { fileURLToPath } from 'node:url';

export const root = fileURLToPath(new URL('..', import.meta.url));

/** The environment in which the project's own tools, its Node 24 among them, are found first. */
export const toolEnvironment = () => ({
  ...process.env,
  PATH: [join(root, 'node_modules', '.bin'), process.env.PATH].join(process.platform === 'win32' ? ';' : ':'),
});

/** Runs a command to its end with its output shown; ends this script when the command fails. */
export function run(command, args, options = {}) {
  const { status, error } = spawnSync(command, args, {
    cwd: root,
    stdio: 'inherit',
    env: toolEnvironment(),
    ...options,
  });
  if (error) console.error(`${command}: ${error.message}`);
  if (status !== 0) process.exit(status ?? 1);
}

/**
 * Brings the packages that the lock file names; gives the reason when they cannot be had. They are fetched beside those
 * that are here, which stay as they are until all of the new ones have come.
 */
export function fetchPackages() {
  const place = join(root, 'node_modules');
  const wanted = join(root, 'package-lock.json');
  const installed = statSync(join(place, '.package-lock.json'), { throwIfNoEntry: false });
  if (installed?.mtimeMs >= statSync(wanted).mtimeMs) return;
  console.log('Installing packages …');
  const beside = join(root, '.packages');
  rmSync(beside, { recursive: true, force: true });
  mkdirSync(beside);
  for (const file of ['package.json', 'package-lock.json', '.npmrc']) {
    if (existsSync(join(root, file))) copyFileSync(join(root, file), join(beside, file));
  }
  const options = ['--loglevel=error', '--no-audit', '--no-fund', '--fetch-retries=1'];
  const isWindows = process.platform === 'win32';
  const { status, error, stderr } = spawnSync('npm', ['ci', ...options], {
    cwd: beside,
    encoding: 'utf8',
    shell: isWindows,
    stdio: ['ignore', 'ignore', 'pipe'],
  });
  if (status === 0) {
    if (installed) renameSync(place, join(beside, 'before'));
    else rmSync(place, { recursive: true, force: true });
    renameSync(join(beside, 'node_modules'), place);
  }
  rmSync(beside, { recursive: true, force: true });
  if (status !== 0) return error?.message ?? /^npm \S+ code (\S+)/m.exec(stderr)?.[1] ?? stderr.trim();
}

/** Nothing can be done without them. */
export function installPackages() {
  const failure = fetchPackages();
  if (!failure) return;
  console.error(`The packages could not be fetched (${failure}).`);
  process.exit(1);
}
