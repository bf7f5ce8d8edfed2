// `npm run bench`: a table of figures with their goals, measured in Chromium on the built app.
import { installPackages, run } from './setup.mjs';

installPackages();
run('vite', ['build', '--logLevel', 'warn']);
run('node', ['scripts/bench.ts', ...process.argv.slice(2)]);
