// Somebody signed in on this phone long ago: what the app itself would have left there is written before it starts.
import type { BrowserContext } from 'playwright-core';
import { build, type Rolldown } from 'vite';
import type { AuthSession } from '#core/network/auth-session.ts';
import type { openTokenStore } from '#core/network/token-store.ts';

declare const keeper: { readonly openTokenStore: typeof openTokenStore };

let script: Promise<string> | undefined;

/** The app's own keeper of credentials, as a script that makes it `keeper`. */
async function bundleKeeper() {
  const [bundle] = (await build({
    configFile: false,
    root: `${import.meta.dirname}/..`,
    logLevel: 'error',
    define: { 'process.env.NODE_ENV': "'production'" },
    build: {
      write: false,
      lib: { entry: 'src/core/network/token-store.ts', formats: ['iife'], name: 'keeper', fileName: 'keeper' },
    },
  })) as Rolldown.RolldownOutput[];
  return bundle!.output[0].code;
}

/** Signs in at the server, as the app does with a code that came by message. */
export async function newSession(home: string, mobile: string): Promise<AuthSession> {
  const ask = async (step: string, body: object) => {
    const answer = await fetch(`${home}/api/v1/auth/login/mobile/${step}`, {
      method: 'POST',
      headers: { 'content-type': 'application/json' },
      body: JSON.stringify({ mobile, ...body }),
    });
    if (!answer.ok) throw new Error(`${mobile} cannot sign in: ${await answer.text()}`);
    return (await answer.json()) as { data: AuthSession };
  };
  await ask('request', {});
  const code = await (await fetch(`${home}/__local/codes/${mobile}`)).text();
  return (await ask('verify', { code })).data;
}

export async function leaveSession(context: BrowserContext, home: string, mobile: string) {
  script ??= bundleKeeper();
  const session = await newSession(home, mobile);
  // A page of the same address on which no app runs.
  const page = await context.newPage();
  await page.goto(`${home}/__local/codes/${mobile}`);
  await page.evaluate(`${await script}; globalThis.keeper = keeper`);
  await page.evaluate(async (kept) => {
    await (await keeper.openTokenStore()).saveSession(kept);
    localStorage.setItem('varnu.kvsession.owner', JSON.stringify(kept.userId));
  }, session);
  await page.close();
}
