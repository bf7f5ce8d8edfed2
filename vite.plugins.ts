// What the built app needs of its build beside the bundles.
import { readFileSync } from 'node:fs';
import { writeFile } from 'node:fs/promises';
import { join } from 'node:path';
import { promisify } from 'node:util';
import { brotliCompress } from 'node:zlib';
import type { Plugin } from 'vite';

/** Tells the page the built names of the store's worker, which it begins by itself, and of the code that it hands over. */
const earlyStore: Plugin = {
  name: 'early-store',
  transformIndexHtml: {
    order: 'post',
    handler(html, { bundle = {} }) {
      const addressOf = (name: RegExp) => {
        const file = Object.keys(bundle).find((path) => name.test(path));
        return file ? `/${file}` : '';
      };
      return html
        .replace('%STORE_WORKER%', addressOf(/store-worker-[^/]*\.js$/))
        .replace('%SQLITE%', addressOf(/sqlite3-[^/]*\.wasm$/));
    },
  },
};

/** The address may belong to an app that `npm start` has left in the browser: it makes way for the sources. */
const leaveKeptApp = `
addEventListener('install', () => skipWaiting());
addEventListener('activate', async () => {
  for (const name of await caches.keys()) if (name.startsWith('build-')) await caches.delete(name);
  await registration.unregister();
  for (const page of await clients.matchAll({ type: 'window' })) page.navigate(page.url);
});`;
const freshSources: Plugin = {
  name: 'fresh-sources',
  configureServer({ middlewares }) {
    middlewares.use('/service-worker.js', (_request, response) => {
      response.setHeader('content-type', 'text/javascript').end(leaveKeptApp);
    });
  },
};

const inLanguages = {
  fa: {},
  en: {
    ...{ lang: 'en', dir: 'ltr', name: 'Varnu', short_name: 'Varnu' },
    description: 'Spending, budgets, installments and savings of a household in one place',
  },
  ar: { lang: 'ar', description: 'مصروفات البيت وميزانياته وأقساطه ومدخراته في مكان واحد' },
};
/** What a long press on the icon of the installed app offers. */
const shortcuts = {
  fa: { transactions: 'تراکنش‌ها', reports: 'گزارش‌ها', 'price-board': 'نمای بازار', widgets: 'صفحه‌ی ویجت‌ها' },
  en: { transactions: 'Transactions', reports: 'Reports', 'price-board': 'Market view', widgets: 'Widget page' },
  ar: { transactions: 'المعاملات', reports: 'التقارير', 'price-board': 'عرض السوق', widgets: 'صفحة الأدوات' },
};
const shortcutsIn = (language: string) =>
  Object.entries(shortcuts[language as keyof typeof shortcuts]).map(([page, name]) => ({
    name,
    url: page === 'widgets' ? '/widgets' : `/app/${page}`,
    icons: [{ src: '/icon-192.png', sizes: '192x192', type: 'image/png' }],
  }));
const inThemes = { light: {}, dark: { background_color: '#0e0e10', theme_color: '#0e0e10' } };

/** The installed app starts in the language and colours that the person has chosen; the page names the right one. */
const manifests: Plugin = {
  name: 'manifests',
  apply: 'build',
  generateBundle() {
    const usual = JSON.parse(readFileSync(new URL('public/manifest.webmanifest', import.meta.url), 'utf8'));
    for (const [language, words] of Object.entries(inLanguages)) {
      for (const [theme, colours] of Object.entries(inThemes)) {
        const source = JSON.stringify({ id: '/', ...usual, ...words, ...colours, shortcuts: shortcutsIn(language) });
        this.emitFile({ type: 'asset', fileName: `manifest-${language}-${theme}.webmanifest`, source });
      }
    }
  },
};

/** The bench builds pages of its own, which have no list of files. */
const list = 'files.json';

/** The service worker names sources and bundles as texts. One that was renamed would go on unkept, and nobody would notice. */
const knownNames: Plugin = {
  name: 'known-names',
  apply: 'build',
  writeBundle(_options, bundle) {
    const files = bundle[list];
    if (!files) return;
    const worker = readFileSync(new URL('public/service-worker.js', import.meta.url), 'utf8');
    const modules: Record<string, { src?: string }> = files.type === 'asset' ? JSON.parse(String(files.source)) : {};
    const built = [...Object.entries(modules).map(([name, { src = name }]) => src), ...Object.keys(bundle)];
    const named = Array.from(worker.matchAll(/'((?:src|assets|node_modules)\/[^']+)'/g), ([, name]) => name!);
    const lost = named.filter((name) => !built.some((path) => path.startsWith(name)));
    if (lost.length > 0 || named.length === 0)
      this.error(`The service worker names what is not built: ${lost.join(', ')}`);
  },
};

const pack = promisify(brotliCompress);
/** The bundles with which a first visit begins. */
const first = ['index', 'sign-in', 'home', 'features'];

/** What a first visit loads is packed as small as it goes, for which no server has the time while somebody waits. */
const packedStart: Plugin = {
  name: 'packed-start',
  apply: 'build',
  async writeBundle({ dir }, bundle) {
    if (!(list in bundle)) return;
    const files = Object.values(bundle);
    const lost = first.filter((name) => !files.some((file) => file.type === 'chunk' && file.name === name));
    if (lost.length > 0) this.error(`No bundle is called ${lost.join(' or ')} any more.`);
    const packed = files.filter((file) =>
      file.type === 'chunk' ? first.includes(file.name) : file.fileName.endsWith('.css'),
    );
    await Promise.all(
      packed.map(async (file) => {
        const content = file.type === 'chunk' ? file.code : file.source;
        await writeFile(join(dir!, `${file.fileName}.br`), await pack(content));
      }),
    );
  },
};

export const appPlugins = [earlyStore, freshSources, manifests, knownNames, packedStart];
