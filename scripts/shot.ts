// Takes pictures of a page as a phone shows it: node scripts/shot.ts ADDRESS OUT.png [--dark] [--lang=en] [--large] [--full]
import { openPhone, presetPreference } from './browser.ts';

/**
 * The first two words are the address and the file; whatever follows counts as a flag, so flags
 * cannot stand before them.
 */
const [address, out, ...flags] = process.argv.slice(2);
if (!address || !out) {
  console.error('usage: shot.ts ADDRESS OUT.png [--dark] [--lang=fa|en|ar] [--large] [--full]');
  process.exit(2);
}
const phone = await openPhone();
const page = phone.pages()[0]!;
page.on('pageerror', (error) => console.error('page error:', error.message));
page.on('console', (message) => message.type() === 'error' && console.error('console:', message.text()));
// Theme and language are set before the address is opened, so that they are there when the page
// first loads.
if (flags.includes('--dark')) await presetPreference(page, 'pref.themeMode', 'dark');
/**
 * The seven letters cut off are "--lang=", so "--lang=fa" leaves "fa".
 */
const language = flags.find((flag) => flag.startsWith('--lang='))?.slice(7);
if (language) await presetPreference(page, 'pref.language', language);
await page.goto(address, { waitUntil: 'load' });
// Added only after loading, since opening an address afterwards would throw the style away.
if (flags.includes('--large')) await page.addStyleTag({ content: 'html { font-size: 200% !important }' });
// A page that never stops fetching runs into the time limit here, and its picture is taken all the
// same.
await page.waitForLoadState('networkidle').catch(() => {});
await page.waitForTimeout(1200);
await page.screenshot({ path: out, fullPage: flags.includes('--full') });
await phone.close();
