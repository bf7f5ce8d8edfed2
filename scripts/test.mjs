// `npm test`: sets up what is missing, then runs every test. Words after it go to the test runner.
import { spawnSync } from 'node:child_process';
import { installPackages, root, run, toolEnvironment } from './setup.mjs';

installPackages();
ensureChromium();
run('vite', ['build', '--logLevel', 'error']);
run('vitest', ['run', ...process.argv.slice(2)]);

function hasChromium() {
  const look = "import { findChromium } from './scripts/browser.ts'; process.exit(findChromium() ? 0 : 1)";
  return spawnSync('node', ['--input-type=module', '-e', look], { cwd: root, env: toolEnvironment() }).status === 0;
}

/** Debian offers Chromium as a package; elsewhere only its user can install it. */
function ensureChromium() {
  if (hasChromium()) return;
  if (process.getuid?.() === 0 && spawnSync('apt-get', ['--version']).status === 0) {
    console.log('Installing Chromium …');
    spawnSync('apt-get', ['update', '-qq'], { stdio: 'inherit' });
    spawnSync('apt-get', ['install', '-y', '-qq', 'chromium'], { stdio: ['ignore', 'ignore', 'inherit'] });
    if (hasChromium()) return;
  }
  console.error(
    'The tests need Chromium: install it so that it is on the PATH, or name its file in the setting CHROMIUM.',
  );
  process.exit(1);
}
