// A small world for tests that walk whole roads: the local server with the built app, and phones in people's hands. A road
// begins in road.ts.
import { mkdtemp, rm } from 'node:fs/promises';
import { tmpdir } from 'node:os';
import { join } from 'node:path';
import type { BrowserContext, Locator, Page } from 'playwright-core';
import { toJalali } from '#core/model/jalali.ts';
import type { Doc } from '#core/model/record.ts';
import { firstRecordTours, tourHint } from '#features/tour/logic/first-records.ts';
import { buildApp } from '#server/app.ts';
import { addPerson, editPerson, findPersonByMobile } from '#server/people/people.ts';
import { type Change, changeRecords } from '#server/store/changes.ts';
import { listRecords } from '#server/store/records.ts';
import { writeSetting } from '#server/store/settings.ts';
import { openPhone, presetPreference } from '../scripts/browser.ts';
import { leaveSession } from './session.ts';

/** What closes goes back in history, which may end a way that was just begun: whoever wants to go there sets out again. */
const untilThere =
  <Args extends unknown[], Result>(go: (...args: Args) => Promise<Result>) =>
  (...args: Args): Promise<Result> =>
    go(...args).catch((error: Error) => {
      if (!error.message.includes('ERR_ABORTED')) throw error;
      return go(...args);
    });

export const builtApp = process.env.VARNU_APP ?? join(import.meta.dirname, '..', 'dist');

const knownTours = ['app-tour', ...Object.values(firstRecordTours)].map((id) => tourHint(id!));

/** Those that are open at the moment. */
export const phones = new Set<BrowserContext>();

export interface Phone {
  readonly page: Page;
  readonly context: BrowserContext;
  /** What went wrong in the page: errors that nobody caught, and views that failed. */
  readonly errors: string[];
  /** Opens the app, at the link when there is one, as somebody who signed in long ago. */
  signIn(mobile: string, link?: string): Promise<void>;
  /** Opens the app and goes through the sign-in page, also after somebody logged out. */
  signInByHand(mobile: string, link?: string): Promise<void>;
  /** A text message comes in. */
  receive(address: string, body: string): Promise<void>;
  /** Waits until the whole app lies on the phone, a few seconds after its first start. */
  keepApp(): Promise<void>;
  /** Cuts the network once it does. */
  goOffline(): Promise<void>;
}

