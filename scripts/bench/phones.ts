// The phones on which the built app is measured: one that is new to it, and one of a household of many years.
import { provideCrowd } from '#server/demo/households.ts';
import { openWorld } from '../../e2e/world.ts';
import { once } from './readings.ts';

export const transactions = 50_000;

export const world = once(openWorld);

declare global {
  /** When the store's worker gave its answers. */
  var storeAnswers: number[];
}

/** Runs in the page before the app. */
function noteAnswers() {
  globalThis.storeAnswers = [];
  const PlainWorker = Worker;
  globalThis.Worker = class extends PlainWorker {
    constructor(...how: ConstructorParameters<typeof Worker>) {
      super(...how);
      this.addEventListener('message', () => storeAnswers.push(performance.now()));
    }
  };
}

export async function newPhone() {
  const phone = await (await world()).newPhone();
  await phone.page.addInitScript(noteAnswers);
  return phone;
}

/** A row of any list of transactions. */
export const row = 'main [data-row]';

/** Signed in for long: everything is on it. */
export const household = once(async () => {
  const phone = await newPhone();
  const mobile = provideCrowd((await world()).server.db, transactions);
  await phone.signIn(mobile);
  await phone.page.locator(row).first().waitFor({ timeout: 120_000 });
  await phone.page.waitForTimeout(20_000);
  return { ...phone, mobile };
});
