// `npm test`: sets up what is missing, then runs every test. Words after it go to the test runner.
import { spawnSync } from 'node:child_process';
import { mkdtempSync, readFileSync, rmSync } from 'node:fs';
import { tmpdir } from 'node:os';
import { join, relative } from 'node:path';
import { installPackages, root, run, toolEnvironment } from './setup.mjs';

installPackages();
ensureChromium();
run('vite', ['build', '--logLevel', 'error']);
const first = runTests(process.argv.slice(2));
// What leads through a browser may stumble while others crowd the machine: it runs once more, by itself and in a new
// world.
const needsBrowser = (file) => file.startsWith(join(root, 'e2e')) || file.includes('.browser.test.');
const again = first.failedFiles.length > 0 && first.failedFiles.every(needsBrowser);
const second = again && runTests(['--no-file-parallelism', ...first.failedFiles]);
console.log(`${first.passed + (second ? first.failed - second.failed : 0)} passed, ${(second || first).failed} failed`);
if (second && (second.status === 0 || second.failed > 0)) tellStumbles(first.failures, second.failures);
process.exit((second || first).status);

function runTests(words) {
  const folder = mkdtempSync(join(tmpdir(), 'varnu-tests-'));
  const report = join(folder, 'report.json');
  const options = ['--reporter=default', '--reporter=json', `--outputFile.json=${report}`];
  const env = toolEnvironment();
  const { status } = spawnSync('vitest', ['run', ...options, ...words], { cwd: root, stdio: 'inherit', env });
  try {
    const { numPassedTests, numFailedTests, testResults } = JSON.parse(readFileSync(report, 'utf8'));
    const failed = testResults.filter((file) => file.status === 'failed');
    return {
      status: status ?? 1,
      passed: numPassedTests,
      failed: numFailedTests,
      failedFiles: failed.map(({ name }) => name),
      failures: failed.flatMap(failuresIn),
    };
  } catch {
    // The runner itself broke down and has said why.
    return { status: status || 1, passed: 0, failed: 0, failedFiles: [], failures: [] };
  } finally {
    rmSync(folder, { recursive: true, force: true });
  }
}

/** What failed in a file: its tests, or the file itself when it failed before them. */
function failuresIn({ name: file, message, assertionResults }) {
  const place = relative(root, file);
  const tests = assertionResults.filter(({ status }) => status === 'failed');
  if (tests.length === 0) return [{ name: place, reason: firstLine(message), pictures: [] }];
  return tests.map(({ fullName, failureMessages, meta }) => ({
    name: `${place}: ${fullName}`,
    reason: firstLine(failureMessages[0]),
    pictures: meta?.pictures ?? [],
  }));
}

function firstLine(text = '') {
  return text.split('\n')[0];
}

/** A second try that passes hides no fault: the run ends with what failed first, for somebody to find out why. */
function tellStumbles(before, after) {
  const stumbles = before.filter(({ name }) => !after.some((failure) => `${name}: `.startsWith(`${failure.name}: `)));
  if (stumbles.length === 0) return;
  console.log(`\nPassed only at a second try (${stumbles.length}):`);
  for (const { name, reason, pictures } of stumbles) console.log([`- ${name}`, reason, ...pictures].join('\n    '));
}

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