/** @param appDir the built app, as the server has it */
export async function openWorld(appDir = builtApp) {
  const dataDir = await mkdtemp(join(tmpdir(), 'varnu-'));
  const { app, server } = await buildApp({ dataDir, appDir });
  server.limits.codesToNumber.lift();
  const address = await app.listen({ host: 'localhost', port: 0 });
  const home = `http://localhost:${new URL(address).port}`;
  const lastCode = async (mobile: string) => (await fetch(`${home}/__local/codes/${mobile}`)).text();

  /** What the server keeps of a person's records. */
  const recordsOf = (mobile: string, kind: string) =>
    listRecords(server.db, findPersonByMobile(server.db, mobile)!.id, kind).map(({ id, doc }): Doc => ({ id, ...doc }));

  /** Changes a person's records as another of their devices would. */
  function write(mobile: string, ...changes: readonly Change[]) {
    const { db } = server;
    db.transaction(() => changeRecords(db, findPersonByMobile(db, mobile)!.id, changes));
  }

  /** What went wrong on all phones. */
  const allErrors: string[] = [];

  /**
   * Makes the number's account one that has answered the questions of its first day, knows the tours that come by
   * themselves, and wants its balance on home.
   */
  function register(mobile: string) {
    const { db } = server;
    if (findPersonByMobile(db, mobile)) return;
    db.transaction(() => {
      const { id } = addPerson(db, mobile);
      editPerson(db, id, { source: 'friend' });
      writeSetting(db, id, '/onboarding', { version: 1, cardDismissed: false, seenHints: knownTours });
      writeSetting(db, id, '/home-layout', { version: 2, widgets: [{ id: 'total', key: 'balance', size: 'large' }] });
    });
  }

  async function newPhone(): Promise<Phone> {
    const context = await openPhone({ baseURL: home });
    phones.add(context);
    context.on('close', () => phones.delete(context));
    context.setDefaultTimeout(60_000);
    const page = context.pages()[0]!;
    page.goto = untilThere(page.goto.bind(page));
    page.reload = untilThere(page.reload.bind(page));
    const errors: string[] = [];
    const note = (error: string) => [errors, allErrors].map((list) => list.push(error));
    // Nobody is asked to set up a fingerprint on the way in.
    await presetPreference(page, 'biometric.enrollPromptDismissed', '1');
    // Nor is anybody asked to allow notifications.
    await presetPreference(page, 'devicePerm.notifications', 'declined');
    // Home has told today's dues already.
    const { year, month, day } = toJalali(Date.now());
    await presetPreference(page, 'reminder.dialogShownOn', [year, month, day].join('-'));
    // The empty page before and behind the app has no preferences to set.
    page.on('pageerror', (error) => page.url() !== 'about:blank' && note(error.message));
    page.on('console', (message) => message.text().startsWith('UiError') && note(message.text()));
    // The entrance is kept last.
    const isKept = async () => !!navigator.serviceWorker.controller && !!(await caches.match('/'));
    const keepApp = async () => {
      while (!(await page.evaluate(isKept))) await page.waitForTimeout(100);
    };
    return {
      page,
      context,
      errors,
      keepApp,
      receive: (address, body) =>
        page.evaluate(
          (message) => {
            const { sms } = varnuPhone as unknown as { sms: { deliver(message: object): void } };
            sms.deliver({ ...message, date: Date.now() });
          },
          { address, body },
        ),
      async goOffline() {
        await keepApp();
        await context.setOffline(true);
      },
      async signIn(mobile, link = '/') {
        register(mobile);
        await leaveSession(context, home, mobile);
        await page.goto(link);
        await page.waitForURL('**/app/**');
      },
      async signInByHand(mobile, link = '/') {
        register(mobile);
        await page.goto(link);
        await page.getByLabel('شماره موبایل').fill(mobile);
        await page.getByRole('button', { name: 'ورود به وارنو' }).click();
        await page.getByText('کد تأیید ارسال شد به').waitFor();
        await page.keyboard.type(await lastCode(mobile));
        await page.waitForURL('**/app/**');
      },
    };
  }

  return {
    home,
    app,
    server,
    errors: allErrors,
    lastCode,
    recordsOf,
    write,
    register,
    newPhone,
    /** A phone of somebody who signed in long ago. */
    async phoneOf(mobile: string, link?: string): Promise<Phone> {
      const phone = await newPhone();
      await phone.signIn(mobile, link);
      return phone;
    },
    async close() {
      await Promise.all([...phones].map((context) => context.close()));
      await app.close();
      await rm(dataDir, { recursive: true, force: true });
    },
  };
}

export type World = Awaited<ReturnType<typeof openWorld>>;

/** What a person does on a phone, by the words on the screen. Only what is in sight counts. */
export function handsOf({ page }: Phone) {
  const button = (name: string | RegExp) => page.getByRole('button', { name, exact: true }).filter({ visible: true });
  return {
    button,
    /** The first of them. */
    press: (name: string | RegExp) => button(name).first().click(),
    shows: (text: string | RegExp) => page.getByText(text).filter({ visible: true }).first().waitFor(),
    sheet: (name: string | RegExp) => page.getByRole('dialog', { name, exact: true }),
    /** Follows a link into the app that is running. */
    async open(link: string) {
      await page.evaluate((address) => varnuPhone.openLink(address), link);
      const path = link.split('?')[0]!;
      if (path.startsWith('/')) await page.waitForURL(({ pathname }) => pathname === path);
    },
  };
}

/** Records an expense by hand, from the home page on. */
export async function recordExpense({ page }: Phone, title: string, amount: string) {
  const steps = await page.evaluate(() => history.state?.index);
  const form = await fillInExpense(page, title, amount);
  await form.getByRole('button', { name: 'ذخیره' }).click();
  await form.waitFor({ state: 'detached' });
  // The browser still steps back over the closed form, which would break off the opening of another address.
  // It may have been on its way back from an earlier one when the steps were counted.
  await page.waitForFunction((before) => history.state?.index <= before, steps);
}

/** Gives the form, ready to be saved. */
export async function fillInExpense(page: Page, title: string, amount: string): Promise<Locator> {
  await page.getByRole('button', { name: 'تراکنش جدید' }).first().click();
  const form = page.getByRole('dialog', { name: 'تراکنش جدید' });
  await form.getByLabel('عنوان').fill(title);
  await form.getByLabel('مبلغ').fill(amount);
  await form.getByRole('button', { name: /^دسته / }).click();
  const categories = page.getByRole('dialog', { name: 'دسته', exact: true });
  await categories.getByRole('button', { name: 'نان', exact: true }).first().click();
  await form.getByRole('button', { name: /^حساب بانکی/ }).click();
  const accounts = page.getByRole('dialog', { name: 'حساب بانکی' });
  await accounts.getByRole('button', { name: /^کیف پول نقدی/ }).click();
  return form;
}
