import { playwright } from '@vitest/browser-playwright';
import { configDefaults, defineConfig, mergeConfig } from 'vitest/config';
import { findChromium, quietFlags } from './scripts/browser.ts';
import { browserCommands } from './scripts/browser-commands.ts';
import viteConfig from './vite.config.ts';

// Dates are shown and entered in local time, and our users live in Iran.
process.env.TZ = 'Asia/Tehran';

const browserTests = '**/*.browser.test.{ts,tsx}';
const roadTests = 'e2e/**/*.test.ts';

/** A machine that does much else is slow, not wrong. */
const busyMachine = { testTimeout: 300_000, hookTimeout: 300_000, expect: { poll: { timeout: 20_000 } } };

export default mergeConfig(
  viteConfig,
  defineConfig({
    test: {
      projects: [
        {
          extends: true,
          test: {
            name: 'logic',
            ...busyMachine,
            sequence: { groupOrder: 0 },
            environment: 'node',
            include: ['{src,server,scripts}/**/*.test.{ts,tsx}'],
            exclude: [...configDefaults.exclude, browserTests],
          },
        },
        {
          extends: true,
          // Found before the first test, so that no test is reloaded when a new package comes into sight.
          optimizeDeps: { entries: ['src/**/*.tsx', 'src/**/!(*.test).ts'] },
          test: {
            name: 'browser',
            ...busyMachine,
            // A page in the background neither has the focus nor draws, so these files take turns.
            fileParallelism: false,
            sequence: { groupOrder: 1 },
            include: [`src/${browserTests}`],
            browser: {
              enabled: true,
              headless: true,
              screenshotFailures: false,
              commands: browserCommands,
              viewport: { width: 412, height: 915 },
              provider: playwright({
                launchOptions: { executablePath: findChromium(), args: quietFlags },
                contextOptions: { timezoneId: 'Asia/Tehran', locale: 'fa-IR' },
              }),
              instances: [{ browser: 'chromium' }],
            },
          },
        },
        {
          extends: true,
          test: {
            name: 'roads',
            sequence: { groupOrder: 2 },
            environment: 'node',
            include: [roadTests],
            setupFiles: ['e2e/one-day.ts', 'e2e/last-sight.ts'],
            // Every step has a time of its own; a whole road takes as long as the machine needs.
            testTimeout: 600_000,
            hookTimeout: 600_000,
            expect: { poll: { timeout: 60_000 } },
            // Each file has a server and phones of its own. More side by side would only wait for each other.
            maxWorkers: 4,
          },
        },
      ],
    },
  }),
);
